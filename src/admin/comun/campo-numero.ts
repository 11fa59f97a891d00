import { campo } from '../../pages/campo';
import { html } from '../../pages/html';

interface CampoDeNumero extends Omit<Parameters<typeof campo>[0], 'opciones' | 'largo'> {
  minimo?: number;
  maximo?: number;
  /** How many decimals it takes; none, unless given. */
  decimales?: number;
}

const CON_MILES = String.raw`\d{1,3}(,\d{3})+`;

/**
 * Field for a number, which its form hands over as `1234.5`, however it was typed. The browser's own field would make
 * 105 of "10,5", and change under the mouse wheel.
 */
export const campoDeNumero = ({ minimo, maximo, decimales = 0, atributos, ...comun }: CampoDeNumero) =>
  campo({
    ...comun,
    atributos: html`data-numero${minimo !== undefined && html` data-desde="${minimo}"`}${maximo !== undefined && html` data-hasta="${maximo}"`} autocomplete="off" ${
      decimales
        ? html`inputmode="decimal" pattern="\\s*(${CON_MILES}|\\d+)([.,]\\d{0,${decimales}})?\\s*" title="Escribe un número, por ejemplo 12.5."`
        : html`inputmode="numeric" pattern="\\s*(${CON_MILES}|\\d+)\\s*" title="Escribe un número entero."`
    }${atributos && html` ${atributos}`}`,
  });
