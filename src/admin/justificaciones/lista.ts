/*
 * Fills the screen of justifications: the table, the strip of figures above it and the starting
 * date of the filters. Dates go to the server through pedirConPendientes, while state and search
 * are settled here on rows already received. What arrives passes through contar, which keeps it in
 * cargadas, counts it and draws the figures; conId later looks a record up in that same array. The
 * figures therefore describe all that was received, not what the chips and the search leave
 * visible.
 */
import { html, render } from 'lit-html';
import { tiraDeCifras } from '../../runtime/cifras';
import { dosLineas } from '../../runtime/dos-lineas';
import { campoPorId, porId } from '../../runtime/elementos';
import { coincide } from '../../runtime/formato/busqueda';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatearFechaInput } from '../../runtime/formato/fecha';
import type { Datos } from '../../runtime/formulario/campos';
import { icono } from '../../runtime/icono';
import { accion } from '../../runtime/listas/accion';
import { prepararLista } from '../../runtime/listas/lista';
import type { Columna } from '../../runtime/listas/tabla';
import { type Justificacion, pedirJustificaciones } from '../comun/datos/justificaciones';
import { enlaceAlComprobante } from './comprobante';
import { verDetalle } from './detalle';
import { aprobar, eliminar } from './dictamen';
import { escribirDias } from './fechas';
import { insigniaDeEstado, PENDIENTE } from './insignia';

/**
 * The middle place is an empty string once a decision has been taken, so approval is offered for
 * pending records alone. Each leyenda carries the student's name, since the short text is the same
 * in every row.
 */
const botones = (una: Justificacion) => [
  accion({
    icono: 'visibility',
    texto: 'Ver detalle',
    leyenda: `Ver detalle de ${una.alumno}`,
    alPulsar: () => verDetalle(una),
  }),
  una.estado === PENDIENTE
    ? accion({
        icono: 'check',
        texto: 'Aprobar',
        leyenda: `Aprobar justificación de ${una.alumno}`,
        alPulsar: () => aprobar(una),
      })
    : '',
  accion({
    icono: 'delete',
    texto: 'Eliminar',
    leyenda: `Eliminar justificación de ${una.alumno}`,
    alPulsar: () => eliminar(una),
  }),
];

/** Letters of a reason that fit in two lines of the table. */
const LETRAS = 90;

function enDosLineas(motivo: string): string {
  // Spreading splits by code points, so an emoji stored as two units counts once and is not cut in
  // half. A reason of 90 stays as it is; one of 95 keeps its first 90, loses any blank at the cut
  // and gains the ellipsis.
  const letras = [...motivo];
  return letras.length > LETRAS ? `${letras.slice(0, LETRAS).join('').trimEnd()}…` : motivo;
}

const columnas: Columna<Justificacion>[] = [
  { papel: 'orden', titulo: '#', celda: (_, lugar) => lugar },
  { papel: 'nombre', titulo: 'Alumno', celda: ({ alumno, control }) => dosLineas(alumno, control) },
  { titulo: 'Fecha(s)', celda: (una) => dosLineas(escribirDias(una), una.tipo) },
  { titulo: 'Motivo', celda: ({ motivo }) => html`<span class="wrap-anywhere">${enDosLineas(motivo)}</span>` },
  { titulo: 'Documento', celda: (una) => enlaceAlComprobante(una, 'Ver') },
  { papel: 'estado', titulo: 'Estado', celda: ({ estado }) => insigniaDeEstado(estado) },
  { papel: 'acciones', titulo: 'Acciones', celda: botones },
];

/** Justifications of the chosen days, whatever chips and search leave of them. */
let cargadas: readonly Justificacion[] = [];

/** Finds a justification by its id, for callers who know no more. */
export const conId = (id: string | number) => cargadas.find((una) => una.id === String(id).trim());

function contar(recibidas: readonly Justificacion[]) {
  // Replaced as a whole with each answer, so conId finds nothing from an earlier one, and nothing
  // at all before the first.
  cargadas = recibidas;
  const con = (buscado: string) => recibidas.filter(({ estado }) => estado === buscado).length;
  const cifras = [
    { leyenda: 'Pendientes', valor: con(PENDIENTE) },
    { leyenda: 'Aprobadas', valor: con('Aprobada') },
    { leyenda: 'Rechazadas', valor: con('Rechazada') },
    { leyenda: 'Total', valor: recibidas.length },
  ];
  render(tiraDeCifras(cifras), porId('cifras'));
}

/** Proposes the days since last month began, without an end: an excuse for a coming day shows once it is decided. */
function proponerFechas() {
  const hoy = enLaEscuela();
  // The Date constructor carries a month of -1 over: on 15 January 2026 this gives 1 December
  // 2025. Being the default value, it is also what a reset of the form returns to.
  campoPorId('desde').defaultValue = formatearFechaInput(new Date(hoy.getFullYear(), hoy.getMonth() - 1, 1));
}

/** Asks for those of the chosen days, and for all that wait for a decision. */
async function pedirConPendientes(fechas: Datos): Promise<Justificacion[]> {
  // With no date filled in, both requests would be the same, so one is enough.
  if (!Object.values(fechas).some(Boolean)) return pedirJustificaciones({});
  const [deEsosDias, todas] = await Promise.all([pedirJustificaciones(fechas), pedirJustificaciones({})]);
  const suyas = new Set(deEsosDias.map(({ id }) => id));
  // Rows are taken from the full answer, so its order holds and a pending record within the chosen
  // days appears once. If either request fails, Promise.all rejects and no partial list is given.
  return todas.filter(({ id, estado }) => estado === PENDIENTE || suyas.has(id));
}

const NINGUNA = {
  icon: icono('description'),
  title: 'No se encontraron justificaciones',
  description: 'Prueba con otras fechas u otro estado.',
};

export function prepararJustificaciones() {
  proponerFechas();
  // Draws the strip with zeros, so it is not empty while the first answer is on its way.
  contar([]);
  return prepararLista<Justificacion>('justificaciones', {
    filtros: 'filtros',
    pedir: pedirConPendientes,
    aqui: {
      estado: ({ estado }, elegido) => estado === elegido,
      buscar: ({ alumno, control, motivo }, escrito) => coincide(escrito, alumno, control, motivo),
    },
    alRecibir: contar,
    clave: ({ id }) => id,
    columnas,
    cosas: 'justificaciones',
    vacio: NINGUNA,
    sinCoincidencias: NINGUNA,
  });
}
