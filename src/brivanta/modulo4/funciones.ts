import { actualizarMedidorEmpatia, cargarEscenarioRoleplay, responderRoleplay } from './roleplay';

/** What the page offers under plain names. */
const FUNCIONES = { actualizarMedidorEmpatia, cargarEscenarioRoleplay, responderRoleplay };

export type FuncionesDelModulo4 = typeof FUNCIONES;

export const publicarEjercicios = (): void => void Object.assign(window, FUNCIONES);
