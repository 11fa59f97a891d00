// Stands in for the card provider's own script on the pages that take cards.
import type { StripeConstructor } from '@stripe/stripe-js';
import { html, render } from 'lit-html';

interface Grupo {
  clientSecret: string;
}

const SIN_RED = 'No hay conexión con el banco. Inténtalo de nuevo.';

/**
 * The first three values go to the local server as the card. `no-autorizada` never does:
 * `confirmPayment` deals with it in the browser.
 */
const elemento = html`
  <label class="tesmor-field"><span>Tarjeta de prueba</span>
    <select name="tarjeta" class="tesmor-input">
      <option value="buena">Paga</option>
      <option value="rechazada">Es rechazada</option>
      <option value="en-proceso">Queda en proceso</option>
      <option value="no-autorizada">El banco no la autoriza</option>
    </select>
  </label>`;

/**
 * Without a card this is a GET that reads the payment; with one, a POST that tries to pay it.
 */
async function preguntar(secreto: string, tarjeta?: string) {
  const envio = { method: 'POST', headers: { 'Content-Type': 'application/json' }, body: JSON.stringify({ tarjeta }) };
  const respuesta = await fetch(`/__local/tarjeta/${encodeURIComponent(secreto)}`, tarjeta ? envio : {});
  return respuesta.json();
}

/**
 * Reshapes the local answer into the provider's: what remains beside the message and flags becomes
 * the payment intent, and `NO_ENCONTRADO` becomes the code `resource_missing`.
 */
const preguntarPago = async (secreto: string) => {
  const { success, message, error, ...paymentIntent } = await preguntar(secreto);
  return success
    ? { paymentIntent }
    : { error: { message, ...(error === 'NO_ENCONTRADO' && { code: 'resource_missing' }) } };
};

const pasarela = {
  // Keeps the group's `clientSecret` on the returned object, where `confirmPayment` reads it.
  elements: (grupo: Grupo) => ({
    ...grupo,
    create() {
      const puesto = document.createElement('div');
      render(elemento, puesto);
      return {
        mount: (lugar: string) => document.querySelector(lugar)?.append(puesto),
        unmount: () => puesto.remove(),
      };
    },
  }),
  retrievePaymentIntent: preguntarPago,
  async confirmPayment({ elements, confirmParams }: { elements: Grupo; confirmParams: { return_url: string } }) {
    const tarjeta = document.querySelector<HTMLSelectElement>('[name="tarjeta"]')?.value;
    const secreto = elements.clientSecret;
    try {
      // A card the bank doesn't authorize goes back to the return address with nothing paid, so
      // the page there finds the payment as it was.
      const { success, message } = tarjeta === 'no-autorizada' ? { success: true } : await preguntar(secreto, tarjeta);
      if (!success) {
        // A refusal carries just a message, so the payment is read again to go with the error.
        const { paymentIntent } = await preguntarPago(secreto);
        return { error: { message, payment_intent: paymentIntent } };
      }
    } catch {
      return { error: { message: SIN_RED } };
    }
    const regreso = new URL(confirmParams.return_url);
    regreso.searchParams.set('payment_intent_client_secret', secreto);
    location.assign(regreso);
    // Never settles: the browser is leaving, and the caller mustn't carry on as if it had a
    // result.
    return new Promise(() => {});
  },
};

window.Stripe = (() => pasarela) as unknown as StripeConstructor;
