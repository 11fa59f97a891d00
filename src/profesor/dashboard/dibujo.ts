// Shows what the page knows, as it is at this moment.
import { cederElPaso } from '../../runtime/inicio/documento';
import { getCachedProfesor, nombreDelProfesor } from '../../runtime/sesion/profesor-actual';
import type { ClaseDeHoy } from '../comun/datos/clases-de-hoy';
import { mostrarClases } from './clases-hoy';
import { avanceDelDia, clasesDeAhora, type Inicio, proximaClase } from './estado';
import {
  renderizarBannerCopiloto,
  renderizarHeroProximaClase,
  renderizarRadarEWS,
  renderizarSaludAsistencia,
} from './figuras';
import { renderizarMonitorAula } from './monitor';
import { actualizarSaludo } from './saludo';

const inicio: Inicio = {};

export const clasesDeHoy = (): ClaseDeHoy[] | undefined => clasesDeAhora(inicio, new Date());

export function dibujar(): void {
  const ahora = new Date();
  const { cifras = {}, sinServidor = false } = inicio;
  const clases = clasesDeAhora(inicio, ahora);
  const proxima = proximaClase(inicio, ahora);
  const avance = avanceDelDia(inicio, ahora);
  actualizarSaludo(getCachedProfesor() ? nombreDelProfesor() : undefined, ahora);
  renderizarHeroProximaClase(proxima);
  renderizarSaludAsistencia(cifras, avance);
  renderizarRadarEWS(cifras.enAlerta);
  renderizarBannerCopiloto(avance.total, proxima, cifras.enAlerta);
  if (clases) mostrarClases(clases, sinServidor);
  void dibujarMonitor();
}

/** Who is out of the room: his time runs faster than the rest of the page. */
export const dibujarMonitor = (): Promise<void> => renderizarMonitorAula(inicio.cifras?.fuera, inicio.clases);

let porDibujar = false;

/** What is learnt in one moment is drawn once, and after it: meanwhile the page answers to touch. */
export function aprender(novedad: Partial<Inicio>): void {
  Object.assign(inicio, novedad);
  if (porDibujar) return;
  porDibujar = true;
  void cederElPaso().then(() => {
    porDibujar = false;
    dibujar();
  });
}

export const sabe = (que: keyof Inicio): boolean => inicio[que] !== undefined;
