// How far the class is that is on or comes next, as the school says it at this moment.
import { isNativeHost } from '../../runtime/direcciones/anfitrion';
import type { EstadoClase } from '../comun/datos/clase';
import { leerPase } from '../comun/datos/horario';
import { claseActiva, claseConId, oirDeClase } from './dibujo';
import type { Clase } from './estado';

const CADA_MS = 5000;

export const delDocente = ({
  activa,
  estado,
  profesor,
}: NonNullable<EstadoClase['sesionDocente']>): Partial<Clase> => ({
  pase: activa ? 'ACTIVA' : leerPase(estado),
  docente: profesor,
});

let preguntas = 0;
/** What was asked up to here is older than what the page shows. */
let pasadas = 0;

/** Somebody tells how a class is, maybe one of another group. Whatever isn't named stays as it was. */
export function oirEnVivo(idClase: string, novedad: Partial<Clase>): void {
  if (!claseConId(idClase)) return;
  pasadas = preguntas;
  oirDeClase(idClase, { ...novedad, enVivo: true });
}

export async function actualizarEstadoClaseActiva(): Promise<void> {
  const activa = claseActiva();
  if (!activa) return;
  const pregunta = ++preguntas;
  const leido = await window.TesmorStudentAttendance?.checkStatus(activa.id);
  if (!leido?.success || pregunta <= pasadas) return;
  const { registrado, estado, hora, sesionDocente } = leido;
  const marca = registrado ? estado.toUpperCase() : '';
  oirDeClase(activa.id, { marca, hora, enVivo: true, ...(sesionDocente && delDocente(sesionDocente)) });
  pasadas = pregunta;
}

/** The apps hear no events, and ask when they are opened. */
export function seguirEstado(): void {
  if (!isNativeHost()) setInterval(() => document.hidden || actualizarEstadoClaseActiva(), CADA_MS);
}
