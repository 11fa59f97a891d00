import { leerCopia } from '../../runtime/copias';
import { CHARLA } from '../../shell/asistente/al-lado';

/** However old the conversation is: then the drawer opens with the greeting. */
export const quedoAbierto = (): boolean => leerCopia<{ abierto?: unknown }>(CHARLA)?.datos.abierto === true;
