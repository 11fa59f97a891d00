/*
 * Starts module 3 in the browser by publishing the triage functions on `window` and handing
 * `iniciarModulo` the question bank and the case renderer.
 */
import { iniciarModulo } from '../comun/iniciar-modulo';
import { BANCO_REACTIVOS_MODULO3 } from './banco';
import { publicarEjercicios } from './funciones';
import { renderizarCasosTriaje } from './triaje';

publicarEjercicios();

void iniciarModulo({ modulo: 3, banco: BANCO_REACTIVOS_MODULO3, ejercicios: renderizarCasosTriaje });
