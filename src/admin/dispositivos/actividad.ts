// When a device was last used, and what follows from that.
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { leerMomento } from '../../runtime/formato/fecha';
import { formatoDeMomento } from '../../runtime/formato/forma-propia';
import { pluralizar } from '../../runtime/formato/texto';
import type { DispositivoPush } from '../comun/datos/dispositivos';

const [MINUTO, HORA, DIA] = [60_000, 3_600_000, 86_400_000];

/** Days without use after which a device can be cleared out. */
export const DIAS_SIN_USO = 30;

/** "09 oct 2026, 08:30" */
export const escribirFecha = formatoDeMomento('dd MMM yyyy, HH:mm', '—');

/** Gives the milliseconds since a device was last used; not a number where nobody knows. */
const sinUso = ({ ultimaActividad }: DispositivoPush) =>
  enLaEscuela().getTime() - leerMomento(ultimaActividad).getTime();

export function escribirActividad(dispositivo: DispositivoPush): string {
  const tiempo = sinUso(dispositivo);
  if (tiempo < MINUTO) return 'Ahora';
  if (tiempo < HORA) return `Hace ${Math.floor(tiempo / MINUTO)} min`;
  if (tiempo < DIA) return `Hace ${Math.floor(tiempo / HORA)}h`;
  if (tiempo < DIAS_SIN_USO * DIA) return `Hace ${pluralizar(Math.floor(tiempo / DIA), 'día', 'días')}`;
  return escribirFecha(dispositivo.ultimaActividad);
}

export const estaEnUso = (dispositivo: DispositivoPush) => sinUso(dispositivo) < HORA;

export const estaBloqueado = ({ estado }: DispositivoPush) => estado === 'bloqueado';

export const seUsoEstaSemana = (dispositivo: DispositivoPush) =>
  !estaBloqueado(dispositivo) && sinUso(dispositivo) < 7 * DIA;

/** Whether clearing out takes a device away. */
export const sobra = (dispositivo: DispositivoPush) =>
  estaBloqueado(dispositivo) || Math.floor(sinUso(dispositivo) / DIA) > DIAS_SIN_USO;
