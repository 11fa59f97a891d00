import { esCurp } from '../../src/runtime/formato/curp';
import type { Reloj } from '../reloj';
import { Rechazo } from '../respuestas';

const HORA = 3600_000;

/** Wrong CURPs that one connection may try in an hour: a class that activates its accounts at school makes mistakes. */
const PERMITIDOS = 30;

/** Stops who tries one CURP after the other: it is the first password. Other texts don't count. */
export class Tanteos {
  readonly #fallidos = new Map<string, number[]>();

  constructor(readonly reloj: Reloj) {}

  exigirPaciencia(conexion: string, escrito: string) {
    if (esCurp(escrito) && this.#recientes(conexion).length >= PERMITIDOS)
      throw new Rechazo('ESPERA', 'Demasiados intentos con una CURP equivocada. Vuelve a intentarlo en una hora.');
  }

  anotarFallido(conexion: string, escrito: string) {
    if (esCurp(escrito)) this.#fallidos.set(conexion, [...this.#recientes(conexion), this.reloj.ahora().getTime()]);
  }

  #recientes(conexion: string): number[] {
    const desde = this.reloj.ahora().getTime() - HORA;
    return (this.#fallidos.get(conexion) ?? []).filter((cuando) => cuando > desde);
  }
}
