// Remembers that somebody has asked for a code. Phones with little memory drop the page, or the whole browser, while its
// owner reads the code in the mail app.
import { guardarEnLaPestana, leerDeLaPestana } from './en-la-pestana';
import { registroDe } from './registro';

/** Purpose of the code. */
type Tramite = 'activacion' | 'contrasena' | 'pin' | 'transferencia';

/** Codes of people who have yet to sign in: on a shared phone another page would show them to the next person. */
const SIN_ENTRAR: readonly Tramite[] = ['activacion', 'contrasena'];

const SIRVE_MS = 10 * 60_000;

const claveDe = (tramite: Tramite) => `tesmor_codigo_${tramite}`;

/**
 * Keeps what a code's dialog needs to open again. Without a `pedido` the last one is forgotten. The browser's history of
 * this visit outlives the browser; the tab keeps it for the person's other visits.
 */
export function recordarPedido(tramite: Tramite, pedido?: object): void {
  const recordado = { pedido, vence: Date.now() + SIRVE_MS };
  history.replaceState({ ...history.state, [tramite]: recordado }, '');
  if (!SIN_ENTRAR.includes(tramite)) guardarEnLaPestana(claveDe(tramite), recordado);
}

export function pedidoRecordado<Pedido>(tramite: Tramite): Pedido | undefined {
  const { pedido, vence } = registroDe(leerDeLaPestana(claveDe(tramite)) ?? history.state?.[tramite]);
  return Number(vence) > Date.now() ? (pedido as Pedido) : undefined;
}
