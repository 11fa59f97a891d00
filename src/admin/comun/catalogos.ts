import { render } from 'lit-html';
import { fallo } from '../../runtime/avisos/fallo';
import { type Opcion, ofrecer } from '../../runtime/formulario/opciones';
import { type Catalogo, type OpcionDeCatalogo, pedirOpciones } from './datos/estructura';

const pedidos = new Map<string, Promise<OpcionDeCatalogo[]>>();

function pedirSiFalta(catalogo: string, pedir: () => Promise<OpcionDeCatalogo[]>): Promise<OpcionDeCatalogo[]> {
  const pedido = pedidos.get(catalogo) ?? pedir();
  pedidos.set(catalogo, pedido);
  pedido.catch(() => pedidos.delete(catalogo)); // whoever needs it next asks again
  return pedido;
}

/** Gives the school's grades, groups or shifts, by which staff filter and place people. A page asks for each once. */
export const pedirCatalogo = (catalogo: Catalogo): Promise<OpcionDeCatalogo[]> =>
  pedirSiFalta(catalogo, () => pedirOpciones(catalogo));

/**
 * Fills every select of the page that names a catalogue: `data-catalogo="grados"`. What is chosen there stays. One that
 * failed to come is asked for again by the next call, and when somebody reaches for it; `#aviso-filtros` says so on pages
 * that can list little without it. Gives whether all are there. `propios` are those that only some pages choose from.
 */
export async function ofrecerCatalogos(propios: Record<string, () => Promise<Opcion[]>> = {}): Promise<boolean> {
  const denuevo = () => void ofrecerCatalogos(propios);
  const listas = [...document.querySelectorAll<HTMLSelectElement>('select[data-catalogo]')];
  const llegaron = await Promise.all(
    listas.map(async (lista) => {
      const { catalogo = '' } = lista.dataset;
      const pedir = propios[catalogo] ?? (() => pedirOpciones(catalogo as Catalogo));
      try {
        ofrecer(lista, await pedirSiFalta(catalogo, pedir));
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
