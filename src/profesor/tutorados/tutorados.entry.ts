import { porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { atenderPasosAtras } from '../../shell/atras/pasos';
import { prepararCatalogo } from './catalogo';
import { publicarFunciones } from './funciones';
import { cambiarGrupoTutorado, cargarGruposTutorados, cargarLoQueFalta } from './panel';

iniciarPantalla(() => {
  atenderPasosAtras({ dialogos: ['ficha', 'catalogo'] });
  porId('grupo').addEventListener('change', cambiarGrupoTutorado);
  publicarFunciones(prepararCatalogo(cargarGruposTutorados));
  addEventListener('online', cargarLoQueFalta);
  void cargarGruposTutorados();
});
