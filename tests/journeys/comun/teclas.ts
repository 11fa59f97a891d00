import type { Locator } from '@playwright/test';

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
