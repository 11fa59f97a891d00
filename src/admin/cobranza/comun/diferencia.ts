// Compares the money that was counted in the drawer with what should lie there.
import { html } from 'lit-html';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { sumarMontos } from '../../../runtime/formato/monto';

/** Difference that nobody asks about: a cent. */
const TOLERANCIA = 0.01;

/** Names the difference and says how much it is. Gives nothing where the drawer is right. */
export function diferenciaDe(contado: number, esperado: number): [nombre: string, monto: string] | undefined {
  const cuanto = sumarMontos([contado, -esperado]);
  if (Math.abs(cuanto) <= TOLERANCIA) return undefined;
  return [cuanto > 0 ? 'Sobrante:' : 'Faltante:', formatearMoneda(Math.abs(cuanto))];
}

export function avisoDeDiferencia(contado: number, esperado: number) {
  const [nombre, monto] = diferenciaDe(contado, esperado) ?? [];
  return (
    nombre &&
    html`<p class="tesmor-notice justify-between ${contado > esperado ? 'is-ok' : 'is-bad'}"><span>${nombre}</span> <strong class="num">${monto}</strong></p>`
  );
}
