import type { Page, WebSocketRoute } from '@playwright/test';

type Marco = Record<string, unknown>;

/** Puts the service that drives the fingerprint reader on this browser's machine, with a reader plugged in. */
export async function ponerLector(page: Page) {
  let agente: WebSocketRoute | undefined;
  const pedidos: unknown[] = [];
  const decir = (marco: Marco) => agente?.send(JSON.stringify(marco));
  // Playwright's stand-in for the service needs `URL.parse`, which journeys take away from their browsers.
  await page.context().addInitScript(() => {
    URL.parse = (direccion, base) => new URL(direccion, base);
  });
  await page.routeWebSocket('wss://127.0.0.1:9986', (socket) => {
    agente = socket;
    socket.onMessage((texto) => {
      const { id, type } = JSON.parse(String(texto));
      pedidos.push(type);
      if (type === 'enumerateDevices') decir({ id, devices: [{ name: 'U.are.U 4500' }] });
    });
  });
  return {
    /** Page's requests to the service so far. */
    pedidos,
    /** Lays the finger on the reader so many times. */
    leer(veces: number) {
      for (let vez = 1; vez <= veces; vez++)
        decir({ type: 'sampleAcquired', data: { sample: btoa(`muestra ${vez}`), quality: 60 + 10 * vez } });
    },
    /** Pulls the reader's plug. */
    desenchufar: () => decir({ type: 'deviceDisconnected' }),
  };
}
