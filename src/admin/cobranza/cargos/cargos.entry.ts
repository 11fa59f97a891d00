import { botonPorId } from '../../../runtime/elementos';
import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { alPedirNuevo } from '../../comun/atajos';
import { ofrecerConceptosYCiclos } from '../comun/opciones';
import { eliminar, prepararEdicion } from './edicion';
import { prepararCargos } from './lista';
import { prepararRetroactivo } from './retroactivo';

iniciarPantalla(() => {
  const recargar = () => lista.recargar();
  const { editar } = prepararEdicion(recargar);
  const agregar = prepararRetroactivo(recargar);
  const lista = prepararCargos({ editar, eliminar: (cargo) => eliminar(cargo, recargar), alAgregar: agregar });
  botonPorId('nuevo-cargo').addEventListener('click', agregar);
  alPedirNuevo(agregar);
  return ofrecerConceptosYCiclos();
});
