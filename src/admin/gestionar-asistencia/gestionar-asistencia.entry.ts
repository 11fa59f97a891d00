import { boton, escribir } from '../../runtime/elementos';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { alPedirBusqueda } from '../comun/atajos';
import { cargarFiltros } from '../comun/catalogos';
import { prepararRegistros } from './lista';
import { handleBatchAction } from './lote';
import { prepararFechas } from './rango';

const fechaLarga = formatoDeFecha('EEEE, d de MMMM de yyyy');

const CADA_MS = 5 * 60_000;

/** Asks again every five minutes while the page is shown. Who comes back to it finds it as it was left. */
function recargarCadaRato(recargar: () => unknown): void {
  let reloj: ReturnType<typeof setInterval> | undefined;
  const seguir = () => {
    clearInterval(reloj);
    if (!document.hidden) reloj = setInterval(recargar, CADA_MS);
  };
  document.addEventListener('visibilitychange', seguir);
  seguir();
}

iniciarPantalla(() => {
  escribir('hoy', fechaLarga(new Date()));
  const lista = prepararRegistros();
  prepararFechas(lista.consultar);
  for (const accion of ['marcar', 'falta'] as const)
    boton(`${accion}-todos`).addEventListener('click', () => handleBatchAction(accion, lista.filas(), lista.recargar));
  alPedirBusqueda('busqueda');
  recargarCadaRato(lista.recargarSiHay);
  void cargarFiltros();
});
