import type { Cola } from './cola';
import { alEnviarse } from './envios';

/**
 * Has a screen load its data anew once captures of its queue have reached the school or were refused. Also when the
 * network is back: then as soon as nothing is on its way any more.
 */
export function alLlegarLoPendiente<Captura extends object>(cola: Cola<Captura>, recargar: () => unknown): void {
  alEnviarse(cola, ({ entregadas, negadas }) => (entregadas.length || negadas.length) && recargar());
  addEventListener('online', async () => {
    await cola.enviar();
    await cola.alTerminar();
    recargar();
  });
}
