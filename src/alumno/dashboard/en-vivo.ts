// Keeps the class that is on or comes next up to date: its roll call, and the student's mark.
import { isNativeHost } from '../../runtime/direcciones/anfitrion';
import type { EstadoClase } from '../comun/datos/clase';
import { leerPase } from '../comun/datos/horario';
import { claseActiva, claseConId, oirDeClase } from './dibujo';
import type { Clase } from './estado';

const CADA_MS = 5000;
/** The phone app runs on the student's battery and data. */
const CADA_EN_LA_APP_MS = 30_000;

export const delDocente = ({
  activa,
  estado,
  profesor,
}: NonNullable<EstadoClase['sesionDocente']>): Partial<Clase> => ({
  pase: activa ? 'ACTIVA' : leerPase(estado),
  docente: profesor,
});

let preguntas = 0;
/** To drop stale answers: the last question whose answer would be older than what the page shows. */
let pasadas = 0;

/** Takes in live news of a class, unless it is another group's. Fields that aren't named stay as they were. */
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

/** Polls for the class's roll call while the student looks. */
export function seguirEstado(): void {
  const cada = isNativeHost() ? CADA_EN_LA_APP_MS : CADA_MS;
  setInterval(() => document.hidden || actualizarEstadoClaseActiva(), cada);
}
