import { html, render } from 'lit-html';
import { campoPorId, escribir, mostrar, porId } from '../../runtime/elementos';
import { coincide } from '../../runtime/formato/busqueda';
import { formatearFechaCorta, formatearMomento } from '../../runtime/formato/fecha';
import { formatoDeDia } from '../../runtime/formato/forma-propia';
import { grafica } from '../../runtime/grafica/grafica';
import { barraDeAsistencia } from '../comun/asistencia';
import type { AlumnoDelReporte, Cuentas } from '../comun/datos/reportes';
import { enLista, tablaDeReporte } from '../comun/tabla-de-reporte';
import type { Reporte } from './reporte';

const diaCorto = formatoDeDia('dd-MMM');

/** Gives the share of marks that count as attendance: present and justified, but not late. */
export function porcentajeDe({ presentes, ausentes, retardos, justificados }: Cuentas): number {
  const total = presentes + ausentes + retardos + justificados;
  return total ? Math.round((100 * (presentes + justificados)) / total) : 0;
}

const tendencia = ({ datos: { dias } }: Reporte) =>
  grafica({
    id: 'chart-tendencia',
    tipo: 'lineas',
    nombres: dias.map(({ fecha }) => diaCorto(fecha)),
    series: [{ nombre: 'Asistencia', valores: dias.map(({ porcentaje }) => porcentaje) }],
    unidad: '%',
    maximo: 100,
    vacia: 'Sin clases en estos días',
  });

const distribucion = ({ datos: { totales } }: Reporte) =>
  grafica({
    id: 'chart-distribucion',
    tipo: 'anillo',
    partes: [
      { nombre: 'Presentes', valor: totales.presentes, color: 'ok' },
      { nombre: 'Ausentes', valor: totales.ausentes, color: 'bad' },
      { nombre: 'Retardos', valor: totales.retardos, color: 'warn' },
      { nombre: 'Justificados', valor: totales.justificados, color: 1 },
    ],
  });

type Fila = AlumnoDelReporte & { lugar: number };

const COLUMNAS = [
  {
    titulo: 'Alumno',
    papel: 'nombre',
    celda: ({ nombre, id }: Fila) => html`${nombre}<span class="id">${id}</span>`,
  },
  { titulo: 'Presentes', papel: 'cifra', celda: ({ presentes }: Fila) => presentes },
  { titulo: 'Ausentes', papel: 'cifra', celda: ({ ausentes }: Fila) => ausentes },
  { titulo: 'Retardos', papel: 'cifra', celda: ({ retardos }: Fila) => retardos },
  {
    titulo: '% Asistencia',
    papel: 'estado',
    celda: ({ porcentaje }: Fila) =>
      html`<span class="asistencia">${barraDeAsistencia(porcentaje)}${porcentaje}%</span>`,
  },
] as const;

let filas: Fila[] = [];

/** Shows the students whose row contains the text of the search field. */
export function filtrarAlumnos({ target }: Pick<Event, 'target'>): void {
  const buscado = target instanceof HTMLInputElement ? target.value : '';
  const halladas = filas.filter(({ lugar, nombre, id, presentes, ausentes, retardos, porcentaje }) =>
    coincide(buscado, lugar, nombre, id, presentes, ausentes, retardos, `${porcentaje}%`),
  );
  const contenido = tablaDeReporte({
    columnas: COLUMNAS,
    alumnos: halladas,
    clave: ({ id }) => id,
    nadie: buscado ? `Nada coincide con “${buscado}”` : 'La clase no tiene alumnos',
  });
  render(contenido, porId('tabla-alumnos'));
}

/** Shows a report. `guardada` is the time of a copy. */
export function dibujar(reporte: Reporte, guardada?: number): void {
  const { clase, desde, hasta, datos } = reporte;
  const graficas = [tendencia(reporte), distribucion(reporte)] as const;
  filas = enLista(datos.alumnos);
  escribir('reporte-clase', `${clase.materia} — ${clase.grupo}, ${clase.hora}`);
  escribir('reporte-periodo', `Del ${formatearFechaCorta(desde)} al ${formatearFechaCorta(hasta)}`);
  escribir('reporte-copia', guardada ? `Reporte guardado en este dispositivo: ${formatearMomento(guardada)}` : '');
  escribir('stat-presentes', datos.totales.presentes);
  escribir('stat-ausentes', datos.totales.ausentes);
  escribir('stat-retardos', datos.totales.retardos);
  escribir('stat-porcentaje', `${porcentajeDe(datos.totales)}%`);
  mostrar(true, 'reporte');
  mostrar(false, 'sin-reporte');
  mostrar(guardada !== undefined, 'reporte-copia');
  render(graficas[0], porId('tendencia'));
  render(graficas[1], porId('distribucion'));
  campoPorId('buscar-alumno').value = '';
  filtrarAlumnos({ target: null });
}
