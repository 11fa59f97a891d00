import type { Locator, Page } from '@playwright/test';
import { expect } from '../journey';
import { soloEnChromium } from './firefox';

const [ANCHO, ALTO, CON_TECLADO] = [360, 640, 340];

export const TELEFONO_CON_TECLADO = { viewport: { width: ANCHO, height: ALTO }, hasTouch: true, isMobile: true };

/**
 * Has the phone's keyboard come up, and the page shrink, while there is a field to write in; it leaves with the focus.
 * As phones do, it then scrolls to a field that is out of view; what lies over the field, it doesn't know.
 */
export async function ponerTeclado(page: Page) {
  soloEnChromium(); // in Firefox the runner's finger touches nothing
  await page.exposeFunction('subirTeclado', (arriba: boolean) =>
    page.setViewportSize({ width: ANCHO, height: arriba ? CON_TECLADO : ALTO }).catch(() => {}),
  );
  await page.addInitScript(() => {
    const SE_ESCRIBE = 'textarea, input:not([type=checkbox], [type=radio], [type=range], [type=file], [type=date])';
    let arriba = true; // the last page may have left it so
    const seguirFoco = () => {
      const estaba = arriba;
      arriba = document.activeElement?.matches(SE_ESCRIBE) === true;
      if (arriba !== estaba) Reflect.get(window, 'subirTeclado')(arriba);
    };
    seguirFoco();
    for (const tipo of ['focusin', 'focusout']) addEventListener(tipo, () => setTimeout(seguirFoco, 80));
    addEventListener('resize', () => {
      const campo = document.activeElement as (HTMLElement & { scrollIntoViewIfNeeded?: () => void }) | null;
      if (!arriba || !campo) return;
      campo.style.scrollMargin = '0';
      campo.scrollIntoViewIfNeeded?.();
      campo.style.scrollMargin = '';
    });
  });
}

export const subeElTeclado = (page: Page) => expect.poll(() => page.evaluate(() => innerHeight)).toBe(CON_TECLADO);

/** Types into a field, as a thumb does: the keyboard comes up first, and stays at the last word until something else is touched. */
export async function teclearEnTelefono(campo: Locator, texto: string) {
  const page = campo.page();
  await campo.tap();
  await subeElTeclado(page);
  const teclado = await page.context().newCDPSession(page);
  const ultima = texto.lastIndexOf(' ') + 1;
  await page.keyboard.type(texto.slice(0, ultima));
  const palabra = texto.slice(ultima);
  await teclado.send('Input.imeSetComposition', {
    text: palabra,
    selectionStart: palabra.length,
    selectionEnd: palabra.length,
  });
  await teclado.detach();
}

/** Presses something where it is seen, without scrolling it into view first. Its lower part may be out of view. */
export async function tocarDondeEsta(cosa: Locator) {
  const caja = await cosa.boundingBox();
  if (!caja) throw new Error('it is not drawn');
  await cosa.page().touchscreen.tap(caja.x + 0.75 * caja.width, caja.y + 10);
}
