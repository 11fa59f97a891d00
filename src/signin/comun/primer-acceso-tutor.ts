import { esCurp } from '../../runtime/formato/curp';
import { seNego } from '../../runtime/pendientes/negativa';

/** Gives the address where a guardian opens their account. That page finds the child by the CURP. */
export const registroDelTutor = (curp: string): string =>
  `/tutor/registro.html?curp=${encodeURIComponent(curp)}&auto=1`;

/** Tells whether a refused guardian has no account yet: their first access begins with the child's CURP. */
export const pideRegistro = (estado: number, identificador: string): boolean => seNego(estado) && esCurp(identificador);
