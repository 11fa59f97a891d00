import { esCurp } from '../../runtime/formato/curp';
import { seNego } from './negativa';

/** Where guardians open their account. The page finds the child by itself. */
export const registroDelTutor = (curp: string): string =>
  `/tutor/registro.html?curp=${encodeURIComponent(curp)}&auto=1`;

/** A guardian's first access begins with the child's CURP, which the server refuses as long as there is no account. */
export const pideRegistro = (estado: number, identificador: string): boolean => seNego(estado) && esCurp(identificador);
