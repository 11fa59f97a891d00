import { serialize } from 'node:v8';
import { momento } from '../../reloj';
import { libroDe } from '../cobranza';
import { ajustesDe } from '../riesgo/ajustes';
import type { Tienda } from '../tienda';

const esTabla = (valor: unknown) => valor instanceof Map || valor instanceof Set || Array.isArray(valor);

/** Every record of the school at this minute. Writing it down takes a few milliseconds, and no change escapes it. */
const estadoDe = (tienda: Tienda): Buffer =>
  serialize([
    momento(tienda.reloj.ahora()).slice(0, 16),
    libroDe(tienda),
    ajustesDe(tienda),
    Object.values(tienda).filter(esTabla),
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
