// What was said last, for the next pages of this tab: until it is closed, or somebody else signs in.
import { puedeGuardarse, quienEsta } from '../../runtime/copias';
import { esLista, texto } from '../../runtime/registro';
import { sesionAsistida } from '../../runtime/sesion/asistencia';
import type { Dicho } from '../comun/datos/copiloto';

const HISTORIAL = 'tesmor_copiloto_chat_history';
const DE_QUIEN = 'tesmor_copiloto_chat_persona';
const CABEN = 10;

export function guardarHistorial(historial: Dicho[]): void {
  if (!puedeGuardarse()) return;
  try {
    sessionStorage.setItem(HISTORIAL, JSON.stringify(historial.slice(-CABEN)));
    sessionStorage.setItem(DE_QUIEN, quienEsta());
  } catch (error) {
    console.warn('[CopilotoProfesor] La conversación no se guardó:', error);
  }
}

export function cargarHistorialGuardado(): Dicho[] {
  try {
    if (sesionAsistida() || sessionStorage.getItem(DE_QUIEN) !== quienEsta()) return [];
    const guardado: unknown = JSON.parse(sessionStorage.getItem(HISTORIAL) ?? '[]');
    if (!esLista(guardado)) return [];
    return guardado.map((dicho) => ({
      role: dicho.role === 'user' ? 'user' : 'assistant',
      content: texto(dicho, 'content'),
    }));
  } catch (error) {
    console.warn('[CopilotoProfesor] La conversación guardada no se pudo leer:', error);
    return [];
  }
}
