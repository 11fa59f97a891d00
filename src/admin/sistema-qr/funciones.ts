import { seleccionarUsuario } from './alta';
import { desvincularDispositivo } from './dispositivos';
import { eliminarGenerador, toggleGenerador } from './generadores';
import { cambiarPaginaHistorial } from './historial';

const FUNCIONES = {
  cambiarPaginaHistorial,
  desvincularDispositivo,
  eliminarGenerador,
  seleccionarUsuario,
  toggleGenerador,
};

/** Functions that this page offers to others under plain names. */
export type FuncionesDelSistemaQr = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
