import { actualizarBannerTriaje, renderizarCasosTriaje, seleccionarTriaje } from './triaje';

/** Functions of the exercises that callers outside of this repository find on the page. */
const FUNCIONES = { actualizarBannerTriaje, renderizarCasosTriaje, seleccionarTriaje };

export type FuncionesDelModulo3 = typeof FUNCIONES;

export const publicarEjercicios = (): void => void Object.assign(window, FUNCIONES);
