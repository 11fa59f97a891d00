import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { prepararDialogos } from './dialogos';
import { publicarFunciones } from './funciones';
import { iniciarHorario } from './horario';

void iniciarPantalla(() => {
  publicarFunciones();
  prepararDialogos();
  return iniciarHorario();
});
