// The dialog in which a card pays the charges that were ticked when it was asked for, and no others.
import type { Stripe, StripeElements, StripeError, StripePaymentElement } from '@stripe/stripe-js';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { alEnviar, conEspera, mensajeDe, mostrarFallo } from '../../runtime/controles';
import { type Cargo, pedirEstadoDeCuenta } from '../../runtime/datos/estado-cuenta';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { botonPorId, escribir } from '../../runtime/elementos';
import { formatearMoneda } from '../../runtime/formato/dinero';
import { alVolver } from '../../runtime/inicio/al-volver';
import { SinRespuesta } from '../../runtime/peticiones/contestacion';
import { abrirPago } from '../comun/datos/pagos';
import { conocerHijo, delHijo, idDelHijo } from '../comun/hijo';
import { avisarDelPago } from './aviso';
import { cambiar, estadoActual, loQueCambio, sumarSaldos } from './estado';
import { anotarPago, estaEnProceso, pagosEnCamino } from './pagos-en-camino';
import { traerPasarela } from './pasarela';
import { anotarSalida, direccionDeRegreso, regresarCon } from './regreso';

const ASPECTO = { theme: 'stripe', variables: { colorPrimary: '#519BE9', borderRadius: '12px' } } as const;

interface Pago {
  cargos: readonly Cargo[];
  /** Amount that the card is charged. */
  total: number;
  secreto: string;
  pasarela: Stripe;
  grupo: StripeElements;
  tarjeta: StripePaymentElement;
}

let pago: Pago | undefined;

const avisar = (mensaje: string) => mostrarNotificacion(mensaje, 'error', { dura: 4000 });

/** Asks the provider how the payment stands. Gives nothing where it doesn't answer. */
const preguntarPago = async (pasarela: Stripe, secreto: string) =>
  (await pasarela.retrievePaymentIntent(secreto).catch(() => undefined))?.paymentIntent;

/** Asks what the card will be charged: part of it may have been paid at the window since the page was opened. */
async function preguntarTotal(pasarela: Stripe, secreto: string, cargos: readonly Cargo[]): Promise<number> {
  const intento = await preguntarPago(pasarela, secreto);
  return intento ? intento.amount / 100 : sumarSaldos(cargos);
}

async function preparar(cargos: readonly Cargo[]): Promise<void> {
  const ids = cargos.map(({ id }) => id);
  const [{ llave, secreto }, hijo] = await Promise.all([abrirPago(idDelHijo(), ids), conocerHijo()]);
  const pasarela = await traerPasarela(llave);
  const total = await preguntarTotal(pasarela, secreto, cargos);
  escribir('modal-total-amount', formatearMoneda(total));
  escribir('pago-alumno', hijo?.nombre || `ID ${idDelHijo()}`);
  escribir('pago-cargos', cargos.map(({ concepto }) => concepto).join(', '));
  const grupo = pasarela.elements({ clientSecret: secreto, appearance: ASPECTO });
  const tarjeta = grupo.create('payment', { layout: 'tabs' });
  tarjeta.mount('#card-element');
  pago = { cargos, total, secreto, pasarela, grupo, tarjeta };
}

/** Failure of a payment whose charges have changed since it was opened: at the window, or in another tab. */
class YaNoSeDebe extends Error {}

/** Asks the school right before the card is charged. Gives the reason not to; empty where the card may pay. */
async function porQueNoSeCobra({ cargos, total, secreto }: Pago): Promise<string> {
  const cuenta = await delHijo(pedirEstadoDeCuenta(idDelHijo()));
  const otros = pagosEnCamino().filter((uno) => uno.secreto !== secreto);
  const enProceso = cargos.find((cargo) => estaEnProceso(cargo, otros));
  return enProceso ? `${enProceso.concepto} tiene un pago en proceso.` : loQueCambio(cargos, total, cuenta);
}

/** Charges the card: the browser leaves for the bank, or the bank's reason against it comes. */
async function cobrar({ cargos, secreto, pasarela, grupo }: Pago): Promise<StripeError> {
  anotarSalida(secreto, cargos);
  const { error } = await pasarela.confirmPayment({
    elements: grupo,
    confirmParams: { return_url: direccionDeRegreso() },
  });
  return error ?? new Promise(() => {});
}

/** Pays, or fails with the reason why the card isn't charged. */
async function confirmar(pago: Pago): Promise<void> {
  const { secreto, pasarela } = pago;
  mostrarFallo('card-errors', '');
  const motivo = await porQueNoSeCobra(pago);
  const error = motivo ? undefined : await cobrar(pago);
  // The answer to an earlier attempt may have been lost: then that one has paid.
  const intento = error?.payment_intent ?? (await preguntarPago(pasarela, secreto));
  if (intento && ['succeeded', 'processing'].includes(intento.status)) {
    regresarCon(secreto);
    await new Promise(() => {});
  }
  if (intento) anotarPago(secreto);
  if (!motivo) throw new Error(error?.message);
  if (!intento) throw new SinRespuesta();
  throw new YaNoSeDebe(`${motivo} No se cobró nada a tu tarjeta.`);
}

/** Unlocks or locks the ways out of the dialog: it stays open while the bank decides. */
const dejarCerrar = (si: boolean) => {
  for (const id of ['btn-close-modal', 'btn-cancel-pay']) botonPorId(id).disabled = !si;
};

/** Gives the function that pays charges. `alTerminar` follows at the end: something may have been paid. */
export function prepararPago(alTerminar: () => unknown): (cargos: readonly Cargo[]) => Promise<void> {
  const panel = prepararPanel('payment-modal', () => {
    pago?.tarjeta.unmount();
    pago = undefined;
    mostrarFallo('card-errors', '');
    cambiar({ pagando: undefined });
    botonPorId('btn-pay').focus();
    alTerminar();
  });
  alEnviar('payment-form', () =>
    conEspera(botonPorId('btn-confirm-pay'), 'Procesando...', async () => {
      if (!pago) return;
      dejarCerrar(false);
      try {
        await confirmar(pago);
      } catch (error) {
        const motivo = mensajeDe(error, 'No se pudo realizar el pago. Inténtalo de nuevo.');
        if (error instanceof YaNoSeDebe) {
          panel.cerrar();
          avisarDelPago(motivo);
        } else {
          mostrarFallo('card-errors', motivo);
          avisar(motivo);
        }
      }
      dejarCerrar(true);
    }),
  );
  // The back button brings this page back from the bank's as it was left: still waiting.
  alVolver(() => botonPorId('btn-confirm-pay').disabled && location.reload());
  return async (cargos) => {
    if (estadoActual().pagando || !cargos.length) return;
    cambiar({ pagando: cargos });
    avisarDelPago('');
    try {
      await preparar(cargos);
      panel.abrir();
    } catch (error) {
      console.warn('[Pago] Sin sesión de pago:', error);
      avisar(mensajeDe(error, 'No se pudo iniciar la pasarela de pago'));
      cambiar({ pagando: undefined });
      alTerminar(); // the school may have refused what is paid by now
    }
  };
}
