// Remembers that somebody has asked for a code. Phones with little memory drop the page while its owner reads the code
// in the mail app; the browser's history of this visit outlives that, and no other page finds it.

/** Purpose of the code. */
type Tramite = 'activacion' | 'contrasena' | 'pin' | 'transferencia';

const SIRVE_MS = 10 * 60_000;

const deEstaVisita = (): Partial<Record<Tramite, { pedido: unknown; vence: number }>> => history.state ?? {};

/** Keeps what a code's dialog needs to open again. Without a `pedido` the last one is forgotten. */
export function recordarPedido(tramite: Tramite, pedido?: object): void {
  const recordado = pedido && { pedido, vence: Date.now() + SIRVE_MS };
  history.replaceState({ ...deEstaVisita(), [tramite]: recordado }, '');
}

export function pedidoRecordado<Pedido>(tramite: Tramite): Pedido | undefined {
  const recordado = deEstaVisita()[tramite];
  return recordado && recordado.vence > Date.now() ? (recordado.pedido as Pedido) : undefined;
}
