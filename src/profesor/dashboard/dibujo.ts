// Shows what the page knows, as it is at this moment.
import { cederElPaso } from '../../runtime/inicio/documento';
import { getCachedProfesor, nombreDelProfesor } from '../../runtime/sesion/profesor-actual';
import type { ClaseDeHoy } from '../comun/datos/clases-de-hoy';
import { mostrarClases } from './clases-hoy';
import { avanceDelDia, clasesDeAhora, type Inicio, proximaClase, sinLasSuspendidas } from './estado';
import {
  renderizarBannerCopiloto,
  renderizarHeroProximaClase,
  renderizarRadarEWS,
  renderizarSaludAsistencia,
} from './figuras';
import { renderizarMonitorAula } from './monitor';
import { actualizarSaludo } from './saludo';

const sabido: Inicio = {};

export const clasesDeHoy = (): ClaseDeHoy[] | undefined => clasesDeAhora(sabido, new Date());

export function dibujar(): void {
  const ahora = new Date();
  const inicio = sinLasSuspendidas(sabido, ahora);
  const { cifras = {}, sinServidor = false, sinClases } = inicio;
  const clases = clasesDeAhora(inicio, ahora);
  const proxima = proximaClase(inicio, ahora);
  const avance = avanceDelDia(inicio, ahora);
  actualizarSaludo(getCachedProfesor() ? nombreDelProfesor() : undefined, ahora);
  renderizarHeroProximaClase(proxima, sinClases);
  renderizarSaludAsistencia(cifras, avance);
  renderizarRadarEWS(cifras.enAlerta);
  renderizarBannerCopiloto(avance.total, proxima, cifras.enAlerta);
  if (clases) mostrarClases(clases, sinServidor);
  void dibujarMonitor();
}

/** Who is out of the room: his time runs faster than the rest of the page. */
export const dibujarMonitor = (): Promise<void> => renderizarMonitorAula(sabido.cifras?.fuera, sabido.clases);

let porDibujar = false;

/** What is learnt in one moment is drawn once, and after it: meanwhile the page answers to touch. */
export function aprender(novedad: Partial<Inicio>): void {
  Object.assign(sabido, novedad);
  if (porDibujar) return;
  porDibujar = true;
  void cederElPaso().then(() => {
    porDibujar = false;
    dibujar();
  });
}

export const sabe = (que: keyof Inicio): boolean => sabido[que] !== undefined;
