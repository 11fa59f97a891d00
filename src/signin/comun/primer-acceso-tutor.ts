import { mostrar } from '../../runtime/elementos';
import { esCurp } from '../../runtime/formato/curp';
import { seNego } from '../../runtime/pendientes/negativa';

/** Gives the address where a guardian opens their account. That page finds the child by the CURP. */
export const registroDelTutor = (curp: string): string =>
  `/tutor/registro.html?curp=${encodeURIComponent(curp)}&auto=1`;

/** Tells whether a refused guardian has no account yet: their first access begins with the child's CURP. */
export const pideRegistro = (estado: number, identificador: string): boolean => seNego(estado) && esCurp(identificador);

/**
 * Hides how a first access begins from whoever has given the child's CURP: the answer says what is next. With the CURP as
 * the name, too, the second parent would be in the first one's account.
 */
export function ocultarPrimerAcceso(idDelAviso: string, contrasena: string): void {
  if (esCurp(contrasena)) mostrar(false, idDelAviso);
}
