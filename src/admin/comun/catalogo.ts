import type { TemplateResult } from 'lit-html';
import { type Gestion, preguntarYHacer } from '../../runtime/avisos/gestion';
import type { OpcionesVacio } from '../../runtime/avisos/vacio';
import { prepararFicha } from '../../runtime/dialogos/ficha';
import { botonPorId, porId } from '../../runtime/elementos';
import type { Datos } from '../../runtime/formulario/campos';
import { accion } from '../../runtime/listas/accion';
import { redibujar } from '../../runtime/listas/cargar-en';
import { prepararLista } from '../../runtime/listas/lista';
import type { Columna } from '../../runtime/listas/tabla';
import { crearUnaVez } from '../../runtime/una-vez/crear';
import { tieneLoEscrito } from '../../runtime/una-vez/lo-escrito';

interface Acciones<Uno> {
  editar: (uno: Uno) => unknown;
  eliminar: (uno: Uno) => unknown;
  /** Gives the record as it is now: the list may be hours old. */
  releer: (uno: Uno) => Promise<Uno>;
  /** Loads the catalogue again after a change. */
  recargar: () => void;
}

type Vista<Uno> =
  | {
      columnas: Columna<Uno>[];
      /** Further buttons of a record, between its other two. */
      mas?: (uno: Uno, acciones: Acciones<Uno>) => TemplateResult;
    }
  | { dibujar: (acciones: Acciones<Uno>) => (todos: readonly Uno[]) => unknown };

type Lista<Uno> = Parameters<typeof prepararLista<Uno>>[1];
type Ficha<Uno extends object> = Parameters<typeof prepararFicha<Uno>>[1];

export interface Catalogo<Uno extends object>
  extends Pick<Lista<Uno>, 'filtros' | 'aqui' | 'alRecibir' | 'alAbrirse' | 'cosas'>,
    Pick<Ficha<Uno>, 'titulo' | 'alAbrir' | 'campos' | 'guardar'> {
  /** Id of the panel where records are added and corrected; `ficha-` and the list's id unless given. */
  panel?: string;
  /** Asks for all records, or for what the filters leave where the server does the filtering. */
  pedir: (filtros: Datos) => Promise<Uno[]>;
  clave: (uno: Uno) => string;
  nombre: (uno: Uno) => string;
  vista: Vista<Uno>;
  /** Its button adds the first record. */
  vacio: OpcionesVacio;
  /** The question before a record is deleted, and what is done and told then. */
  eliminar: (uno: Uno) => Pick<Gestion<string>, 'titulo' | 'texto' | 'contenido' | 'hacer' | 'siFalla' | 'hecho'>;
  alCambiar?: () => unknown;
}

const conBotones = <Uno>(
  acciones: Acciones<Uno>,
  nombre: (uno: Uno) => string,
  mas?: (uno: Uno, acciones: Acciones<Uno>) => TemplateResult,
): Columna<Uno> => ({
  papel: 'acciones',
  titulo: 'Acciones',
  celda: (uno) => [
    accion({ icono: 'edit', texto: 'Editar', leyenda: `Editar ${nombre(uno)}`, alPulsar: () => acciones.editar(uno) }),
    mas?.(uno, acciones),
    accion({
      icono: 'delete',
      texto: 'Eliminar',
      leyenda: `Eliminar ${nombre(uno)}`,
      alPulsar: () => acciones.eliminar(uno),
    }),
  ],
});

/**
 * Prepares one of the school's catalogues: its list `id`, its panel, the button `nuevo-id`, and what deletes records.
 */
export function prepararCatalogo<Uno extends object>(id: string, catalogo: Catalogo<Uno>) {
  const { pedir, clave, nombre, vista, vacio, cosas, filtros, aqui, alRecibir, alAbrirse, alCambiar } = catalogo;
  const { panel = `ficha-${id}` } = catalogo;
  const recargar = () => {
    void lista.recargar();
    void alCambiar?.();
  };

  const conLaClave = async (buscada: string) => (await pedir({})).find((uno) => clave(uno) === buscada);
  const ahora = (uno: Uno) => conLaClave(clave(uno));
  const guardar: Catalogo<Uno>['guardar'] = async (datos, uno, archivos) =>
    uno
      ? catalogo.guardar(datos, uno, archivos)
      : crearUnaVez({
          que: [id, datos.nombre],
          iguales: async () =>
            (await pedir({})).filter((otro) => tieneLoEscrito(otro, datos)).map((otro) => ({ id: clave(otro) })),
          hacer: async (hecho) => catalogo.guardar(datos, hecho ? await conLaClave(hecho) : undefined, archivos),
        });
  const ficha = prepararFicha<Uno>(panel, {
    titulo: catalogo.titulo,
    alAbrir: catalogo.alAbrir,
    campos: catalogo.campos,
    releer: ahora,
    guardar,
    alGuardar: recargar,
  });
  const nuevo = () => void ficha.abrir();
  const editar = (uno: Uno) => ficha.abrir(() => releer(uno));
  const eliminar = (uno: Uno) =>
    preguntarYHacer({
      ...catalogo.eliminar(uno),
      confirmar: 'Sí, eliminar',
      tono: 'peligro',
      alTerminar: recargar,
    });

  /** Asks for a record again. Somebody else may have deleted it: then the list says so too. */
  async function releer(uno: Uno): Promise<Uno> {
    const actual = await ahora(uno);
    if (actual) return actual;
    recargar();
    throw new Error(`${nombre(uno)} ya no está en el catálogo.`);
  }

  const acciones = { editar, eliminar, releer, recargar };
  const lista = prepararLista<Uno>(id, {
    pedir,
    clave,
    cosas,
    filtros,
    aqui,
    alRecibir,
    alAbrirse,
    ...('dibujar' in vista
      ? { dibujar: vista.dibujar(acciones) }
      : { columnas: [...vista.columnas, conBotones(acciones, nombre, vista.mas)] }),
    vacio: { ...vacio, onAction: nuevo },
  });
  botonPorId(`nuevo-${id}`).addEventListener('click', nuevo);

  const conClave = (buscada: string | number) => lista.filas().find((uno) => clave(uno) === String(buscada));
  return {
    /** Opens a record, or a new one where no key is given. */
    abrir(buscada?: string | number) {
      const uno = buscada ? conClave(buscada) : undefined;
      if (uno) void editar(uno);
      else if (!buscada) nuevo();
    },
    eliminar(buscada: string | number) {
      const uno = conClave(buscada);
      if (uno) void eliminar(uno);
    },
    /** Sends what its panel holds. */
    guardar: () => porId(`${panel}-datos`, HTMLFormElement).requestSubmit(),
    /** Asks for its records again. */
    cargar: () => void lista.recargar(),
    redibujar: () => redibujar(porId(id)),
  };
}

/** Functions of a catalogue that its page may offer to others. */
export type CatalogoDePantalla = ReturnType<typeof prepararCatalogo>;
