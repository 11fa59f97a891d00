// What is asked before marks are written, of one day or of many.
import { confirmar } from '../../runtime/avisos/confirmacion';
import { formatearFecha } from '../../runtime/formato/fecha';
import { pluralizar } from '../../runtime/formato/texto';
import type { AccionDeLote, DiaDeAlumno } from '../comun/datos/asistencia-diaria';
import { enDoceHoras } from './detalle';
import { leerEstado } from './vocabulario';

export const PREGUNTAS = {
  marcar: { que: 'asistencia', icono: 'question', tono: 'normal' },
  falta: { que: 'falta', icono: 'warning', tono: 'peligro' },
} as const;

const tieneRetardo = ({ estado }: DiaDeAlumno) => leerEstado(estado).cuenta === 'retrasos';

/** Says how many records lose what the gate has written: who came would be absent, who came late on time. */
export function loQueSePierde(accion: AccionDeLote, dias: readonly DiaDeAlumno[]): string {
  const con = (pierde: (dia: DiaDeAlumno) => unknown) => dias.filter(pierde).length;
  const entradas = accion === 'falta' ? con(({ entrada }) => entrada) : 0;
  const retardos = accion === 'marcar' ? con(tieneRetardo) : 0;
  if (entradas) return ` ${pluralizar(entradas, 'ya tiene', 'ya tienen')} hora de entrada, que se borrará.`;
  return retardos ? ` ${pluralizar(retardos, 'tiene', 'tienen')} retardo, que se borrará.` : '';
}

/** Asks before a single mark that would wipe out what the gate has written. A correction would not bring it back. */
export async function aceptaPerder(accion: AccionDeLote, dia: DiaDeAlumno): Promise<boolean> {
  if (!loQueSePierde(accion, [dia])) return true;
  const { que, icono, tono } = PREGUNTAS[accion];
  return confirmar({
    titulo: `Marcar ${que} a ${dia.nombre}`,
    texto:
      accion === 'falta' ? `Se borrará su hora de entrada, ${enDoceHoras(dia.entrada)}.` : 'Se borrará su retardo.',
    icono,
    tono,
    confirmar: `Sí, marcar ${que}`,
  });
}

/** Asks before an absence is taken back: nothing would stand there that day. */
export const aceptaQuitarFalta = ({ nombre, fecha }: DiaDeAlumno): Promise<boolean> =>
  confirmar({
    titulo: `Quitar falta a ${nombre}`,
    texto: `El ${formatearFecha(fecha)} quedará sin registro.`,
    confirmar: 'Sí, quitar falta',
  });
