import { serialize } from 'node:v8';
import { momento } from '../../reloj';
import { TEMAS } from '../temas';
import type { Tienda } from '../tienda';

/** Tables that say nothing of a student's risk. */
const AJENAS = new Set(['cuentas', 'avisos', 'mensajes', 'actividades', 'notas']);
/** Topics that say nothing of it either, or are worked out from it. */
const TEMAS_AJENOS = new Set([
  'auditoría',
  'tableros',
  'anuncios',
  'avisos de clase',
  'motor de riesgo',
  'robot de faltas',
  'conocimiento',
  'pagos en línea',
]);

const esTabla = ([nombre, valor]: [string, unknown]) =>
  !AJENAS.has(nombre) && (valor instanceof Map || valor instanceof Set || Array.isArray(valor));

const conMapas = (_: string, valor: unknown) => (valor instanceof Map || valor instanceof Set ? [...valor] : valor);

/** Writes topics down as text: in binary form a number may look different once it was calculated with. */
const temasDe = (tienda: Tienda): string[] =>
  [...TEMAS].flatMap(([nombre, registrosDe]) =>
    TEMAS_AJENOS.has(nombre) ? [] : [JSON.stringify(registrosDe(tienda), conMapas)],
  );

/** Writes down every record that counts, and the minute. It takes a few milliseconds, and no change escapes it. */
const estadoDe = (tienda: Tienda): Buffer =>
  serialize([momento(tienda.reloj.ahora()).slice(0, 16), Object.entries(tienda).filter(esTabla), temasDe(tienda)]);

/** Keeps what was worked out about students for as long as nothing changes at the school. */
export function mientrasNadaCambie<Valor>(): (tienda: Tienda) => Map<number, Valor> {
  const sabido = new WeakMap<Tienda, { estado: Buffer; deAlumno: Map<number, Valor> }>();
  return (tienda) => {
    const estado = estadoDe(tienda);
    const anterior = sabido.get(tienda);
    if (anterior?.estado.equals(estado)) return anterior.deAlumno;
    const deAlumno = new Map<number, Valor>();
    sabido.set(tienda, { estado, deAlumno });
    return deAlumno;
  };
}
