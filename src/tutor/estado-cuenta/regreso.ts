// The card's provider takes the browser away to pay, and brings it back with the payment's key in the address.
import { mostrarNotificacion, type TipoNotificacion } from '../../runtime/avisos/notificacion';
import type { Cargo } from '../../runtime/datos/estado-cuenta';
import { guardarEnLaPestana, leerDeLaPestana } from '../../runtime/en-la-pestana';
import { pedirLlave } from '../comun/datos/pagos';
import { direccionCon, idDelHijo } from '../comun/hijo';
import { avisarDelPago } from './aviso';
import { anotarPago, faltaSaber, pagosEnCamino } from './pagos-en-camino';
import { traerPasarela } from './pasarela';

const PAGO = 'payment_intent_client_secret';

/** Name under which the tab keeps the payment for which it left. */
const SALIENTE = 'tesmor_tutor_pago_saliente';

const NO_AUTORIZADO = 'Tu banco no autorizó el pago. No se te cobró nada. Inténtalo de nuevo o paga con otra tarjeta.';

const avisar = (mensaje: string, tipo: TipoNotificacion, texto = '') =>
  mostrarNotificacion(mensaje, tipo, { texto, dura: 4000 });

export function anotarSalida(secreto: string, cargos: readonly Cargo[]): void {
  anotarPago(secreto, { secreto, cargos: cargos.map(({ id }) => id), estado: 'en el banco' });
  guardarEnLaPestana(SALIENTE, secreto);
}

/** Gives the address for the way back: the same child's statement, whatever other tabs have chosen. */
export const direccionDeRegreso = (): string => direccionCon(idDelHijo());

/** Opens the statement as if the provider had brought the browser back. */
export function regresarCon(secreto: string): void {
  const direccion = new URL(direccionDeRegreso());
  direccion.searchParams.set(PAGO, secreto);
  location.assign(direccion);
}

const pagoCon = (secreto: string) => pagosEnCamino().find((uno) => uno.secreto === secreto);

/** Notes that the guardian has left the bank's page, also by the back button. Gives the payment in the address. */
function anotarRegreso(): string {
  const enDireccion = new URLSearchParams(location.search).get(PAGO) ?? '';
  const secreto = enDireccion || String(leerDeLaPestana(SALIENTE) ?? '');
  if (!secreto) return '';
  guardarEnLaPestana(SALIENTE, '');
  const pago = pagoCon(secreto);
  if (enDireccion || pago) anotarPago(secreto, { secreto, cargos: pago?.cargos ?? [], estado: 'en proceso' });
  return enDireccion;
}

/** Asks the provider how a payment stands. Empty where it knows of no such payment. */
async function preguntarEstado(secreto: string): Promise<string> {
  const pasarela = await traerPasarela(await pedirLlave());
  const { paymentIntent, error } = await pasarela.retrievePaymentIntent(secreto);
  if (!paymentIntent && error?.code !== 'resource_missing') throw new Error(error?.message);
  return paymentIntent?.status ?? '';
}

/** Tells the guardian how a payment ended, and keeps it on the device. */
function terminar(secreto: string, estado: string): void {
  if (estado === 'succeeded') {
    anotarPago(secreto, { secreto: '', cargos: pagoCon(secreto)?.cargos ?? [], estado: 'pagado' });
    avisar('¡Pago exitoso! Su saldo se actualizará en breve', 'success');
  } else {
    anotarPago(secreto);
    avisarDelPago(estado && NO_AUTORIZADO);
  }
}

/** Asks how a payment ended. Gives whether the school may be booking it. */
async function revisar(secreto: string, regresa: boolean): Promise<boolean> {
  try {
    const estado = await preguntarEstado(secreto);
    if (estado !== 'processing') terminar(secreto, estado);
    else if (regresa) avisar('Su pago está en proceso de validación', 'info');
    return regresa || estado === 'succeeded';
  } catch (error) {
    console.error('[STATUS ERROR]', error);
    if (regresa)
      avisar('No se pudo verificar el estado del pago', 'error', 'Se volverá a consultar al abrir esta página.');
    return regresa;
  }
}

async function revisarTodos(): Promise<boolean | undefined> {
  const regresa = anotarRegreso();
  if (regresa) avisar('Validando su pago...', 'info');
  const porSaber = pagosEnCamino().filter((pago) => faltaSaber(pago));
  const secretos = new Set([regresa, ...porSaber.map(({ secreto }) => secreto)].filter(Boolean));
  if (!secretos.size) return undefined;
  const seAbonan = await Promise.all([...secretos].map((secreto) => revisar(secreto, secreto === regresa)));
  const id = idDelHijo();
  if (regresa)
    history.replaceState(history.state, '', location.pathname + (id && `?idAlumnado=${encodeURIComponent(id)}`));
  return seAbonan.includes(true);
}

let revisando: ReturnType<typeof revisarTodos> | undefined;

/**
 * Asks how payments ended of which nobody knows it yet: the one from which the browser comes back, and earlier ones
 * without an answer. Gives whether the school may be booking one; nothing where there was none to ask about.
 */
export function revisarPagos(): ReturnType<typeof revisarTodos> {
  revisando ??= revisarTodos().finally(() => {
    revisando = undefined;
  });
  return revisando;
}
