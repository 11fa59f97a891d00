import { actualizarMedidorEmpatia, cargarEscenarioRoleplay, responderRoleplay } from './roleplay';

/** Functions of the exercises that callers outside of this repository find on the page. */
const FUNCIONES = { actualizarMedidorEmpatia, cargarEscenarioRoleplay, responderRoleplay };

export type FuncionesDelModulo4 = typeof FUNCIONES;

export const publicarEjercicios = (): void => void Object.assign(window, FUNCIONES);
