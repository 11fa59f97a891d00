import { abrirDialogo } from './dialogo';

/** Says what went wrong, where the page has no better place for it. */
export const decirError = (texto: string) => abrirDialogo({ icono: 'error', titulo: 'Error', texto });
