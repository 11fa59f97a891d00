import { evaluarClasificacion } from './clasificacion';
import {
  avanzarNodoSimulador,
  cambiarCasoSimulador,
  cargarNodoSimulador,
  seleccionarOpcionSimulador,
} from './simulador';

/** Functions of the exercises that callers outside of this repository find on the page. */
const FUNCIONES = {
  avanzarNodoSimulador,
  cambiarCasoSimulador,
  cargarNodoSimulador,
  evaluarClasificacion,
  seleccionarOpcionSimulador,
};

export type FuncionesDelModulo1 = typeof FUNCIONES;

export const publicarEjercicios = (): void => void Object.assign(window, FUNCIONES);
