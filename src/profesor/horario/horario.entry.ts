import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { initModalesHorario } from './dialogos';
import { publicarFunciones } from './funciones';
import { iniciarHorario } from './horario';

void iniciarPantalla(() => {
  publicarFunciones();
  initModalesHorario();
  return iniciarHorario();
});
