// The card's provider takes the browser away to pay, and brings it back with the payment's name in the address.
import { mostrarNotificacion, type TipoNotificacion } from '../../runtime/avisos/notificacion';
import type { Cargo } from '../../runtime/datos/estado-cuenta';
import { pedirLlave } from '../comun/datos/pagos';
import { direccionCon, idDelHijo } from '../comun/hijo';
import { cambiar, type Pagado } from './estado';
import { traerPasarela } from './pasarela';

const PAGO = 'payment_intent_client_secret';
const DURA = { dura: 4000 };

/** What this tab has paid, and what it was paying when the browser left. */
const PAGADOS = 'tesmor_tutor_cargos_pagados';
const SALIENTES = 'tesmor_tutor_cargos_por_confirmar';

const leer = (clave: string): Pagado[] => JSON.parse(sessionStorage.getItem(clave) ?? '[]');

const guardar = (clave: string, cargos: readonly Pagado[]) => sessionStorage.setItem(clave, JSON.stringify(cargos));

export const anotarSalida = (cargos: readonly Cargo[]): void =>
  guardar(
    SALIENTES,
    cargos.map(({ id }) => ({ id, cuando: Date.now() })),
  );

/** Where the provider brings the browser back to: the same child's statement, whatever other tabs have chosen. */
export const direccionDeRegreso = (): string => direccionCon(idDelHijo());

/** As if the provider had brought it back. */
export function regresarCon(secreto: string): void {
  const direccion = new URL(direccionDeRegreso());
  direccion.searchParams.set(PAGO, secreto);
  location.assign(direccion);
}

function recordar(pagados: readonly Pagado[]) {
  guardar(PAGADOS, pagados);
  cambiar({ pagados });
}

const ESTADOS: Record<string, [mensaje: string, tipo: TipoNotificacion]> = {
  succeeded: ['¡Pago exitoso! Su saldo se actualizará en breve', 'success'],
  processing: ['Su pago está en proceso de validación', 'info'],
};

async function preguntarEstado(secreto: string): Promise<string> {
  const pasarela = await traerPasarela(await pedirLlave());
  const { paymentIntent, error } = await pasarela.retrievePaymentIntent(secreto);
  if (!paymentIntent) throw new Error(error?.message);
  return paymentIntent.status;
}

/**
 * Tells how the payment stands from which the browser comes. Until that is known, and until the school has booked it, its
 * charges can't be paid again. Gives whether there was one.
 */
export async function revisarRegreso(): Promise<boolean> {
  const antes = leer(PAGADOS);
  const secreto = new URLSearchParams(location.search).get(PAGO);
  recordar(secreto ? [...antes, ...leer(SALIENTES)] : antes);
  if (!secreto) return false;
  mostrarNotificacion('Validando su pago...', 'info', DURA);
  try {
    const estado = await preguntarEstado(secreto);
    const [mensaje, tipo] = ESTADOS[estado] ?? [`Estado del pago: ${estado}`, 'error'];
    mostrarNotificacion(mensaje, tipo, DURA);
    if (!(estado in ESTADOS)) recordar(antes);
  } catch (error) {
    console.error('[STATUS ERROR]', error);
    mostrarNotificacion('No se pudo verificar el estado del pago', 'error', DURA);
  }
  const id = idDelHijo();
  history.replaceState(null, '', location.pathname + (id && `?idAlumnado=${encodeURIComponent(id)}`));
  return true;
}
