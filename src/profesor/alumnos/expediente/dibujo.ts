import { html, type TemplateResult } from 'lit-html';
import { cargando } from '../../../runtime/avisos/carga';
import { tiraDeCifras } from '../../../runtime/cifras';
import { dato } from '../../../runtime/dato';
import { formatearFechaCorta } from '../../../runtime/formato/fecha';
import { icono } from '../../../runtime/icono';
import { acreditacionDe } from '../../comun/acreditacion';
import { barraDeAsistencia } from '../../comun/asistencia';
import type { AsistenciaDelAlumno, DetalleDelAlumno, Justificacion } from '../../comun/datos/detalle-alumno';
import type { Expediente } from '../../comun/datos/expediente';
import type { AlumnoDelGrupo } from '../../comun/datos/grupos';
import type { Incidencia } from '../../comun/datos/incidencias';
import { nombreDeRiesgo, tintaDeRiesgo } from '../../comun/riesgo';
import { nombreDeSeveridad, tintaDeSeveridad } from '../../comun/severidad';

/** A student's file. Missing parts are still loading; null means that a part could not be loaded. */
export interface Ficha {
  alumno: AlumnoDelGrupo;
  /** Why the file has no more than the list. */
  aviso?: string;
  detalle?: DetalleDelAlumno;
  indicadores?: Expediente | null;
  /** The reports, or the reason why they could not be loaded. */
  incidencias?: Incidencia[] | string;
}

const etiqueta = (texto: string, tinta = '') => html`<span class="tesmor-badge ${tinta}">${texto}</span>`;

const fecha = (valor: string) => (valor ? formatearFechaCorta(valor) : '—');

const personales = ({ alumno, detalle }: Ficha) => {
  const valor = (campo: 'control' | 'correo' | 'telefono' | 'curp' | 'grupo') =>
    detalle?.alumno[campo] || alumno[campo] || '—';
  return html`
    <section>
      <h3>Información personal</h3>
      <dl class="grid grid-cols-[auto_1fr] gap-x-6 gap-y-3">
        ${dato('Nro. Control', valor('control'))} ${dato('Grupo', valor('grupo'))}
        ${dato('Teléfono', valor('telefono'))} ${dato('CURP', valor('curp'))}
        ${dato('Correo', valor('correo'), 'col-span-2')}
      </dl>
    </section>`;
};

/** Gives the attendance that the list knows, which is of one subject only. */
const deLaLista = ({ asistencias, faltas, porcentaje }: AlumnoDelGrupo): Partial<AsistenciaDelAlumno> => ({
  presentes: asistencias,
  faltas,
  porcentaje,
});

function asistencia({ alumno, detalle, aviso }: Ficha) {
  const { presentes, faltas, retardos, justificados, porcentaje } =
    detalle?.asistencia ?? (aviso ? deLaLista(alumno) : {});
  return html`
    <section>
      <h3>Asistencia (mis clases)</h3>
      <p class="mb-2 text-sm text-ink-2">En este periodo</p>
      ${tiraDeCifras([
        { valor: presentes, leyenda: 'Presentes' },
        { valor: faltas, leyenda: 'Faltas' },
        { valor: retardos, leyenda: 'Retardos' },
        { valor: justificados, leyenda: 'Justificados' },
      ])}
      <p class="mt-3 mb-1 flex justify-between gap-3">
        Porcentaje de asistencia<strong>${porcentaje === undefined ? '—' : `${porcentaje}%`}</strong>
      </p>
      ${barraDeAsistencia(porcentaje ?? 0)}
    </section>`;
}

const acreditacion = (expediente: Expediente) =>
  acreditacionDe(expediente, {
    perdida: (faltas) => `Ha acumulado ${faltas} faltas, superando el límite reglamentario.`,
    critica: (quedan) => `Atención: le restan ${quedan} falta(s) antes de perder acreditación.`,
    regular: (quedan) => `Margen disponible: ${quedan} faltas restantes para mantener el 80%.`,
  });

function indicadores({ indicadores, aviso }: Ficha) {
  const seEsperan = indicadores === undefined && !aviso;
  const [texto, tinta, explicacion] = indicadores
    ? acreditacion(indicadores)
    : ['—', '', seEsperan ? 'Cargando proyección...' : ''];
  const { nivel, puntos = 0 } = indicadores?.riesgo ?? {};
  const riesgo = indicadores ? `${nombreDeRiesgo(nivel)} (${Math.round(puntos)} pts)` : '—';
  return html`
    <section class="grid gap-2 rounded-control border border-line p-3">
      <p class="flex flex-wrap justify-between gap-x-3">Riesgo EWS${etiqueta(riesgo, indicadores ? tintaDeRiesgo(nivel) : '')}</p>
      <p class="flex flex-wrap justify-between gap-x-3">Reglamento SEP 80%${etiqueta(texto, tinta)}</p>
      <p class="text-sm text-ink-2">${explicacion}</p>
    </section>`;
}

const TINTAS_DE_ESTADO: [RegExp, string][] = [
  [/pendiente/i, 'is-warn'],
  [/aprobada|aceptada/i, 'is-ok'],
  [/rechazada/i, 'is-bad'],
];

const diasDe = ({ fecha: desde, hasta }: Justificacion) =>
  [...new Set([desde, hasta || desde].map(fecha))].join(' al ');

const justificacion = (una: Justificacion) => html`
  <li>
    <p class="flex flex-wrap justify-between gap-x-3"><strong>${una.motivo || 'Sin motivo'}</strong>${etiqueta(
      una.estado || '—',
      TINTAS_DE_ESTADO.find(([patron]) => patron.test(una.estado))?.[1],
    )}</p>
    <p class="text-sm text-ink-2">Fecha: ${diasDe(una)}</p>
    ${una.detalle ? html`<p class="text-sm whitespace-pre-line">${una.detalle}</p>` : ''}
  </li>`;

const incidencia = ({ tipo, severidad, descripcion, fecha: dia, profesor }: Incidencia) => html`
  <li>
    <p class="flex flex-wrap justify-between gap-x-3"><strong>${tipo}</strong>${etiqueta(nombreDeSeveridad(severidad), tintaDeSeveridad(severidad))}</p>
    <p class="text-sm whitespace-pre-line">${descripcion}</p>
    <p class="text-sm text-ink-2">${fecha(dia)} — ${profesor || 'Profesor'}</p>
  </li>`;

const registros = (titulo: string, contenido: TemplateResult[] | TemplateResult | string) => html`
  <section>
    <h3>${titulo}</h3>
    ${Array.isArray(contenido) ? html`<ul class="registros">${contenido}</ul>` : contenido}
  </section>`;

const historial = ({ detalle, aviso }: Ficha) => {
  const { justificaciones } = detalle ?? {};
  if (!justificaciones) return registros('Historial de justificaciones', aviso ? '—' : cargando(1));
  return registros(
    'Historial de justificaciones',
    justificaciones.length ? justificaciones.map(justificacion) : 'Sin justificaciones registradas',
  );
};

const incidencias = ({ incidencias, aviso }: Ficha) => {
  if (typeof incidencias === 'string')
    return registros('Incidencias', html`<p class="text-bad-ink">${incidencias}</p>`);
  if (!incidencias) return registros('Incidencias', aviso ? '—' : cargando(1));
  return registros('Incidencias', incidencias.length ? incidencias.map(incidencia) : 'Sin incidencias');
};

export const dibujo = (ficha: Ficha): TemplateResult => html`
  <div class="expediente">
    ${ficha.aviso ? html`<p class="tesmor-notice is-warn" role="status">${icono('cloud_off')}<span>${ficha.aviso}</span></p>` : ''}
    ${personales(ficha)} ${asistencia(ficha)} ${indicadores(ficha)} ${historial(ficha)} ${incidencias(ficha)}
  </div>`;
