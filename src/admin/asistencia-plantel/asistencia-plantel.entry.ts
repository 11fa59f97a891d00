import { botonPorId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { abrirFiltros } from '../../runtime/listas/filtros';
import { ofrecerCatalogos } from '../comun/catalogos';
import { cargarCifras } from './cifras';
import { empezarCarga } from './fallos';
import { cargarGraficas, prepararGrupos, recargarGraficas } from './graficas';

iniciarPantalla(() => {
  const filtros = abrirFiltros('filtros');
  const consultar = () => {
    filtros.aplicar();
    empezarCarga();
    void cargarCifras(filtros.valores());
  };
  filtros.escuchar({ alPedir: consultar, alCambiar: consultar });
  prepararGrupos();
  botonPorId('refrescar').addEventListener('click', async ({ currentTarget }) => {
    const pulsado = currentTarget as HTMLButtonElement;
    empezarCarga();
    pulsado.setAttribute('aria-busy', 'true');
    void ofrecerCatalogos();
    await Promise.all([recargarGraficas(), cargarCifras(filtros.valores())]);
    pulsado.removeAttribute('aria-busy');
  });
  void cargarGraficas();
  void cargarCifras(filtros.valores());
  void ofrecerCatalogos();
});
