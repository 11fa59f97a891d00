import { render } from 'lit-html';
import { fallo } from '../../runtime/avisos/fallo';
import { boton, campo, escribir, porId } from '../../runtime/elementos';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { ofrecerCatalogos } from '../comun/catalogos';
import { prepararRegistros } from './lista';
import { handleBatchAction } from './lote';
import { prepararFechas } from './rango';
import { recargarCadaRato } from './recarga';

const fechaLarga = formatoDeFecha({ weekday: 'long', day: 'numeric', month: 'long', year: 'numeric' });

/** Without them there is little to list by. */
async function cargarFiltros(): Promise<void> {
  const estanTodos = await ofrecerCatalogos();
  render(estanTodos ? '' : fallo('No se pudieron cargar los filtros.', cargarFiltros), porId('aviso-filtros'));
}

iniciarPantalla(() => {
  escribir('hoy', fechaLarga(new Date()));
  const lista = prepararRegistros();
  prepararFechas(lista.consultar);
  for (const accion of ['marcar', 'falta'] as const)
    boton(`${accion}-todos`).addEventListener('click', () => handleBatchAction(accion, lista.filas(), lista.recargar));
  document.addEventListener('keydown', (evento) => {
    if (!(evento.ctrlKey || evento.metaKey) || evento.key !== 'f') return;
    evento.preventDefault();
    campo('busqueda').focus();
  });
  recargarCadaRato(lista.recargarSiHay);
  void cargarFiltros();
});
