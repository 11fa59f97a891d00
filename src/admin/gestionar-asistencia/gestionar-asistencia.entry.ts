import { boton } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { alPedirBusqueda } from '../comun/atajos';
import { ofrecerCatalogos } from '../comun/catalogos';
import { prepararRegistros } from './lista';
import { handleBatchAction } from './lote';
import { prepararFechas } from './rango';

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
  const lista = prepararRegistros();
  prepararFechas(lista.consultar, lista.consultarSiHay);
  for (const accion of ['marcar', 'falta'] as const)
    boton(`${accion}-todos`).addEventListener('click', () => handleBatchAction(accion, lista));
  alPedirBusqueda('busqueda');
  recargarCadaRato(lista.recargarSiHay);
  void ofrecerCatalogos();
});
