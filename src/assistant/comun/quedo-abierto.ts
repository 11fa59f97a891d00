import { leerCopia } from '../../runtime/copias';
import { CHARLA } from '../../shell/asistente/al-lado';

/** Whether the drawer was left open, however old the conversation is: then it opens with the greeting. */
export const quedoAbierto = (): boolean => leerCopia<{ abierto?: unknown }>(CHARLA)?.datos.abierto === true;
