// Each student checks in with one phone, and the school says with which. Without a network its last word counts.
import { guardarPropio, leerPropio, loTieneAlguien } from './datos-propios';

export const anotarTelefono = (autorizado: boolean): boolean => guardarPropio('telefono', autorizado ? 'si' : 'no');

/** A phone that has only ever checked in others opens nothing for who has just signed in on it. */
export function sirveSinRed(): boolean {
  const respuesta = leerPropio('telefono');
  return respuesta ? respuesta === 'si' : !loTieneAlguien('telefono');
}
