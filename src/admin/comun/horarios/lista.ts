// The list of either timetable.
import type { OpcionesVacio } from '../../../runtime/avisos/vacio';
import { accion } from '../../../runtime/listas/accion';
import { type Lista, prepararLista } from '../../../runtime/listas/lista';
import type { Columna } from '../../../runtime/listas/tabla';
import type { Horario } from '../datos/horarios';
import { conError } from './fallo';

interface Acciones<Uno> {
  ver: (uno: Uno) => unknown;
  ajustar: (uno: Uno) => unknown;
  editar: (uno: Uno) => unknown;
  eliminar: (uno: Uno) => unknown;
}

interface Opciones<Uno extends Horario> {
  pedir: () => Promise<Uno[]>;
  /** Gets all of them at every answer, whatever the filters leave. */
  alRecibir: (todos: readonly Uno[]) => void;
  columnas: Columna<Uno>[];
  /** The filters above the list, each called like the datum that it compares. */
  filtros: readonly (keyof Uno & string)[];
  /** Gives an entry's name: "3° A (Matutino) - Lunes". */
  llamar: (uno: Uno) => string;
  /** Labels of a row's buttons. */
  ayudas: { ver: string; editar: string; eliminar: string };
  acciones: Acciones<Uno>;
  /** Entries on a page. Without it all stand on one. */
  porPagina?: number;
  vacio: OpcionesVacio;
}

const AJUSTAR = 'Ajuste temporal (adelanto/atraso)';

/** Prepares the list `horarios` with its filters, `filtros`. It is asked for once: filters only hide rows. */
export function prepararHorarios<Uno extends Horario>(opciones: Opciones<Uno>): Lista<Uno> {
  const { pedir, alRecibir, columnas, filtros, llamar, ayudas, acciones, porPagina, vacio } = opciones;
  const botones = (uno: Uno) =>
    (
      [
        ['visibility', ayudas.ver, acciones.ver],
        ['alarm', AJUSTAR, acciones.ajustar],
        ['edit', ayudas.editar, acciones.editar],
        ['delete', ayudas.eliminar, acciones.eliminar],
      ] as const
    ).map(([icono, texto, hacer]) =>
      accion({ icono, texto, leyenda: `${texto}: ${llamar(uno)}`, alPulsar: () => hacer(uno) }),
    );
  return prepararLista<Uno>('horarios', {
    filtros: 'filtros',
    pedir: () => conError(pedir()),
    alRecibir,
    aqui: Object.fromEntries(filtros.map((dato) => [dato, (uno: Uno, elegido: string) => uno[dato] === elegido])),
    clave: ({ id }) => id,
    columnas: [...columnas, { papel: 'acciones', titulo: 'Acciones', celda: botones }],
    cosas: 'horarios',
    porPagina,
    vacio,
    sinCoincidencias: vacio,
  });
}
