import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { prepararFicha } from '../../runtime/dialogos/ficha';
import { boton } from '../../runtime/elementos';
import { insignia } from '../../runtime/insignia';
import { accion } from '../../runtime/listas/accion';
import { prepararLista } from '../../runtime/listas/lista';
import type { Columna } from '../../runtime/listas/tabla';
import {
  eliminarTipoPeriodo,
  guardarTipoPeriodo,
  pedirTiposPeriodo,
  type TipoPeriodo,
} from '../comun/datos/tipos-periodo';

const MESES = 4;

type Accion = (tipo: TipoPeriodo) => unknown;

const columnas = (editar: Accion, eliminar: Accion): Columna<TipoPeriodo>[] => [
  { titulo: 'ID', celda: ({ id }) => id },
  { papel: 'nombre', titulo: 'Nombre', celda: ({ nombre }) => nombre },
  { titulo: 'Código', celda: ({ codigo }) => codigo || '-' },
  { titulo: 'Cant./Ciclo', celda: ({ cantidad }) => cantidad },
  {
    titulo: 'Prom. Final',
    celda: ({ promedioFinal }) => (promedioFinal ? insignia('Sí', 'info') : insignia('No')),
  },
  {
    papel: 'estado',
    titulo: 'Estado',
    celda: ({ estado }) => insignia(estado, estado === 'ACTIVO' ? 'ok' : 'bad'),
  },
  {
    papel: 'acciones',
    titulo: 'Acciones',
    celda: (tipo) => [
      accion({ icono: 'edit', texto: 'Editar', leyenda: `Editar ${tipo.nombre}`, alPulsar: () => editar(tipo) }),
      accion({
        icono: 'delete',
        texto: 'Eliminar',
        leyenda: `Eliminar ${tipo.nombre}`,
        alPulsar: () => eliminar(tipo),
      }),
    ],
  },
];

const conMeses = (tipo: TipoPeriodo): TipoPeriodo => ({ ...tipo, meses: tipo.meses || MESES });

/** The kinds of evaluation period that cycles are divided by. */
export function prepararTiposPeriodo() {
  const recargar = () => lista.recargar();
  const ficha = prepararFicha<TipoPeriodo>('ficha-tipo-periodo', {
    titulo: (tipo) => (tipo ? 'Editar tipo de período' : 'Nuevo tipo de período'),
    releer: async ({ id }) => (await pedirTiposPeriodo()).map(conMeses).find((tipo) => tipo.id === id),
    guardar: async (datos, tipo) => (await guardarTipoPeriodo(datos, tipo?.id)) || 'Operación exitosa',
    alGuardar: recargar,
  });
  const abrir = (tipo?: TipoPeriodo) => void ficha.abrir(tipo && conMeses(tipo));

  async function eliminar({ id }: Pick<TipoPeriodo, 'id'>): Promise<void> {
    const tipo = lista.filas().find((uno) => uno.id === id);
    if (!tipo) return;
    await preguntarYHacer({
      titulo: '¿Eliminar tipo de período?',
      texto: `${tipo.nombre}. Si está asociado a ciclos o períodos registrados, se desactivará.`,
      confirmar: 'Sí, eliminar',
      tono: 'peligro',
      hacer: () => eliminarTipoPeriodo(tipo),
      hecho: (mensaje) => mensaje || 'Operación exitosa',
      alTerminar: recargar,
    });
  }

  const lista = prepararLista<TipoPeriodo>('tipos-periodo', {
    pedir: pedirTiposPeriodo,
    columnas: columnas(abrir, eliminar),
    clave: ({ id }) => id,
    cosas: 'tipos de período',
    vacio: { title: 'No hay tipos de período registrados.', description: '' },
  });
  boton('nuevo-tipo-periodo').addEventListener('click', () => abrir());
  return {
    abrir,
    editar(id: string) {
      const tipo = lista.filas().find((uno) => uno.id === id);
      if (tipo) abrir(tipo);
    },
    eliminar: (id: string) => eliminar({ id }),
  };
}
