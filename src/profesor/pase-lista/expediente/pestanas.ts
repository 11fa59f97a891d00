// Draws the tabs of a student's file.
import { html, nothing, type TemplateResult } from 'lit-html';
import { formatearFechaCorta } from '../../../runtime/formato/fecha';
import { redondear } from '../../../runtime/formato/redondear';
import { acreditacionDe } from '../../comun/acreditacion';
import { ACREDITA } from '../../comun/calificacion';
import type { Expediente } from '../../comun/datos/expediente';
import { nombreDeRiesgo, tintaDeRiesgo } from '../../comun/riesgo';
import { nombreDeSeveridad } from '../../comun/severidad';

type Valor = string | number | null | undefined;

const fecha = (valor: Valor) => (valor ? formatearFechaCorta(valor) : '');

const dato = (id: string, nombre: string, valor: Valor | TemplateResult) => html`
  <div class="py-2"><dt class="text-sm text-ink-2">${nombre}</dt><dd id=${id}>${valor || '—'}</dd></div>`;

const ficha = ({ ficha }: Expediente) => {
  const telefono = ficha.telefonoDelTutor;
  return html`
    <dl class="divide-y divide-line">
      ${dato('exp-curp', 'CURP', ficha.curp)}
      ${dato('exp-grupo', 'Grupo y turno', `${ficha.grupo || '—'} / ${ficha.turno || '—'}`)}
      ${dato('exp-fechanac', 'Fecha de nacimiento', fecha(ficha.nacimiento))}
      ${dato('exp-domicilio', 'Domicilio', ficha.domicilio)}
      ${dato('exp-tutor-nombre', 'Tutor', ficha.tutor)}
      <div class="py-2">
        <dt class="text-sm text-ink-2">Teléfono del tutor</dt>
        <dd><a id="exp-tutor-tel" class="tesmor-link" href=${telefono ? `tel:${telefono}` : nothing}>${telefono || '—'}</a></dd>
      </div>
      ${dato('exp-tutor-correo', 'Correo del tutor', ficha.correoDelTutor)}
    </dl>`;
};

const cifra = (id: string, nombre: string, valor: Valor) => html`
  <div><span id=${id} class="figure">${valor || 0}</span><span class="caption">${nombre}</span></div>`;

const acreditacion = (expediente: Expediente) =>
  acreditacionDe(expediente, {
    perdida: (faltas) => `Superó el límite de faltas permitidas (acumuló ${faltas}).`,
    critica: (quedan) => `Atención: le restan solo ${quedan} falta(s) antes de reprobar por inasistencia.`,
    regular: (quedan) =>
      `Situación regular: ${quedan} faltas de margen disponibles para mantener el 80% reglamentario.`,
  });

const asistencia = (expediente: Expediente) => {
  const [texto, clase, explicacion] = acreditacion(expediente);
  const { clases, asistencias, retardos, faltas } = expediente.asistencia;
  return html`
    <p class="mb-2 text-sm text-ink-2">En este periodo</p>
    <div class="tesmor-figures mb-4">
      ${cifra('exp-total-clases', 'Clases', clases)}
      ${cifra('exp-total-asistencias', 'Asistencias', asistencias)}
      ${cifra('exp-total-retardos', 'Retardos', retardos)}
      ${cifra('exp-total-faltas', 'Faltas', faltas)}
    </div>
    <span id="exp-sep80-badge" class="tesmor-badge ${clase}">${texto}</span>
    <p id="exp-sep80-desc" class="mt-2 text-sm">${explicacion}</p>`;
};

const calificacion = ({ materia, idPeriodo, final = Number.NaN, estado }: Expediente['calificaciones'][0]) => html`
    <div class="flex items-center justify-between gap-4 py-2">
      <div class="min-w-0 wrap-anywhere"><strong class="block">${materia || 'Materia'}</strong><span class="text-sm text-ink-2">Periodo ${idPeriodo}</span></div>
      <div class="flex-none text-end">
        <strong class="block text-lg ${final >= ACREDITA ? 'text-ok-ink' : 'text-bad-ink'}">${Number.isNaN(final) ? '--' : redondear(final).toFixed(1)}</strong>
        <span class="text-sm text-ink-2">${estado || 'Registrada'}</span>
      </div>
    </div>`;

const calificaciones = ({ calificaciones }: Expediente) => html`
  <div id="exp-calificaciones-container" class="divide-y divide-line">
    ${calificaciones.length ? calificaciones.map(calificacion) : 'Sin calificaciones registradas en el ciclo actual.'}
  </div>`;

const riesgo = ({ riesgo: { puntos, nivel } }: Expediente) => html`
  <div class="flex items-center gap-4">
    <span id="exp-ews-badge" class="tesmor-badge ${tintaDeRiesgo(nivel)}">
      <span id="exp-ews-score" class="text-2xl">${Math.round(puntos)}</span>
    </span>
    <span id="exp-ews-nivel">Nivel de riesgo: ${nombreDeRiesgo(nivel)}</span>
  </div>`;

const incidencia = ({ tipo, severidad, fecha: dia, descripcion }: Expediente['conducta'][0]) => html`
  <article class="rounded-control border border-line p-3">
    <div class="flex justify-between gap-4"><strong>${tipo} [${nombreDeSeveridad(severidad || 'LEVE')}]</strong><span class="text-sm text-ink-2">${fecha(dia)}</span></div>
    <p class="mt-1 text-sm">${descripcion}</p>
  </article>`;

const conducta = ({ conducta }: Expediente) => html`
  <div id="exp-bitacora-container" class="grid gap-3">
    ${conducta.length ? conducta.map(incidencia) : 'Sin incidencias registradas en bitácora.'}
  </div>`;

/** Draws each tab, by the name in the ids of its button and panel. */
export const PESTANAS = { ficha, asistencia, calificaciones, ews: riesgo, bitacora: conducta };

export type Pestana = keyof typeof PESTANAS;
