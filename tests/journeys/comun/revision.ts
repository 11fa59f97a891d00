import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import type axe from 'axe-core';
import { ask, deviceOf } from '../../../build/measure/phone.mts';
import { FIREFOX } from './firefox';

/** Small build: it takes a third of the time to arrive in a page. */
const AXE = readFileSync('node_modules/axe-core/axe.min.js', 'utf8');
/** Quicker check: notes no rules that were kept, and fetches no style sheet again. */
const SOLO_FALTAS = { resultTypes: ['violations' as const], selectors: false, preload: false };

export const TELEFONO = { viewport: { width: 360, height: 740 }, hasTouch: true, isMobile: true };

/** Finds the accessibility faults of the whole page, or of the dialog that stands open over it. */
export async function revisarAccesibilidad(
  page: Page,
  { enDialogo = false, reglas }: { enDialogo?: boolean; reglas?: string[] } = {},
): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in window)))
    await (FIREFOX ? page.evaluate(`${AXE};0`) : ask(page, `${AXE};0`));
  return page.evaluate(
    async ([soloDialogo, como]) => {
      const { axe: revisor } = window as unknown as { axe: typeof axe };
      const { violations } = await revisor.run((soloDialogo && mirada.dialogoAbierto()) || document, como);
      return violations.map(({ help, nodes }) => `${help}: ${nodes.map(({ html }) => html).join(' ')}`);
    },
    [enDialogo, { ...SOLO_FALTAS, ...(reglas && { runOnly: reglas }) }] as const,
  );
}

/** Goes once around the open dialog with the Tab key. */
async function tabular(page: Page): Promise<string[]> {
  for (let quedan = await page.evaluate(() => mirada.seguirFoco()); quedan > 0; quedan--)
    await page.keyboard.press('Tab');
  return page.evaluate(() => mirada.salidasDelFoco());
}

/** Looks at what is in front of the person as different people do. */
export async function revisar(page: Page): Promise<string[]> {
  const faltas: Record<string, string[]> = await page.evaluate(async () => {
    const movimientos = mirada.movimientos();
    mirada.detener(true);
    return { 'less motion': movimientos, phone: await mirada.medir(), thumb: mirada.blancosPequenos() };
  });
  faltas.keyboard = await tabular(page);
  faltas['text at 200 %'] = await page.evaluate(async () => {
    mirada.apartarFondo();
    mirada.ponerTexto('200%');
    const suyas = await mirada.medir();
    mirada.ponerTexto('');
    return suyas;
  });
  await page.setViewportSize({ width: 320, height: 640 });
  faltas['320 px'] = await page.evaluate(() => mirada.medir());
  await page.setViewportSize(TELEFONO.viewport);
  await page.evaluate(() => mirada.apartarRepetidos());
  faltas['screen reader'] = await revisarAccesibilidad(page, { enDialogo: true });
  await page.evaluate(() => mirada.ponerOscuro(true));
  faltas.dark = await revisarAccesibilidad(page, { enDialogo: true, reglas: ['color-contrast'] });
  await page.evaluate(() => {
    mirada.ponerOscuro(false);
    mirada.detener(false);
  });
  return Object.entries(faltas).flatMap(([quien, suyas]) => suyas.map((falta) => `${quien}: ${falta}`));
}

const COMPUTADORAS = [1024, 1280, 1366, 1536];

/** Looks at the open page in the windows of ordinary computers. */
export async function revisarEnComputadora(page: Page): Promise<string[]> {
  const faltas: string[] = [];
  await page.evaluate(() => mirada.detener(true));
  const aparato = FIREFOX ? undefined : await deviceOf(page); // as a phone, it would have no scroll bars
  for (const width of COMPUTADORAS) {
    const ventana = { width, height: 768 };
    await page.setViewportSize(ventana);
    await aparato?.send('Emulation.setDeviceMetricsOverride', { ...ventana, deviceScaleFactor: 1, mobile: false });
    const suyas = await page.evaluate(() => mirada.medir({ abreviando: true }));
    faltas.push(...suyas.map((falta) => `${width} px: ${falta}`));
  }
  await aparato?.send('Emulation.clearDeviceMetricsOverride'); // else the next page would be a computer's again
  await page.setViewportSize(TELEFONO.viewport);
  await page.evaluate(() => mirada.detener(false));
  return faltas;
}

/** Shift that a person sees; a footer that gives way to a card below the first screen stays under it. */
const SE_NOTA = 0.005;

/** Finds what has moved on the page since it was first drawn, if people see it. */
export const movimientos = (page: Page) =>
  page.evaluate(
    (seNota) =>
      new Promise<string[]>((listo) => {
        new PerformanceObserver((lista) =>
          listo(
            (lista.getEntries() as (PerformanceEntry & { value: number; sources: { node?: Element }[] })[])
              .filter(({ value }) => value > seNota)
              .flatMap(({ sources }) => sources.map(({ node }) => node?.className ?? '')),
          ),
        ).observe({ type: 'layout-shift', buffered: true });
        setTimeout(listo, 200, []);
      }),
    SE_NOTA,
  );
