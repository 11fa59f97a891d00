import { render } from 'lit-html';
import { fallo } from '../../runtime/avisos/fallo';
import { type Opcion, ofrecer } from '../../runtime/formulario/opciones';
import { alVolverAVerla } from '../../runtime/inicio/al-volver';
import { type Catalogo, type OpcionDeCatalogo, pedirOpciones } from './datos/estructura';
import { esPorCrear, ofrecerLoCreado } from './por-crear';

const pedidos = new Map<string, Promise<OpcionDeCatalogo[]>>();

function pedirSiFalta(catalogo: string, pedir: () => Promise<OpcionDeCatalogo[]>): Promise<OpcionDeCatalogo[]> {
  const pedido = pedidos.get(catalogo) ?? pedir();
  pedidos.set(catalogo, pedido);
  pedido.catch(() => pedidos.delete(catalogo)); // whoever needs it next asks again
  return pedido;
}

/**
 * Gives the school's grades, groups or shifts, by which staff filter and place people. They are cached for the page.
 */
export const pedirCatalogo = (catalogo: Catalogo): Promise<OpcionDeCatalogo[]> =>
  pedirSiFalta(catalogo, () => pedirOpciones(catalogo));

/** Asks again for what the school has, and offers it: somebody may have made more of it beside this page. */
export function renovarCatalogos(): Promise<boolean> {
  pedidos.clear();
  return ofrecerCatalogos();
}

let seEspera = false;

/** Asks again for what the school lacks when the person comes back, who may have made it beside this page. */
function esperarLaVuelta(denuevo: () => void): void {
  if (!seEspera) alVolverAVerla(denuevo);
  seEspera = true;
}

/**
 * Fills every select of the page that names a catalogue: `data-catalogo="grados"`. What is chosen there stays. One that
 * failed to come is asked for again by the next call, and when somebody reaches for it; `#aviso-filtros` says so on
 * pages that can list little without it. Gives whether all are there. `propios` are those that only some pages choose
 * from.
 */
export async function ofrecerCatalogos(propios: Record<string, () => Promise<Opcion[]>> = {}): Promise<boolean> {
  const denuevo = () => void ofrecerCatalogos(propios);
  const listas = [...document.querySelectorAll<HTMLSelectElement>('select[data-catalogo]')];
  const llegaron = await Promise.all(
    listas.map(async (lista) => {
      const { catalogo = '' } = lista.dataset;
      const pedir = propios[catalogo] ?? (() => pedirOpciones(catalogo as Catalogo));
      try {
        const opciones = await pedirSiFalta(catalogo, pedir);
        if (esPorCrear(catalogo)) ofrecerLoCreado(catalogo, lista, opciones);
        else ofrecer(lista, opciones);
        if (!opciones.length) {
          pedidos.delete(catalogo);
          esperarLaVuelta(denuevo);
        }
        lista.onfocus = null;
        return true;
      } catch (error) {
        console.warn(`[Tesmor] Sin el catálogo de ${catalogo}:`, error);
        lista.onfocus = denuevo;
        return false;
      }
    }),
  );
  const estanTodos = llegaron.every(Boolean);
  const aviso = document.getElementById('aviso-filtros');
  if (aviso) render(estanTodos ? '' : fallo('No se pudieron cargar los filtros.', denuevo), aviso);
  return estanTodos;
}
