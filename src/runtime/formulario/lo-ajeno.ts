import { type Datos, leerFormulario, leerSinEscribir, ponerEnFormulario } from './campos';

const sonIguales = (uno: unknown, otro: unknown) => JSON.stringify(uno) === JSON.stringify(otro);

/** Merges what others have saved meanwhile into the fields of a form that this person has not touched. */
export function respetarLoAjeno(formulario: string) {
  let leido: object = {};
  /** Values from before anybody wrote in the fields. Missing until `anotar`: then the page's own markup tells them. */
  let sinTocar: Datos | undefined;
  return {
    /** Notes that the form shows this record, and that nobody has written in it yet. */
    anotar(registro: object = {}): void {
      leido = registro;
      sinTocar = leerFormulario(formulario);
    },
    /** Writes what others have changed in the record into the fields that this person has not touched. */
    ponerAlDia(ahora: object): void {
      const intactos = sinTocar ?? leerSinEscribir(formulario);
      const antes: Record<string, unknown> = { ...leido };
      const escritos = leerFormulario(formulario);
      const ajenos = Object.entries(ahora).filter(
        ([campo, valor]) =>
          campo in escritos && escritos[campo] === intactos[campo] && !sonIguales(valor, antes[campo]),
      );
      ponerEnFormulario(formulario, Object.fromEntries(ajenos));
      const puestos = leerFormulario(formulario);
      for (const [campo] of ajenos) intactos[campo] = puestos[campo] ?? '';
      sinTocar = intactos;
      leido = ahora;
    },
  };
}
