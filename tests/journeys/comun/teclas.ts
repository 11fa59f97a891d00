import type { Locator, Page } from '@playwright/test';

/** Draws with the mouse from a text's end over what stands there, back to that letter. */
export async function elegirDesde(campo: Locator, letra: number) {
  const { mouse } = campo.page();
  const { x = 0, y = 0, width = 0, height = 0 } = (await campo.boundingBox()) ?? {};
  const medio = y + height / 2;
  await mouse.move(x + width - 1, medio);
  await mouse.down();
  const inicio = () => campo.evaluate((uno: HTMLInputElement) => uno.selectionStart);
  for (let hasta = width - 1; hasta > 0 && (await inicio()) !== letra; hasta--) await mouse.move(x + hasta, medio);
  await mouse.up();
}

/** Clicks into a field and types, key by key: what stood there has to give way by itself, as marks and amounts do. */
export async function teclear(campo: Locator, texto: string) {
  await campo.click();
  await campo.page().keyboard.type(texto);
}

/** Types a day such as `2026-10-13` into a date field. The journeys' browsers have the month first. */
export const teclearDia = (campo: Locator, dia: string) =>
  campo.pressSequentially(`${dia.slice(5, 7)}${dia.slice(8)}${dia.slice(0, 4)}`);

/** Types an hour such as `16:50` into a time field. The journeys' browsers have a clock of twelve hours. */
export async function teclearHora(campo: Locator, hora: string) {
  const [horas = 0, minutos = 0] = hora.split(':').map(Number);
  const cifras = [horas % 12 || 12, minutos].map((cifra) => String(cifra).padStart(2, '0'));
  await campo.click({ position: { x: 16, y: 16 } });
  await campo.page().keyboard.type(`${cifras.join('')}${horas < 12 ? 'a' : 'p'}`);
}

/** Lets the time pass in which people read a question: sooner, keys don't answer it. */
export const leerPregunta = (page: Page) => page.clock.runFor(600);

/** Types a code as a USB reader does, with its Enter: faster than a journey could, whatever else the machine is doing. */
export const leerConUsb = (page: Page, codigo: string) =>
  page.evaluate(
    (teclas) => {
      for (const key of teclas) {
        const { activeElement: lugar } = document;
        const tecla = new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true });
        if (!lugar?.dispatchEvent(tecla)) continue;
        if (key !== 'Enter' && lugar.matches('input, textarea')) document.execCommand('insertText', false, key);
        if (key === 'Enter' && lugar instanceof HTMLButtonElement) lugar.click();
      }
    },
    [...codigo, 'Enter'],
  );
