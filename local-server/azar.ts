/** A seeded random number: the same seed and keys always give the same number from 0 up to 1. */
export function suerte(semilla: string | number, ...claves: (string | number)[]): number {
  let mezcla = typeof semilla === 'number' ? semilla : huella(semilla);
  for (const clave of claves) mezcla = revolver(mezcla ^ (typeof clave === 'number' ? clave : huella(clave)));
  return revolver(mezcla) / 2 ** 32;
}

/** Turns a text into a number, so that a seed is read only once. */
export function huella(texto: string): number {
  let suma = 2166136261;
  for (let lugar = 0; lugar < texto.length; lugar++) suma = Math.imul(suma ^ texto.charCodeAt(lugar), 16777619);
  return suma >>> 0;
}

function revolver(numero: number): number {
  let mezcla = (numero + 0x9e3779b9) | 0;
  mezcla = Math.imul(mezcla ^ (mezcla >>> 16), 0x85ebca6b);
  mezcla = Math.imul(mezcla ^ (mezcla >>> 13), 0xc2b2ae35);
  return (mezcla ^ (mezcla >>> 16)) >>> 0;
}

export class Azar {
  #vez = 0;
  readonly #semilla: number;

  constructor(semilla: string) {
    this.#semilla = huella(semilla);
  }

  numero(): number {
    return suerte(this.#semilla, this.#vez++);
  }

  entero(desde: number, hasta: number): number {
    return desde + Math.floor(this.numero() * (hasta - desde + 1));
  }

  uno<T>(lista: readonly T[]): T {
    return lista[Math.floor(this.numero() * lista.length)] as T;
  }

  digitos(cuantos: number): string {
    return Array.from({ length: cuantos }, () => this.entero(0, 9)).join('');
  }
}
