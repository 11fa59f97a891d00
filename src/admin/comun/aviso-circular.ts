import { abrirDialogo, type OpcionesDialogo } from '../../runtime/avisos/dialogo';
import { SinRespuesta } from '../../runtime/peticiones/contestacion';
import { type AvisoCircular, despacharAviso } from './datos/avisos-circulares';

interface Emision {
  /** What is asked before the notice goes out, with the fields that it needs. */
  pregunta: Omit<OpcionesDialogo, 'alConfirmar'>;
  /** Reads the notice when the question is answered. An error keeps the question open. */
  aviso: () => AvisoCircular;
  /** Said for a moment, once the server has it. */
  hecho: { titulo: string; texto: string; cierraEn: number };
}

const SIN_ENVIAR = 'No se pudo despachar la alerta.';

/** Asks, sends a notice and says how that went. Tells whether it was sent; nothing where nobody wanted it. */
export async function emitirAviso({ pregunta, aviso, hecho }: Emision): Promise<boolean | undefined> {
  const { confirmado, valor: contestacion } = await abrirDialogo({
    cancelar: 'Cancelar',
    ...pregunta,
    async alConfirmar() {
      return despacharAviso(aviso()).catch((error) => {
        if (!(error instanceof SinRespuesta)) throw error;
        console.warn('[Avisos] Sin respuesta:', error);
      });
    },
  });
  if (!confirmado) return undefined;
  const aceptada = contestacion?.aceptada === true;
  if (aceptada) await abrirDialogo({ icono: 'success', confirmar: false, ...hecho });
  else
    await abrirDialogo({
      icono: 'error',
      titulo: 'Error',
      texto: [SIN_ENVIAR, contestacion?.mensaje].filter(Boolean).join(' '),
    });
  return aceptada;
}
