import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { atenderPasosAtras } from '../comun/atras';
import { prepararCatalogo } from './catalogo';
import { prepararPanelDeGrupo } from './panel';

iniciarPantalla(() => {
  atenderPasosAtras({ dialogos: ['ficha', 'catalogo'] });
  const { cargarGruposTutorados } = prepararPanelDeGrupo();
  prepararCatalogo(cargarGruposTutorados);
  void cargarGruposTutorados();
});
