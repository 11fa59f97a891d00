import type { Locator, Page } from '@playwright/test';
import { expect } from '../journey';

const [ANCHO, ALTO, CON_TECLADO] = [360, 640, 340];

export const TELEFONO_CON_TECLADO = { viewport: { width: ANCHO, height: ALTO }, hasTouch: true, isMobile: true };

/** Has the phone's keyboard come up, and the page shrink, while there is a field to write in; it leaves with the focus. */
export async function ponerTeclado(page: Page) {
  await page.exposeFunction('subirTeclado', (arriba: boolean) =>
    page.setViewportSize({ width: ANCHO, height: arriba ? CON_TECLADO : ALTO }).catch(() => {}),
  );
  await page.addInitScript(() => {
    const SE_ESCRIBE = 'textarea, input:not([type=checkbox], [type=radio], [type=range], [type=file], [type=date])';
    let estaba = false;
    const seguirFoco = () => {
      const arriba = document.activeElement?.matches(SE_ESCRIBE) === true;
      if (arriba !== estaba) Reflect.get(window, 'subirTeclado')(arriba);
      estaba = arriba;
    };
    for (const tipo of ['focusin', 'focusout']) addEventListener(tipo, () => setTimeout(seguirFoco, 80));
  });
}

/** Types into a field, as a thumb does: the keyboard comes up first. */
export async function teclearEnTelefono(campo: Locator, texto: string) {
  const page = campo.page();
  await campo.tap();
  await expect.poll(() => page.evaluate(() => innerHeight)).toBe(CON_TECLADO);
  await page.keyboard.type(texto);
}

/** Presses something where it is seen, without scrolling it into view first. Its lower part may be out of view. */
export async function tocarDondeEsta(cosa: Locator) {
  const caja = await cosa.boundingBox();
  if (!caja) throw new Error('it is not drawn');
  await cosa.page().touchscreen.tap(caja.x + caja.width / 2, caja.y + 8);
}
