// Letters between teachers and guardians, written from either portal.
import { expect } from '../journey';
import type { Dia } from './dia';

export const cajaDeCarta = ({ page }: Dia) => page.getByRole('textbox', { name: 'Mensaje', exact: true });

/** Writes into the open conversation. */
export async function mandarCarta(dia: Dia) {
  const caja = cajaDeCarta(dia);
  await dia.llega(expect(caja).toBeVisible({ timeout: 4000 }));
  const carta = dia.nuevo('letter');
  await dia.escribe(caja, carta);
  dia.quiere(carta);
  await caja.press('Enter');
  await dia.llega(expect(caja).toHaveValue('', { timeout: 4000 }));
  dia.guardado(carta);
}
