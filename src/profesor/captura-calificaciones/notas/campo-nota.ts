import { html, noChange } from 'lit-html';
import { Directive, directive, type ElementPart } from 'lit-html/async-directive.js';
import { leerPuntos } from '../../comun/calificacion';

export type SituacionDeNota = '' | 'is-aprobada' | 'is-reprobada' | 'is-fuera' | 'is-invalida';

interface CampoDeNota {
  /** Name of the student. */
  de: string;
  /** As typed. */
  valor: string;
  /** The highest grade. */
  sobre: number;
  situacion: SituacionDeNota;
  alEscribir: (valor: string) => unknown;
}

/** Writes a grade into its field, but not over the same one under the teacher's hands: "7" may be on its way to 7.5. */
const escrita = directive(
  class extends Directive {
    render = (valor: string): unknown => valor;

    override update(parte: ElementPart, [valor]: [string]) {
      const campo = parte.element as HTMLInputElement;
      const tecleada = campo.matches(':focus') ? leerPuntos(campo.value) : undefined;
      if (tecleada === undefined || tecleada !== leerPuntos(valor)) campo.value = valor;
      return noChange;
    }
  },
);

/** A field for a student's grade. Not of the type "number": there the mouse wheel changes grades, and "8,5" becomes 85. */
export const campoDeNota = ({ de, valor, sobre, situacion, alEscribir }: CampoDeNota) => html`
  <label class="${situacion}"><input class="tesmor-input campo-nota" inputmode="decimal" enterkeyhint="next"
    autocomplete="off" placeholder="--" aria-label="Calificación de ${de}" aria-invalid=${situacion === 'is-invalida'}
    .value=${escrita(valor)} @input=${({ target }: Event) => alEscribir((target as HTMLInputElement).value)} />/ ${sobre}</label>`;
