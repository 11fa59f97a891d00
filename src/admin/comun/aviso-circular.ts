import { type Emision, type Envio, preguntarYEnviar } from '../../runtime/una-vez/enviar';
import { type AvisoCircular, despacharAviso, type Entrega } from './datos/avisos-circulares';

/** Makes a notice ready to go out once. To the same people in the same words it is the same, however urgent. */
export const envioDe = (aviso: AvisoCircular, siSeNiega?: string): Envio<Entrega> => ({
  que: [aviso.rolDestino, 'idDestino' in aviso && aviso.idDestino, aviso.titulo, aviso.mensaje],
  enviar: () => despacharAviso(aviso, siSeNiega),
});

interface EmisionDeAviso extends Omit<Emision<Entrega>, 'leer'> {
  /** Reads the notice when the question is answered. An error keeps the question open. */
  aviso: () => AvisoCircular;
}

/** Asks, sends a notice and says that it has gone. Tells whether it was sent. */
export const emitirAviso = ({ aviso, ...emision }: EmisionDeAviso) =>
  preguntarYEnviar({ ...emision, leer: () => envioDe(aviso(), 'No se pudo despachar la alerta.') });
