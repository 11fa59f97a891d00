import type { Perfil } from '../comun/datos/perfil';

/** What the page knows. The code, the card and the beacon exist only while it is open. */
export const credencial: { datos?: Perfil; abierta: boolean } = { abierta: false };
