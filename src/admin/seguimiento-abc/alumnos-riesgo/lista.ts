import { html } from 'lit-html';
import { escribirCifra } from '../../../runtime/formato/cifra';
import { insignia } from '../../../runtime/insignia';
import { prepararLista } from '../../../runtime/listas/lista';
import type { Columna } from '../../../runtime/listas/tabla';
import { type AlumnoConRiesgo, pedirAlumnosConRiesgo } from '../../comun/datos/riesgo';
import { alumnoConControl, enlaceAlPerfil, escribir, escribirGrupo, scoreDeAlumno, senalar } from '../comun/formatos';
import { insigniaDeNivel } from '../comun/niveles';

const POR_PAGINA = 25;

const asistencia = ({ asistencia: parte, retardos }: AlumnoConRiesgo) => html`
  <div>${senalar(parte === undefined ? '-' : escribir(parte, 1, '%'), (parte ?? 0) < 80)}${
    retardos ? html`<span class="block text-xs text-warn-ink">${retardos} ret.</span>` : ''
  }</div>`;

/** Sums up a student's behaviour; where nothing is known of it, what he owes. */
export function resumirConducta({ incidencias, observaciones, totalIncidencias, deuda }: AlumnoConRiesgo): string {
  if (incidencias !== undefined || observaciones !== undefined)
    return `${incidencias ?? 0} inc. / ${observaciones ?? 0} obs.`;
  if (totalIncidencias) return `${totalIncidencias} inc.`;
  return deuda ? escribirCifra(deuda, '$') : '0 inc.';
}

const llamaLaAtencion = ({ incidencias = 0, pilarC, totalIncidencias }: AlumnoConRiesgo): boolean =>
  incidencias > 0 || pilarC > 0 || totalIncidencias > 0;

const conducta = (alumno: AlumnoConRiesgo) => html`
  <span class=${llamaLaAtencion(alumno) ? 'font-semibold text-warn-ink' : 'text-ink-2'}
    title="Pilar C: Incidencias y observaciones de conducta">${resumirConducta(alumno)}</span>`;

const COLUMNAS: Columna<AlumnoConRiesgo>[] = [
  { papel: 'orden', titulo: '#', celda: (_, lugar) => lugar },
  { papel: 'nombre', titulo: 'Alumno', celda: alumnoConControl },
  { titulo: 'Grupo', celda: escribirGrupo },
  { papel: 'cifra', titulo: 'Score', celda: scoreDeAlumno },
  { papel: 'estado', titulo: 'Nivel', celda: ({ nivel }) => insigniaDeNivel(nivel) },
  { papel: 'cifra', titulo: 'Asist.', celda: asistencia },
  { papel: 'cifra', titulo: 'Prom.', celda: ({ promedio }) => escribir(promedio) },
  { titulo: 'Conducta', celda: conducta },
  { papel: 'cifra', titulo: 'Alertas', celda: ({ alertas }) => senalar(String(alertas), alertas !== 0) },
  { titulo: 'Interv.', celda: ({ conIntervencion }) => (conIntervencion ? insignia('Sí', 'ok') : insignia('No')) },
  {
    papel: 'acciones',
    titulo: 'Acciones',
    celda: (alumno) => enlaceAlPerfil(alumno, 'Ver'),
  },
];

const NADIE = { title: 'No se encontraron alumnos con los filtros seleccionados.', description: '' };

export const prepararAlumnos = () =>
  prepararLista<AlumnoConRiesgo>('alumnos', {
    filtros: 'ews-filter-bar',
    pedir: (filtros, pagina) => pedirAlumnosConRiesgo(filtros, pagina, POR_PAGINA),
    clave: ({ id }) => id,
    columnas: COLUMNAS,
    cosas: 'resultados',
    porPagina: POR_PAGINA,
    vacio: NADIE,
    sinCoincidencias: NADIE,
  });
