import { nombresDe } from './vistas/nombres';

/**
 * Writes answers. A value that screens look for under several names goes out under all of them, for nobody here knows
 * which one a school's server sends. After `conUnNombre` only one goes out, so that a screen that misses it shows.
 */
export class Escritura {
  #turno?: number;

  /** Gives each value one name from now on: its first in turn 0, its second in turn 1, and so on, round and round. */
  conUnNombre(turno = Math.floor(Math.random() * 60)) {
    console.log(`Each value has one name in the answers: turn ${turno}`);
    this.#turno = turno;
  }

  conTodos() {
    this.#turno = undefined;
  }

  texto(datos: unknown): string {
    const turno = this.#turno;
    if (turno === undefined) return JSON.stringify(datos);
    return JSON.stringify(datos, function (this: object, nombre: string, valor: unknown) {
      const nombres = nombresDe(this, nombre);
      return nombres[turno % nombres.length] === nombre ? valor : undefined;
    });
  }
}
