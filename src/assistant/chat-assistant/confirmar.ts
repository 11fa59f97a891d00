import { confirmar } from '../../runtime/datos/asistente';
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { cambiar, conversacion, responder } from './charla';
import { decidiendo, delAsistente } from './conversacion';

const CANCELADA = '❌ Acción cancelada por el usuario.';
const REVISALO = 'Revísalo antes de pedirlo otra vez.';
const SIN_SABER = `⚠️ Saliste de la página antes de saber si se hizo. ${REVISALO}`;

/** Says what failed. Without an answer nobody knows whether it was done: the question does not come back. */
function loQueFallo(error: unknown, seHace: boolean): string {
  if (error instanceof PeticionRechazada)
    return `⚠️ Hubo un problema: ${error.message || 'No se pudo procesar la acción.'}`;
  return `⚠️ Error de red al procesar la confirmación.${seHace ? ` Puede que ya esté hecho. ${REVISALO}` : ''}`;
}

/** Has the assistant do what it has prepared, or drop it. */
export async function confirmChatAction(accion: string, seHace: boolean): Promise<void> {
  const { marca, conversacion: decidida } = decidiendo(conversacion(), accion, seHace ? SIN_SABER : CANCELADA);
  cambiar(decidida);
  try {
    const { texto, archivo } = await confirmar(accion, seHace);
    responder(marca, seHace ? delAsistente(texto || '✅ Acción completada.', { archivo }) : delAsistente(CANCELADA));
  } catch (error) {
    console.error('[Tesmor Chat] Sin confirmación:', error);
    responder(marca, delAsistente(loQueFallo(error, seHace)));
  }
}
