import type { Perfil } from '../comun/datos/perfil';

/** The student's credential. Code, NFC and Bluetooth work only while it is open. */
export const credencial: { datos?: Perfil; abierta: boolean } = { abierta: false };
