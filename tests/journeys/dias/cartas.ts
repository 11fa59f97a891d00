// Letters between teachers and guardians, written from either portal.
import { expect } from '../journey';
import type { Dia } from './dia';

/** Finds the box also under a dialog, which hides it from assistive technology, not from the eye. */
export const cajaDeCarta = ({ page }: Dia) => page.getByPlaceholder('Escribe un mensaje');

/**
 * Writes into the open conversation, now and then the next letter before the first has gone. On a full device a dialog may come up over
 * that one.
 */
export async function mandarCarta(dia: Dia) {
  const { page, azar } = dia;
  const caja = cajaDeCarta(dia);
  await dia.llega(expect(caja).toBeVisible({ timeout: 4000 }));
  const carta = dia.nuevo('letter');
  const sigue = azar.numero() < 0.3 && !(await dia.estaLleno());
  const cartas = sigue ? [carta, `${carta}, second page`] : [carta];
  for (const una of cartas) {
    await dia.escribe(caja, una);
    dia.quiere(una);
    await page.keyboard.press('Enter');
  }
  await dia.llega(expect(page.getByText(/Enviando\.\.\.|Por enviar/)).toHaveCount(0, { timeout: 4000 }));
  await expect(caja).toHaveValue('', { timeout: 400 }); // what didn't go is back in it
  for (const una of cartas) dia.guardado(una);
}
