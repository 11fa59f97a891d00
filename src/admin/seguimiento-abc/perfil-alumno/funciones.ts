import { prepararPanel } from '../../../runtime/dialogos/panel';
import { abrirCierre, abrirSeguimiento } from './acciones';

const FUNCIONES = {
  cerrarModal: (id = ''): void => prepararPanel(id).cerrar(),
  abrirSeguimiento,
  abrirCierre,
};

/** Functions that this page offers to others under plain names. */
export type FuncionesDelPerfilDeRiesgo = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
