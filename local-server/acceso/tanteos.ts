import { esCurp } from '../../src/runtime/formato/curp';
import { Rechazo } from '../respuestas';
import type { Tienda } from '../tienda/tienda';
import { comoSeCompara } from './cuentas';

const HORA = 3600_000;

/** Wrong CURPs that one connection may try in an hour: a whole school that activates its accounts makes mistakes. */
const PERMITIDOS = 200;
/** As many of one name: who knows a student's name has only the day of birth to guess. */
const DE_UN_NOMBRE = 10;

/** Gives the letters that a CURP takes from the name. */
const nombreEn = (curp: string) => curp.slice(0, 4) + curp.slice(13, 16);

/** A rate limit for who tries one CURP after the other: it is the first password. Other texts don't count. */
export class Tanteos {
  /** When each connection has first tried each wrong CURP. */
  readonly #fallidas = new Map<string, Map<string, number>>();

  constructor(readonly tienda: Tienda) {}

  /** Refuses another CURP after too many wrong ones. */
  exigirPaciencia(conexion: string, escrito: string) {
    if (this.#sobra(conexion, escrito))
      throw new Rechazo('ESPERA', 'Demasiados intentos con una CURP equivocada. Vuelve a intentarlo en una hora.');
  }

  /** Notes a CURP as `anotarFallido` does, and tells whether it comes after too many wrong ones. */
  contar(conexion: string, escrito: string): boolean {
    const sobra = this.#sobra(conexion, escrito);
    this.anotarFallido(conexion, escrito);
    return sobra;
  }

  /** Notes a CURP that is nobody's here. Who types a right one in the wrong place guesses nothing. */
  anotarFallido(conexion: string, escrito: string) {
    const curp = comoSeCompara(escrito);
    if (!esCurp(curp) || this.#esDeAlguien(curp)) return;
    const fallidas = this.#fallidas.get(conexion) ?? new Map<string, number>();
    this.#fallidas.set(conexion, fallidas.set(curp, fallidas.get(curp) ?? this.#ahora()));
  }

  /** Tells whether a CURP is one too many. One of the wrong ones again is no new guess. */
  #sobra(conexion: string, escrito: string): boolean {
    const curp = comoSeCompara(escrito);
    const recientes = this.#recientes(conexion);
    if (!esCurp(curp) || recientes.includes(curp)) return false;
    const delMismo = recientes.filter((una) => nombreEn(una) === nombreEn(curp));
    return recientes.length >= PERMITIDOS || delMismo.length >= DE_UN_NOMBRE;
  }

  #esDeAlguien = (curp: string) =>
    this.tienda.cuentas.some(({ persona }) => 'CURP' in persona && comoSeCompara(persona.CURP) === curp);

  #recientes = (conexion: string): string[] =>
    [...(this.#fallidas.get(conexion) ?? [])]
      .filter(([, cuando]) => cuando > this.#ahora() - HORA)
      .map(([curp]) => curp);

  #ahora = () => this.tienda.reloj.ahora().getTime();
}
