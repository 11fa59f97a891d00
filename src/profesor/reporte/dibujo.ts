import { html, render } from 'lit-html';
import { escribir, porId } from '../../runtime/elementos';
import { formatearFechaCorta } from '../../runtime/formato/fecha';
import { grafica } from '../../runtime/grafica/grafica';
import { insignias } from '../../runtime/insignia';
import type { Sesion } from '../comun/datos/reportes';
import { enLista, tablaDeReporte } from '../comun/tabla-de-reporte';

export const fechaDe = ({ clase }: Sesion): string => (clase.fecha ? formatearFechaCorta(clase.fecha) : '-');
export const horarioDe = ({ clase }: Sesion): string => `${clase.horaInicio} - ${clase.horaFin}`;

const estado = insignias({
  ASISTENCIA: ['Asistencia', 'ok'],
  ASISTENCIA_PARCIAL: ['Asistencia parcial', 'warn'],
  INASISTENCIA: ['Inasistencia', 'bad'],
});

type Alumno = Sesion['alumnos'][number];

const COLUMNAS = [
  { titulo: 'No. control', celda: ({ control }: Alumno) => control },
  { titulo: 'Nombre del alumno', papel: 'nombre', celda: ({ nombre }: Alumno) => nombre },
  { titulo: 'Entrada', celda: ({ entrada }: Alumno) => entrada },
  { titulo: 'Salida', celda: ({ salida }: Alumno) => salida },
  { titulo: 'Min. ausente', celda: ({ minutosAusente }: Alumno) => minutosAusente },
  { titulo: 'Estado', papel: 'estado', celda: (alumno: Alumno) => estado(alumno.estado || 'Sin dato') },
  {
    titulo: 'Retardo',
    celda: ({ retardo }: Alumno) => (retardo ? html`<strong class="text-warn-ink">Sí</strong>` : 'No'),
  },
] as const;

/** Draws the attendance as a ring. Late students also count as present, so the parts can be more than the class. */
const distribucion = ({ resumen }: Sesion) =>
  grafica({
    id: 'chart-asistencia',
    tipo: 'anillo',
    partes: [
      { nombre: 'Asistencias', valor: resumen.asistencias, color: 'ok' },
      { nombre: 'Asist. Parciales', valor: resumen.parciales, color: 'warn' },
      { nombre: 'Inasistencias', valor: resumen.inasistencias, color: 'bad' },
      { nombre: 'Retardos', valor: resumen.retardos, color: 3 },
    ],
    detalle: ({ nombre, valor }) =>
      `${nombre}: ${valor} (${resumen.total > 0 ? ((100 * valor) / resumen.total).toFixed(1) : 0}%)`,
  });

export function dibujar(sesion: Sesion): void {
  const { clase, resumen, alumnos } = sesion;
  const textos = {
    'info-clase': `${clase.materia} - ${clase.grupo}`,
    'materia-nombre': clase.materia,
    'grupo-nombre': clase.grupo,
    'profesor-nombre': clase.profesor,
    'fecha-clase': fechaDe(sesion),
    'horario-clase': horarioDe(sesion),
    'aula-clase': clase.aula || 'N/A',
    'total-alumnos': resumen.total,
    'count-asistencias': resumen.asistencias,
    'count-parciales': resumen.parciales,
    'count-inasistencias': resumen.inasistencias,
    'count-retardos': resumen.retardos,
    'porcentaje-asistencia': `${resumen.porcentaje}%`,
  };
  for (const [id, texto] of Object.entries(textos)) escribir(id, texto);
  render(distribucion(sesion), porId('distribucion'));
  const lista = tablaDeReporte({
    columnas: COLUMNAS,
    alumnos: enLista(alumnos),
    clave: ({ control }) => control,
    nadie: 'No hay alumnos registrados',
  });
  render(lista, porId('tabla-body'));
}
