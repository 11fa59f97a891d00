import { preguntar } from '../../runtime/datos/asistente';
import { porId } from '../../runtime/elementos';
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { yaSePregunta } from '../comun/espera';
import { cambiar, conversacion, decir, responder } from './charla';
import { delAsistente, preguntando, ultimosDichos } from './conversacion';
import { hayRecorrido, OFERTA, pideRecorrido } from './recorrido';

const SIN_SERVIDOR = 'Lo siento, no me pude conectar al servidor de inteligencia. Por favor intenta mas tarde.';
const SIN_RESPUESTA = 'Tuve un problema procesando tu mensaje. Intenta de nuevo.';

const loQueFallo = (error: unknown) =>
  error instanceof PeticionRechazada ? error.message || SIN_RESPUESTA : SIN_SERVIDOR;

/** Puts a question back into the box when it has failed, unless something else has been typed since. */
function devolverPregunta(texto: string): void {
  const caja = porId('tesmor-chat-input', HTMLTextAreaElement);
  if (caja.value.trim()) return;
  caja.value = texto;
  caja.dispatchEvent(new Event('input'));
}

export async function consultarAsistente(texto: string): Promise<void> {
  if (yaSePregunta(conversacion(), texto)) return;
  if (hayRecorrido() && pideRecorrido(texto)) return decir({ de: 'user', texto }, { ...OFERTA });
  const { marca, conversacion: conPregunta } = preguntando(conversacion(), texto);
  cambiar(conPregunta);
  try {
    const { texto: contestado, ofreceRecorrido, ...resto } = await preguntar(texto, ultimosDichos(conPregunta));
    const recorrido = ofreceRecorrido ? '▶ Iniciar Recorrido en Pantalla' : undefined;
    responder(marca, delAsistente(contestado, { ...resto, recorrido }));
  } catch (error) {
    console.error('[Tesmor Chat] Sin respuesta:', error);
    responder(marca, delAsistente(loQueFallo(error)));
    devolverPregunta(texto);
  }
}
