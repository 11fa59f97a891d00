import { evaluarClasificacion } from './clasificacion';
import {
  avanzarNodoSimulador,
  cambiarCasoSimulador,
  cargarNodoSimulador,
  seleccionarOpcionSimulador,
} from './simulador';

/** What the page offers under plain names. */
const FUNCIONES = {
  avanzarNodoSimulador,
  cambiarCasoSimulador,
  cargarNodoSimulador,
  evaluarClasificacion,
  seleccionarOpcionSimulador,
};

export type FuncionesDelModulo1 = typeof FUNCIONES;

export const publicarEjercicios = (): void => void Object.assign(window, FUNCIONES);
