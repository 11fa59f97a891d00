// Payments by card: the school opens a session with the card's provider, whose element on the page does the rest.
import { pedir } from '../../../runtime/peticiones/pedir';
import { texto } from '../../../runtime/registro';

const SIN_PASARELA = 'No se pudo iniciar la pasarela de pago';

/** Opens a payment for exactly these charges of this child. Nothing is paid yet. */
export const abrirPago = (idAlumno: string, cargos: readonly string[]) =>
  pedir('/api/cobranza/pagar-online', {
    cuerpo: { id_alumnado: idAlumno, cargos },
    leer(respuesta) {
      const pago = { llave: texto(respuesta, 'publishableKey'), secreto: texto(respuesta, 'clientSecret') };
      if (!pago.llave || !pago.secreto) throw new Error(SIN_PASARELA);
      return pago;
    },
    siSeNiega: SIN_PASARELA,
  });

/** Asks for the key with which the page speaks to the provider. */
export const pedirLlave = () =>
  pedir('/api/cobranza/stripe-config', { leer: (respuesta) => texto(respuesta, 'publishableKey') });
