import { html } from 'lit-html';
import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { formatearFecha, formatearFechaCorta } from '../../runtime/formato/fecha';
import type { Datos } from '../../runtime/formulario/campos';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import { accion } from '../../runtime/listas/accion';
import { prepararLista } from '../../runtime/listas/lista';
import type { Columna } from '../../runtime/listas/tabla';
import { borrarDia, type DiaDeAlumno, pedirDias } from '../comun/datos/asistencia-diaria';
import { cargarAnalisis } from './analisis';
import { contarDias } from './cifras';
import { enDoceHoras, verDetalle } from './detalle';
import { alQuedarMarcados, casillaDe, claveDe, conMarcasRecientes, LISTA, revisarAntes } from './marcar';
import { diasDe } from './rango';
import { leerEstado, leerMetodo } from './vocabulario';

function insigniaDe({ estado, metodo }: DiaDeAlumno) {
  const { texto = estado, tono, sinMetodo } = leerEstado(estado);
  if (sinMetodo) return insignia(texto, tono);
  const { etiqueta, titulo } = leerMetodo(metodo);
  return html`<span title=${titulo}>${insignia(etiqueta ? `${texto} (${etiqueta})` : texto, tono)}</span>`;
}

const columnas = (alEliminar: (dia: DiaDeAlumno) => unknown): Columna<DiaDeAlumno>[] => [
  { papel: 'orden', titulo: '#', celda: (_, lugar) => lugar },
  { titulo: 'Matrícula', celda: ({ control }) => control },
  { papel: 'nombre', titulo: 'Nombre', celda: ({ nombre }) => nombre },
  { titulo: 'Fecha', celda: ({ fecha }) => formatearFechaCorta(fecha) },
  { titulo: 'Hora entrada', celda: ({ entrada }) => enDoceHoras(entrada) },
  { titulo: 'Hora salida', celda: ({ salida }) => enDoceHoras(salida) },
  { papel: 'estado', titulo: 'Estado', celda: insigniaDe },
  { papel: 'marca', titulo: 'Asistió', celda: (dia) => casillaDe(dia, 'asistio', 'Asistió') },
  { papel: 'marca', titulo: 'Faltó', celda: (dia) => casillaDe(dia, 'falto', 'Faltó') },
  {
    papel: 'acciones',
    titulo: 'Acciones',
    celda: (dia) => [
      accion({
        icono: 'visibility',
        texto: 'Ver detalles',
        leyenda: `Ver detalles de ${dia.nombre}`,
        alPulsar: () => verDetalle(dia),
      }),
      accion({
        icono: 'delete',
        texto: 'Eliminar registro',
        leyenda: `Eliminar registro de ${dia.nombre}`,
        inactiva: !dia.id,
        alPulsar: () => alEliminar(dia),
      }),
    ],
  },
];

const NINGUNO = {
  icon: icono('search'),
  title: 'No hay registros que coincidan con los filtros',
  description: 'Ajusta los filtros o selecciona otra fecha',
};

/** Whether a list was asked for: on the first visit, and without filters, there is none. */
let hayLista = false;

/** Filters and days of the last request for the list. */
let consulta: Datos = {};

async function pedirListados(pedidos: Datos): Promise<DiaDeAlumno[]> {
  const { fechaInicio = '', fechaFin } = pedidos;
  const dias = await pedirDias(pedidos);
  // On a single day every row is of that day, whether it says so or not.
  return dias.map((uno) => ({ ...uno, fecha: uno.fecha || (fechaInicio === fechaFin ? fechaInicio : '') }));
}

/** Filters by state here: the server doesn't know the states that people choose from. */
async function pedirSegunEstado({ fechaInicio, fechaFin, estado, ...filtros }: Datos) {
  hayLista = true;
  const pedidos = { ...diasDe(fechaInicio, fechaFin), ...filtros };
  consulta = pedidos;
  const dias = await conMarcasRecientes(() => {
    cargarAnalisis(pedidos);
    return pedirListados(pedidos);
  });
  return estado ? dias.filter((dia) => leerEstado(dia.estado).cuenta === estado) : dias;
}

export function prepararRegistros() {
  const eliminar = (dia: DiaDeAlumno): Promise<boolean> =>
    preguntarYHacer({
      titulo: 'Eliminar registro',
      texto: `Esta acción eliminará el registro de asistencia de ${dia.nombre} del ${formatearFecha(dia.fecha)} de forma permanente. No se puede deshacer.`,
      confirmar: 'Eliminar',
      tono: 'peligro',
      async hacer() {
        await alQuedarMarcados();
        const novedad = await revisarAntes(dia);
        if (novedad) throw new Error(novedad);
        if (!dia.id) return; // the mark may have taken it away
        await borrarDia(dia, 'No se pudo eliminar el registro').finally(() => void lista.recargar());
      },
      hecho: 'Registro eliminado correctamente',
    });

  const lista = prepararLista<DiaDeAlumno>(LISTA, {
    filtros: 'filtros',
    pedir: pedirSegunEstado,
    alRecibir: contarDias,
    clave: claveDe,
    columnas: columnas(eliminar),
    cosas: 'registros',
    vacio: NINGUNO,
    sinCoincidencias: NINGUNO,
    guia: {
      title: 'Selecciona un filtro para cargar los alumnos',
      description: 'Elige un grado y grupo, o escribe en la barra de búsqueda para iniciar el pase de lista.',
      alMostrar() {
        hayLista = false;
        contarDias([]);
      },
    },
  });
  return {
    ...lista,
    /** Gives what reads the rows again that are listed now, whatever is asked for until then. */
    relectura: () => {
      const listada = consulta;
      return () => pedirListados(listada);
    },
    recargarSiHay: () => hayLista && lista.recargar(),
    consultarSiHay: () => hayLista && lista.consultar(),
  };
}
