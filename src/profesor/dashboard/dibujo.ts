// Draws the home from what the page knows by now, for the current minute.
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { cederElPaso } from '../../runtime/inicio/documento';
import { getCachedProfesor, nombreDelProfesor } from '../../runtime/sesion/profesor-actual';
import type { ClaseDeHoy } from '../comun/datos/clases-de-hoy';
import { sinConexion } from '../comun/dispositivo';
import { mostrarClases } from './clases-hoy';
import { avanceDelDia, clasesDeAhora, clasesSinTerminar, type Inicio, proximaClase, sinLasSuspendidas } from './estado';
import { mostrarAlertas, mostrarProximaClase, mostrarSaludDeAsistencia, mostrarSugerencia } from './figuras';
import { mostrarFueraDelAula } from './monitor';
import { actualizarSaludo } from './saludo';

const sabido: Inicio = {};

export const clasesDeHoy = (): ClaseDeHoy[] | undefined => clasesDeAhora(sabido, enLaEscuela());

/** Tells whether the classes' states are old. */
export const sonDeCopia = (): boolean => !sabido.preguntadas || sinConexion();

export function dibujar(): void {
  const ahora = enLaEscuela();
  const inicio = sinLasSuspendidas(sabido, ahora);
  const { cifras = {}, sinServidor = false, sinClases } = inicio;
  const clases = clasesDeAhora(inicio, ahora);
  const proxima = proximaClase(inicio, ahora);
  const avance = avanceDelDia(inicio, ahora);
  actualizarSaludo(getCachedProfesor() ? nombreDelProfesor() : undefined, ahora);
  mostrarProximaClase(proxima, sinClases);
  mostrarSaludDeAsistencia(cifras, avance);
  mostrarAlertas(cifras.enAlerta);
  mostrarSugerencia(avance.total, proxima, cifras.enAlerta);
  if (clases) mostrarClases(clases, sinServidor);
  void dibujarMonitor();
}

/** Draws only who is out of the room: their minutes run down between two drawings of the page. */
export const dibujarMonitor = (): Promise<void> =>
  mostrarFueraDelAula(sabido.cifras?.fuera, clasesSinTerminar(sabido, enLaEscuela()));

let porDibujar = false;

/** Takes in news, and draws those of one moment in one batch, after the browser has had a turn to answer to touch. */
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
