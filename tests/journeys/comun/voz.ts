import type { Page } from '@playwright/test';

/** Replaces the browser's speech recogniser, which needs its maker's service, with one that hears what `decir` says. */
export async function oirConSustituto(page: Page) {
  await page.addInitScript(() => {
    window.SpeechRecognition = class {
      lang = '';
      continuous = false;
      interimResults = false;
      onstart: (() => void) | null = null;
      onresult = null;
      onerror = null;
      onend: (() => void) | null = null;
      start() {
        Object.assign(window, { reconocedor: this });
        this.onstart?.();
      }
      abort() {
        this.onend?.();
      }
      stop() {
        this.onend?.();
      }
    };
  });
  const suceder = (suceso: string, datos: object) =>
    page.evaluate(
      ([nombre, dato]) =>
        (window as unknown as { reconocedor: Record<string, (dato: object) => void> }).reconocedor[nombre]?.(dato),
      [suceso, datos] as const,
    );
  return {
    decir: async (...frases: string[]) => {
      await page.waitForFunction(() => 'reconocedor' in window);
      await page.evaluate((dichas) => {
        const results = dichas.map((transcript) => Object.assign([{ transcript }], { isFinal: true }));
        (window as unknown as { reconocedor: { onresult?(dato: object): void } }).reconocedor.onresult?.({ results });
      }, frases);
    },
    fallar: async (error = 'not-allowed') => {
      await suceder('onerror', { error });
      await suceder('onend', {});
    },
  };
}
