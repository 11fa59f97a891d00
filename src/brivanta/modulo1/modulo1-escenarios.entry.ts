import { iniciarModulo } from '../comun/iniciar-modulo';
import { BANCO_REACTIVOS_MODULO1 } from './banco';
import { escucharClasificacion } from './clasificacion';
import { publicarEjercicios } from './funciones';
import { prepararSimulador } from './simulador';

publicarEjercicios();

void iniciarModulo({
  modulo: 1,
  banco: BANCO_REACTIVOS_MODULO1,
  ejercicios: () => {
    escucharClasificacion();
    prepararSimulador();
  },
});
