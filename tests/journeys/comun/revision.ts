import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import type axe from 'axe-core';
import { ask } from '../../../build/measure/phone.mts';

/** The small build takes a third of the time to arrive in a page. */
const AXE = readFileSync('node_modules/axe-core/axe.min.js', 'utf8');
/** What passed is not written down, and no style sheet is fetched again. */
const SOLO_FALTAS = { resultTypes: ['violations' as const], preload: false };

export const TELEFONO = { viewport: { width: 360, height: 740 }, hasTouch: true, isMobile: true };

/** Accessibility faults of the whole page, or of the dialog that stands open over it. */
export async function revisarAccesibilidad(
  page: Page,
  { enDialogo = false, reglas }: { enDialogo?: boolean; reglas?: string[] } = {},
): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in window))) await ask(page, `${AXE};0`);
  const { violations } = await page.evaluate(
    ([soloDialogo, como]) => {
      const { axe: revisor } = window as unknown as { axe: typeof axe };
      return revisor.run((soloDialogo && mirada.dialogoAbierto()) || document, como);
    },
    [enDialogo, { ...SOLO_FALTAS, ...(reglas && { runOnly: reglas }) }] as const,
  );
  return violations.map(({ help, nodes }) => `${help}: ${nodes.map(({ html }) => html).join(' ')}`);
}

/** Goes once around the open dialog with the Tab key. */
async function tabular(page: Page): Promise<string[]> {
  const controles = await page.evaluate(async () => {
    if (!mirada.dialogoAbierto()) return -1;
    for (let vez = 0; vez < 30 && mirada.focoPerdido(); vez++) await mirada.dibujado(); // the focus is on its way
    return mirada.cuantosControles();
  });
  const salidas = new Set<string | undefined>();
  for (let quedan = controles; quedan >= 0; quedan--) {
    salidas.add(await page.evaluate(() => mirada.focoPerdido()));
    await page.keyboard.press('Tab');
  }
  return [...salidas].flatMap((uno) => (uno ? `the focus leaves the dialog for ${uno}` : []));
}

const medir = (page: Page) =>
  page.evaluate(async () => {
    await mirada.dibujado();
    return [...mirada.desbordes(), ...mirada.textosCortados()];
  });

/** Looks at what is in front of the person as different people do. */
export async function revisar(page: Page): Promise<string[]> {
  const faltas: Record<string, string[]> = {};
  faltas['less motion'] = await page.evaluate(() => mirada.movimientos());
  await page.evaluate(() => mirada.detener(true));
  faltas.phone = await medir(page);
  faltas.thumb = await page.evaluate(() => mirada.blancosPequenos());
  faltas.keyboard = await tabular(page);
  await page.evaluate(() => {
    mirada.apartarFondo();
    mirada.ponerTexto('200%');
  });
  faltas['text at 200 %'] = await medir(page);
  await page.evaluate(() => mirada.ponerTexto(''));
  await page.setViewportSize({ width: 320, height: 640 });
  faltas['320 px'] = await medir(page);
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

/** A footer that gives way to a card below the first screen counts for less. */
const SE_NOTA = 0.005;

/** What has moved on the page, for all to see, since it was first drawn. */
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
