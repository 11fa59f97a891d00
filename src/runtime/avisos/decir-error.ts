import { abrirDialogo } from './dialogo';

/** Says what went wrong, where the page has no better place for it; with `abrirDialogoEnSuTurno` once nobody writes. */
export const decirError = (texto: string, abrir: typeof abrirDialogo = abrirDialogo) =>
  abrir({ icono: 'error', titulo: 'Error', texto });
