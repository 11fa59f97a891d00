// Keeps the end of the conversation for the next pages of this tab.
import { guardarEnLaPestana, leerDeLaPestana } from '../../runtime/en-la-pestana';
import { esLista, listaDe, texto } from '../../runtime/registro';
import type { Dicho } from '../comun/datos/copiloto';

const HISTORIAL = 'tesmor_copiloto_chat_history';
const CABEN = 10;

export const guardarHistorial = (historial: Dicho[]): void => guardarEnLaPestana(HISTORIAL, historial.slice(-CABEN));

export function cargarHistorialGuardado(): Dicho[] {
  const guardado = leerDeLaPestana(HISTORIAL);
  return listaDe(esLista(guardado) ? guardado : [], (dicho) => ({
    role: dicho.role === 'user' ? 'user' : 'assistant',
    content: texto(dicho, 'content'),
  }));
}
