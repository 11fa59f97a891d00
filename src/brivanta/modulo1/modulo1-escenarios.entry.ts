/*
 * Starts module 1 in the browser: it puts the exercise functions on window, then hands
 * iniciarModulo the question bank and a callback that connects both exercises to the page.
 */
import { escucharCaso } from '../comun/clasificar';
import { iniciarModulo } from '../comun/iniciar-modulo';
import { BANCO_REACTIVOS_MODULO1 } from './banco';
import { evaluarClasificacion } from './clasificacion';
import { publicarEjercicios } from './funciones';
import { prepararSimulador } from './simulador';

publicarEjercicios();

void iniciarModulo({
  modulo: 1,
  banco: BANCO_REACTIVOS_MODULO1,
  ejercicios: () => {
    escucharCaso('clasificacionFb', evaluarClasificacion);
    prepararSimulador();
  },
});
