import type { Stripe } from '@stripe/stripe-js';
import { aLoSumo } from '../../runtime/a-lo-sumo';

const ESPERA_MS = 30_000;

let pasarela: Promise<Stripe> | undefined;

async function cargar(llave: string): Promise<Stripe> {
  const { loadStripe } = await import('@stripe/stripe-js/pure');
  const cargada = await aLoSumo(ESPERA_MS, loadStripe(llave, { locale: 'es-419' }));
  if (!cargada) throw new Error('The card provider does not answer');
  return cargada;
}

/** Loads the card provider's part of the page, once, when somebody pays. */
export function traerPasarela(llave: string): Promise<Stripe> {
  pasarela ??= cargar(llave).catch((error) => {
    pasarela = undefined;
    throw new Error('La pasarela de pago no responde. Revisa tu conexión e inténtalo de nuevo.', { cause: error });
  });
  return pasarela;
}
