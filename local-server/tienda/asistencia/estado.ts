import { serialize } from 'node:v8';
import { momento } from '../../reloj';
import { libroDe } from '../cobranza';
import { ajustesDe } from '../riesgo/ajustes';
import type { Tienda } from '../tienda';

/** What people write to each other, how they sign in and what single activities were worth says nothing of a student's risk. */
const AJENAS = new Set(['cuentas', 'avisos', 'mensajes', 'actividades', 'notas']);

const esTabla = ([nombre, valor]: [string, unknown]) =>
  !AJENAS.has(nombre) && (valor instanceof Map || valor instanceof Set || Array.isArray(valor));

/** Every record that counts, at this minute. Writing it down takes a few milliseconds, and no change escapes it. */
const estadoDe = (tienda: Tienda): Buffer =>
  serialize([
    momento(tienda.reloj.ahora()).slice(0, 16),
    libroDe(tienda).pagos.length,
    JSON.stringify(ajustesDe(tienda)), // calculating with a number may change how it is written down
    Object.entries(tienda).filter(esTabla),
  ]);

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
