// Remembers that somebody has asked for a code. Phones with little memory drop the page, or the whole browser, while
// its owner reads the code in the mail app.
import { guardarCopia } from './copias';
import { guardarEnLaPestana, leerDeLaPestana } from './en-la-pestana';
import { enTelefono } from './plataforma/telefono';
import { registroDe } from './registro';

type Tramite = 'activacion' | 'contrasena' | 'pin' | 'transferencia';

/** Codes of people who have yet to sign in: on a shared phone another page would show them to the next person. */
const SIN_ENTRAR: readonly Tramite[] = ['activacion', 'contrasena'];

/** Says in a tab that its pages know by their history what was asked for. */
const SE_SABE_AQUI = {};

const SIRVE_MS = 10 * 60_000;

const claveDe = (tramite: Tramite) => `tesmor_codigo_${tramite}`;

/**
 * Keeps what a code's dialog needs to open again. Without a `pedido` the last one is forgotten. The browser's history
 * of this visit outlives the browser; the tab keeps it for the person's other visits. The phone app loses both when it
 * is closed, and reads its own copy when it starts anew: `paraCualquiera`, since who opens it may be somebody else.
 */
export function recordarPedido(tramite: Tramite, pedido?: object, paraCualquiera = pedido): void {
  const vence = Date.now() + SIRVE_MS;
  const recordado = { pedido, vence };
  history.replaceState({ ...history.state, [tramite]: recordado }, '');
  guardarEnLaPestana(claveDe(tramite), SIN_ENTRAR.includes(tramite) ? SE_SABE_AQUI : recordado);
  if (enTelefono()) guardarCopia(claveDe(tramite), { pedido: paraCualquiera, vence });
}

export function pedidoRecordado<Pedido>(tramite: Tramite): Pedido | undefined {
  const recordados = [leerDeLaPestana(claveDe(tramite)), history.state?.[tramite]].map(registroDe);
  const { pedido, vence } = recordados.find((recordado) => recordado.vence) ?? {};
  return Number(vence) > Date.now() ? (pedido as Pedido) : undefined;
}
