import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { atenderPasosAtras } from '../../shell/atras/pasos';
import { arrancar } from './arranque';

atenderPasosAtras({
  dialogos: [
    'modal-importar-calificaciones',
    'modal-minicurso',
    'modal-calificar-actividad',
    'modal-actividad',
    'modal-tipo-actividad',
    'modal-criterio',
    'modal-criterios',
  ],
});
void iniciarPantalla(arrancar);
