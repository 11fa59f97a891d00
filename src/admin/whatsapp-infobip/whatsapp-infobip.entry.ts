import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { prepararAjustes } from './ajustes';
import { prepararBitacora } from './bitacora';

iniciarPantalla(() => {
  prepararBitacora();
  return prepararAjustes();
});
