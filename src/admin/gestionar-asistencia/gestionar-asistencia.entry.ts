import { botonPorId, porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { alPedirBusqueda } from '../comun/atajos';
import { ofrecerCatalogos } from '../comun/catalogos';
import { prepararRegistros } from './lista';
import { marcarATodos } from './lote';
import { prepararFechas } from './rango';

const CADA_MS = 5 * 60_000;

/** Reloads every five minutes while the page is shown. Whoever comes back to it finds it as it was left. */
function recargarCadaRato(recargar: () => unknown): void {
  let reloj: ReturnType<typeof setInterval> | undefined;
  const seguir = () => {
    clearInterval(reloj);
    if (!document.hidden) reloj = setInterval(recargar, CADA_MS);
  };
  document.addEventListener('visibilitychange', seguir);
  seguir();
}

/** Sets the filters that a link asks for. What somebody has chosen meanwhile stays. */
function seguirEnlace(): void {
  const filtros = porId('filtros', HTMLFormElement);
  for (const [nombre, valor] of new URLSearchParams(location.search)) {
    const lista = filtros.elements.namedItem(nombre);
    if (!(lista instanceof HTMLSelectElement) || lista.value) continue;
    lista.value = [...lista.options].find((opcion) => opcion.value === valor)?.value ?? '';
  }
  filtros.dispatchEvent(new Event('change'));
}

iniciarPantalla(async () => {
  const lista = prepararRegistros();
  prepararFechas(lista.consultar, lista.consultarSiHay);
  for (const accion of ['marcar', 'falta'] as const)
    botonPorId(`${accion}-todos`).addEventListener('click', () => marcarATodos(accion, lista));
  alPedirBusqueda('busqueda');
  recargarCadaRato(lista.recargarSiHay);
  await ofrecerCatalogos();
  seguirEnlace();
});
