import { html } from 'lit-html';
import { type OpcionesVacio, vacio } from '../avisos/vacio';
import { porId } from '../elementos';
import type { Datos } from '../formulario/campos';
import { icono } from '../icono';
import { cargarEn, ponerEn, recargar, redibujar } from './cargar-en';
import { abrirFiltros } from './filtros';
import { abrirLote, type Lote } from './lote';
import { paginas } from './paginas';
import { type Columna, tabla } from './tabla';

/** A page of a list whose other pages stay on the server. */
export interface Tramo<Fila> {
  filas: Fila[];
  /** Number of rows on all pages together. */
  total: number;
}

type Vista<Fila> =
  | { columnas: readonly Columna<Fila>[]; alerta?: (fila: Fila) => boolean; dibujar?: undefined }
  /** Draws lists that are no table. */
  | { dibujar: (visibles: readonly Fila[]) => unknown; columnas?: undefined };

type OpcionesLista<Fila> = Vista<Fila> & {
  /** Id of the form above the list. Each of its fields is a filter, under its name. */
  filtros?: string;
  /** Asks the server, with what the filters hold. Where the server pages, it takes the page too and gives a `Tramo`. */
  pedir: (filtros: Datos, pagina: number) => Promise<Fila[] | Tramo<Fila>>;
  /** Filters that the device applies to the rows at hand, by name: the server is not asked again for them. */
  aqui?: Record<string, (fila: Fila, valor: string) => boolean>;
  /** Gets all rows that the server answered, and those that `aqui` leaves of them: for figures above the list. */
  alRecibir?: (recibidas: readonly Fila[], quedan: readonly Fila[]) => void;
  /** Tells rows apart: ticks, focus and place go by it. */
  clave: (fila: Fila) => string;
  /** Name of what is counted: "alumnos". */
  cosas: string;
  /** Rows on a page; without it there is one page. */
  porPagina?: number;
  lote?: Lote<Fila>;
  /** Text for when there is nothing yet, with the one step that changes it. */
  vacio: OpcionesVacio;
  /** Text for when the filters match nothing, if not the common one. */
  sinCoincidencias?: OpcionesVacio;
  /** Stands in the list's place until there is a filter, or somebody asks for everything: the school is large. */
  guia?: {
    title: string;
    description: OpcionesVacio['description'];
    actionText?: string;
    alMostrar?: () => void;
    /** Whether these filters are enough to ask for the list. Without it, any filter is. */
    basta?: (filtros: Datos, cambiados: string[]) => boolean;
    /** Until they are there is nothing to ask for, and Enter doesn't either. */
    indispensable?: boolean;
  };
  /** The list stands in a closed tab: `recargar` asks for it when that opens. */
  alAbrirse?: boolean;
  /** Drawn under the list, from all rows that the server answered. */
  alPie?: (recibidas: readonly Fila[]) => unknown;
};

export interface Lista<Fila> {
  /** Asks anew with the filters as they stand: the first page, and nothing ticked. */
  consultar: () => Promise<void>;
  /** Shows what was saved: the same page, the ticks, the focus and the scroll stay. */
  recargar: () => Promise<void>;
  pasarA: (pagina: number) => void;
  /** Rows that the filters leave, on all pages; none while the answer is still to come. */
  filas: () => readonly Fila[];
  elegidas: () => Fila[];
  deseleccionar: () => void;
}

interface Respuesta<Fila> {
  filas: Fila[];
  /** Set where the server pages. */
  enServidor?: { total: number; pagina: number };
}

/** Runs a list of records: follows its filters, turns its pages, keeps its ticks, and says why it is empty. */
export function prepararLista<Fila>(id: string, opciones: OpcionesLista<Fila>): Lista<Fila> {
  const { pedir, aqui = {}, clave, cosas, porPagina, guia, alAbrirse = false } = opciones;
  const lugar = porId(id);
  const filtros = abrirFiltros(opciones.filtros);
  const lote = opciones.lote && abrirLote(opciones.lote, clave, () => redibujar(lugar));
  let filas: Fila[] = [];
  let pagina = 1;
  let paginaElServidor = false;
  let hayLista = false;

  async function preguntar(pedida = pagina): Promise<Respuesta<Fila>> {
    const paraElServidor = Object.entries(filtros.valores()).filter(([nombre]) => !(nombre in aqui));
    const respuesta = await pedir(Object.fromEntries(paraElServidor), pedida);
    if (Array.isArray(respuesta)) return { filas: respuesta };
    const { total } = respuesta;
    const ultima = Math.max(1, Math.ceil(total / (porPagina ?? total)));
    return pedida > ultima ? preguntar(ultima) : { ...respuesta, enServidor: { total, pagina: pedida } };
  }

  const cumple = (fila: Fila) =>
    Object.entries(aqui).every(([nombre, prueba]) => {
      const valor = filtros.valores()[nombre];
      return !valor || prueba(fila, valor);
    });

  function renglones(visibles: readonly Fila[], anteriores: number) {
    if (opciones.dibujar) return opciones.dibujar(visibles);
    const { columnas, alerta } = opciones;
    return tabla({
      columnas: lote ? [lote.columna(visibles), ...columnas] : columnas,
      filas: visibles,
      clave,
      alerta,
      anteriores,
    });
  }

  function nada() {
    if (!filtros.hayAlguno()) return vacio(opciones.vacio);
    const escrito = filtros.escrito();
    return vacio({
      icon: icono('search'),
      title: escrito ? `Nada coincide con “${escrito}”` : 'Nada coincide con estos filtros',
      description: 'Revisa cómo está escrito, o quita algún filtro.',
      ...opciones.sinCoincidencias,
      acciones: html`<button type="button" class="tesmor-btn" @click=${filtros.limpiar}>Limpiar filtros</button>`,
    });
  }

  function pasarA(otra: number) {
    pagina = Math.max(1, otra);
    if (paginaElServidor) void recargar(lugar);
    else redibujar(lugar);
  }

  function dibujar({ filas: recibidas, enServidor }: Respuesta<Fila>) {
    filas = recibidas.filter(cumple);
    paginaElServidor = enServidor !== undefined;
    opciones.alRecibir?.(recibidas, filas);
    lote?.renovar(filas, !enServidor);
    const pie = opciones.alPie?.(recibidas) ?? '';
    if (!filas.length) return [nada(), pie];
    const total = enServidor?.total ?? filas.length;
    const tamano = porPagina ?? total;
    pagina = enServidor?.pagina ?? Math.min(pagina, Math.ceil(total / tamano));
    const anteriores = (pagina - 1) * tamano;
    return [
      renglones(enServidor ? filas : filas.slice(anteriores, anteriores + tamano), anteriores),
      porPagina ? paginas({ pagina, porPagina, total, cosas, alCambiar: pasarA }) : '',
      pie,
      lote?.barra() ?? '',
    ];
  }

  function empezar() {
    filtros.aplicar();
    lote?.vaciar();
    pagina = 1;
  }

  function consultar() {
    empezar();
    filas = [];
    hayLista = true;
    return cargarEn(lugar, preguntar, dibujar);
  }

  /** Asks for the list, or shows `guia` while there is no filter: a large school's list waits for somebody to ask. */
  function consultarSiHayFiltros(cambiados: string[] = []) {
    empezar();
    if (!guia || (guia.basta?.(filtros.valores(), cambiados) ?? filtros.hayAlguno())) return consultar();
    filas = [];
    hayLista = false;
    const { actionText, alMostrar, title, description } = guia;
    const acciones = actionText
      ? html`<button type="button" class="tesmor-btn" @click=${consultar}>${actionText}</button>`
      : undefined;
    alMostrar?.();
    ponerEn(lugar, vacio({ icon: icono('filter_alt'), title, description, acciones }));
  }

  /** Shows whoever searches the first that was found: on a phone it would stand below the edge, or the keyboard. */
  async function mostrarHallada(busqueda?: Promise<void>, sePidio = false) {
    const altura = scrollY;
    await busqueda;
    if (scrollY !== altura) return; // whoever has scrolled meanwhile reads something else
    if (sePidio || filtros.seEscribe())
      lugar.querySelector('tbody .name, li, .tesmor-empty h2')?.scrollIntoView({ block: 'nearest' });
  }

  filtros.escuchar({
    alPedir: () => mostrarHallada(guia?.indispensable ? consultarSiHayFiltros() : consultar(), true),
    alCambiar(nombres) {
      if (!hayLista || !nombres.every((nombre) => nombre in aqui))
        return mostrarHallada(consultarSiHayFiltros(nombres));
      empezar();
      redibujar(lugar);
      return mostrarHallada();
    },
    alLimpiar: guia && (() => consultarSiHayFiltros()),
  });
  if (!alAbrirse) void consultarSiHayFiltros();
  return {
    consultar,
    recargar: () => ((guia || alAbrirse) && !filas.length ? consultar() : recargar(lugar)),
    pasarA,
    filas: () => filas,
    elegidas: () => lote?.elegidas() ?? [],
    deseleccionar: () => lote?.deseleccionar(),
  };
}
