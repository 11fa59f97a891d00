import type { Cola } from './cola';
import { alEnviarse } from './envios';

/**
 * A screen loads anew when what waited on the device has reached the school or was refused, and when the network is back:
 * then as soon as nothing is on its way any more.
 */
export function alLlegarLoPendiente<Captura extends object>(cola: Cola<Captura>, recargar: () => unknown): void {
  alEnviarse(cola, ({ entregadas, negadas }) => (entregadas.length || negadas.length) && recargar());
  addEventListener('online', async () => {
    await cola.enviar();
    await cola.alTerminar();
    recargar();
  });
}
