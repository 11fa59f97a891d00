// Phones with little memory drop the page while its owner reads the code in the mail app. What the browser's history
// keeps of this visit outlives that, and no other page finds it.
import type { CuentaOlvidada } from '../datos/recuperacion';

/** A code is on its way. */
export interface CodigoPedido {
  cuenta: CuentaOlvidada;
  /** Where it went, as the person has read it. */
  mensaje: string;
}

interface Visita {
  codigoPedido?: CodigoPedido & { vence: number };
}

const SIRVE_MS = 10 * 60_000;

/** Without a code, the last one is forgotten. */
export function recordarPedido(pedido?: CodigoPedido): void {
  const visita: Visita = pedido ? { codigoPedido: { ...pedido, vence: Date.now() + SIRVE_MS } } : {};
  history.replaceState(visita, '');
}

export function pedidoRecordado(): CodigoPedido | undefined {
  const { codigoPedido }: Visita = history.state ?? {};
  return codigoPedido && codigoPedido.vence > Date.now() ? codigoPedido : undefined;
}
