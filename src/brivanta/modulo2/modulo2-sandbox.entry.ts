import { escucharCaso } from '../comun/clasificar';
import { iniciarModulo } from '../comun/iniciar-modulo';
import { inicializarSandbox } from './auditoria';
import { BANCO_REACTIVOS_MODULO2 } from './banco';
import { inicializarCalculadoraUmbrales } from './calculadora';
import { prepararFichas } from './ficha';
import { publicarEjercicios } from './funciones';
import { evaluarPatronInteractivo } from './patron';

publicarEjercicios();

void iniciarModulo({
  modulo: 2,
  banco: BANCO_REACTIVOS_MODULO2,
  ejercicios: () => {
    inicializarSandbox();
    prepararFichas();
    inicializarCalculadoraUmbrales();
    escucharCaso('fbPatronSTEM', evaluarPatronInteractivo);
  },
});
