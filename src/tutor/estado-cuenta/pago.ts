// The dialog in which a card pays the charges that were ticked when it was asked for, and no others.
import type { Stripe, StripeElements, StripePaymentElement } from '@stripe/stripe-js';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { alEnviar, conEspera, mensajeDe, mostrarFallo } from '../../runtime/controles';
import type { Cargo } from '../../runtime/datos/estado-cuenta';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { boton, escribir } from '../../runtime/elementos';
import { formatearMoneda } from '../../runtime/formato/dinero';
import { alVolver } from '../../runtime/inicio/al-volver';
import { abrirPago } from '../comun/datos/pagos';
import { conocerHijo, idDelHijo } from '../comun/hijo';
import { cambiar, estadoActual, totalDe } from './estado';
import { traerPasarela } from './pasarela';
import { anotarSalida, direccionDeRegreso, regresarCon } from './regreso';

const ASPECTO = { theme: 'stripe', variables: { colorPrimary: '#519BE9', borderRadius: '12px' } } as const;

interface Pago {
  cargos: readonly Cargo[];
  secreto: string;
  pasarela: Stripe;
  grupo: StripeElements;
  tarjeta: StripePaymentElement;
}

let pago: Pago | undefined;

const avisar = (mensaje: string) => mostrarNotificacion(mensaje, 'error', { dura: 4000 });

/** What the card will be charged: part of it may have been paid at the window since the page was opened. */
async function preguntarTotal(pasarela: Stripe, secreto: string, cargos: readonly Cargo[]): Promise<number> {
  const { paymentIntent } = await pasarela.retrievePaymentIntent(secreto);
  return paymentIntent ? paymentIntent.amount / 100 : totalDe(cargos);
}

async function preparar(cargos: readonly Cargo[]): Promise<void> {
  const ids = cargos.map(({ id }) => id);
  const [{ llave, secreto }, hijo] = await Promise.all([abrirPago(idDelHijo(), ids), conocerHijo()]);
  const pasarela = await traerPasarela(llave);
  escribir('modal-total-amount', formatearMoneda(await preguntarTotal(pasarela, secreto, cargos)));
  escribir('pago-alumno', hijo?.nombre || `ID ${idDelHijo()}`);
  escribir('pago-cargos', cargos.map(({ concepto }) => concepto).join(', '));
  const grupo = pasarela.elements({ clientSecret: secreto, appearance: ASPECTO });
  const tarjeta = grupo.create('payment', { layout: 'tabs' });
  tarjeta.mount('#card-element');
  pago = { cargos, secreto, pasarela, grupo, tarjeta };
}

/** The browser leaves for the bank, or the bank's reason shows. */
async function confirmar({ cargos, secreto, pasarela, grupo }: Pago): Promise<void> {
  mostrarFallo('card-errors', '');
  anotarSalida(cargos);
  const { error } = await pasarela.confirmPayment({
    elements: grupo,
    confirmParams: { return_url: direccionDeRegreso() },
  });
  // The answer to an earlier attempt was lost: that one has paid.
  const yaPago = ['succeeded', 'processing'].includes(error?.payment_intent?.status ?? '');
  if (yaPago) regresarCon(secreto);
  if (!error || yaPago) await new Promise(() => {});
  throw new Error(error?.message);
}

/** Nobody closes the dialog while the bank decides. */
const cerrable = (si: boolean) => {
  for (const id of ['btn-close-modal', 'btn-cancel-pay']) boton(id).disabled = !si;
};

/** `alTerminar` follows when the dialog has closed: something may have been paid. */
export function prepararPago(alTerminar: () => unknown): (cargos: readonly Cargo[]) => Promise<void> {
  const panel = prepararPanel('payment-modal', () => {
    pago?.tarjeta.unmount();
    pago = undefined;
    mostrarFallo('card-errors', '');
    cambiar({ pagando: undefined });
    boton('btn-pay').focus();
    alTerminar();
  });
  alEnviar('payment-form', () =>
    conEspera(boton('btn-confirm-pay'), 'Procesando...', async () => {
      if (!pago) return;
      cerrable(false);
      try {
        await confirmar(pago);
      } catch (error) {
        const motivo = mensajeDe(error, 'No se pudo realizar el pago. Inténtalo de nuevo.');
        mostrarFallo('card-errors', motivo);
        avisar(motivo);
      }
      cerrable(true);
    }),
  );
  // Who goes back from the bank's page gets this one as it was left: still waiting.
  alVolver(() => boton('btn-confirm-pay').disabled && location.reload());
  return async (cargos) => {
    if (estadoActual().pagando || !cargos.length) return;
    cambiar({ pagando: cargos });
    try {
      await preparar(cargos);
      panel.abrir();
    } catch (error) {
      console.warn('[Pago] Sin sesión de pago:', error);
      avisar(mensajeDe(error, 'No se pudo iniciar la pasarela de pago'));
      cambiar({ pagando: undefined });
    }
  };
}
