import { leerCopia } from '../../runtime/copias';

/** Under which the device keeps the conversation. */
export const CLAVE = 'tesmor_chat_html';

/** However old the conversation is: then the drawer opens with the greeting. */
export const quedoAbierto = (): boolean => leerCopia<{ abierto?: unknown }>(CLAVE)?.datos.abierto === true;
