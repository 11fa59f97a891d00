import { html } from 'lit-html';
import { live } from 'lit-html/directives/live.js';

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

/** A field for a student's grade. Not of the type "number": there the mouse wheel changes grades, and "8,5" becomes 85. */
export const campoDeNota = ({ de, valor, sobre, situacion, alEscribir }: CampoDeNota) => html`
  <label class="${situacion}"><input class="tesmor-input campo-nota" inputmode="decimal" enterkeyhint="next"
    autocomplete="off" placeholder="--" aria-label="Calificación de ${de}" aria-invalid=${situacion === 'is-invalida'}
    .value=${live(valor)} @input=${({ target }: Event) => alEscribir((target as HTMLInputElement).value)} />/ ${sobre}</label>`;
