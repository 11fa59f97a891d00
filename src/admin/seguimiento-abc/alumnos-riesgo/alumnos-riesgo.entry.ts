import { campoPorId, porId } from '../../../runtime/elementos';
import { alVolverAVerla } from '../../../runtime/inicio/al-volver';
import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { ofrecerCatalogos } from '../../comun/catalogos';
import { prepararAlumnos } from './lista';

/** Sets the filters that a link from another page asks for. */
function aplicarDireccion(consulta: URLSearchParams): void {
  const pedido = consulta.get('nivel');
  for (const opcion of porId('filtro-nivel', HTMLSelectElement).options)
    if (opcion.value === pedido) opcion.selected = true;
  campoPorId('filtro-sin-atencion').checked = ['true', '1'].includes(consulta.get('sinAtencion') ?? '');
}

iniciarPantalla(() => {
  aplicarDireccion(new URLSearchParams(location.search));
  const lista = prepararAlumnos();
  alVolverAVerla(lista.recargar); // from the case of one of them
  void ofrecerCatalogos();
});
