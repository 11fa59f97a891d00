import type { Page } from '@playwright/test';

/** The service has assistants and tours. Alerts would open the assistant by themselves, over what is tried. */
export async function conAsistentes(page: Page, { alertas = false } = {}): Promise<void> {
  await page.addInitScript(() => {
    globalThis.__TESMOR_AJUSTES__ = { ...globalThis.__TESMOR_AJUSTES__, conAsistentes: true };
  });
  if (alertas) return;
  const ninguna = { success: true, hasAlerts: false, alerts: [] };
  await page.route('**/api/chat/proactive-alerts', (ruta) => ruta.fulfill({ json: ninguna }));
}
