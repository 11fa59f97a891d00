import { campo, porId } from '../../../runtime/elementos';
import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { ofrecerCatalogos } from '../../comun/catalogos';
import { prepararAlumnos } from './lista';

/** Who comes from another page finds the filters set as its link says. */
function aplicarDireccion(consulta: URLSearchParams): void {
  const pedido = consulta.get('nivel');
  for (const opcion of porId('filtro-nivel', HTMLSelectElement).options)
    if (opcion.value === pedido) opcion.selected = true;
  campo('filtro-sin-atencion').checked = ['true', '1'].includes(consulta.get('sinAtencion') ?? '');
}

iniciarPantalla(() => {
  aplicarDireccion(new URLSearchParams(location.search));
  prepararAlumnos();
  void ofrecerCatalogos();
});
