import { campo } from '../../../pages/campo';
import { html } from '../../../pages/html';
import { FORMA_DE_MONTO } from '../../../runtime/formato/monto';

type Campo = Parameters<typeof campo>[0];

interface CampoDeMonto extends Omit<Campo, 'opciones' | 'largo'> {
  /** Nothing is no amount. */
  mayorQueCero?: boolean;
}

/** Where an amount in pesos is typed. `leerMonto` of the runtime reads it, `escribirMonto` fills it. */
export const campoDeMonto = ({ mayorQueCero, atributos, ...comun }: CampoDeMonto) =>
  campo({
    ...comun,
    atributos: html`inputmode="decimal" autocomplete="off" pattern="${mayorQueCero ? '(?=.*[1-9])' : ''}${FORMA_DE_MONTO}" title="${mayorQueCero ? 'El monto debe ser mayor a 0' : 'Escribe una cantidad, por ejemplo 850.70'}" placeholder="0.00"${atributos && html` ${atributos}`}`,
  });
