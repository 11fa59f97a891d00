import type { Locator } from '@playwright/test';
import { expect } from '../journey';

/** Corrects the hour alone in a time field, key by key: the minutes stay. */
export async function corregirHora(campo: Locator): Promise<void> {
  const [, minutos] = (await campo.inputValue()).split(':');
  await campo.click({ position: { x: 16, y: 16 } });
  await campo.press('Backspace');
  await campo.press('9');
  await expect(campo).toHaveValue(new RegExp(`^(09|21):${minutos}$`));
}
