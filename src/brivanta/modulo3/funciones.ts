import { actualizarBannerTriaje, renderizarCasosTriaje, seleccionarTriaje } from './triaje';

/** What the page offers under plain names. */
const FUNCIONES = { actualizarBannerTriaje, renderizarCasosTriaje, seleccionarTriaje };

export type FuncionesDelModulo3 = typeof FUNCIONES;

export const publicarEjercicios = (): void => void Object.assign(window, FUNCIONES);
