import { type Gestion, preguntarYHacer } from '../../runtime/avisos/gestion';
import { SinRespuesta } from '../../runtime/peticiones/contestacion';
import { type AvisoCircular, despacharAviso } from './datos/avisos-circulares';

interface Emision extends Omit<Gestion<void>, 'hacer'> {
  /** Reads the notice when the question is answered. An error keeps the question open. */
  aviso: () => AvisoCircular;
}

const SIN_ENVIAR = 'No se pudo despachar la alerta.';

async function despachar(aviso: AvisoCircular): Promise<void> {
  const { aceptada, mensaje } = await despacharAviso(aviso).catch((error) => {
    throw error instanceof SinRespuesta ? new Error(SIN_ENVIAR, { cause: error }) : error;
  });
  if (!aceptada) throw new Error(`${SIN_ENVIAR} ${mensaje}`.trim());
}

/** Asks, sends a notice and says that it has gone. Tells whether it was sent. */
export const emitirAviso = ({ aviso, ...emision }: Emision) =>
  preguntarYHacer({ ...emision, hacer: () => despachar(aviso()) });
