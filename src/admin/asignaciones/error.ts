import { abrirDialogo } from '../../runtime/avisos/dialogo';

export const decirError = (texto: string) => abrirDialogo({ icono: 'error', titulo: 'Error', texto });
