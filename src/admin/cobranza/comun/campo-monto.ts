import { campo } from '../../../pages/campo';
import { html } from '../../../pages/html';
import { FORMA_DE_MONTO } from '../../../runtime/formato/monto';

type Campo = Parameters<typeof campo>[0];

interface CampoDeMonto extends Omit<Campo, 'opciones' | 'largo'> {
  /** Requires an amount above 0. */
  mayorQueCero?: boolean;
  /** Text of the empty field. */
  ejemplo?: string;
}

const CUALQUIERA = html`pattern="${FORMA_DE_MONTO}" title="Escribe una cantidad, por ejemplo 850.70"`;
const AVISO = 'El monto debe ser mayor a 0';
const MAYOR_QUE_CERO = html`required data-falta="${AVISO}" pattern="(?=.*[1-9])${FORMA_DE_MONTO}" title="${AVISO}"`;

/** Field for an amount in pesos. `leerMonto` of the runtime reads it, `escribirMonto` fills it. */
export const campoDeMonto = ({ mayorQueCero, ejemplo = '0.00', atributos, ...comun }: CampoDeMonto) =>
  campo({
    ...comun,
    atributos: html`inputmode="decimal" autocomplete="off" placeholder="${ejemplo}" ${mayorQueCero ? MAYOR_QUE_CERO : CUALQUIERA}${atributos && html` ${atributos}`}`,
  });

export const campoDePorcentaje = (comun: Omit<Campo, 'opciones' | 'largo' | 'atributos'>) =>
  campo({
    ...comun,
    atributos: html`inputmode="decimal" autocomplete="off" placeholder="0.00" pattern="100([.,]0{1,2})?|\\d{1,2}([.,]\\d{1,2})?" title="Escribe un porcentaje de 0 a 100, por ejemplo 12.5"`,
  });
