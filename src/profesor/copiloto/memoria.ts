// What was said last, for the next pages of this tab: until it is closed, or somebody else signs in.
import { esLista, texto } from '../../runtime/registro';
import { sesionAsistida } from '../../runtime/sesion/asistencia';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import type { Dicho } from '../comun/datos/copiloto';

const HISTORIAL = 'tesmor_copiloto_chat_history';
const DE_QUIEN = 'tesmor_copiloto_chat_persona';
const CABEN = 10;

const quienEsta = () => leerLocal(CLAVE.cambioDePersona);
const alAbrirLaPagina = quienEsta();

export function guardarHistorial(historial: Dicho[]): void {
  if (quienEsta() !== alAbrirLaPagina || sesionAsistida()) return;
  try {
    sessionStorage.setItem(HISTORIAL, JSON.stringify(historial.slice(-CABEN)));
    sessionStorage.setItem(DE_QUIEN, alAbrirLaPagina);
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
