import { encabezado } from '../../../pages/encabezado';
import { tarjetaDeGrafica } from '../../../pages/grafica';
import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { AL_PANEL } from '../../comun/pagina';
import { ALUMNOS_EN_RIESGO } from '../comun/direcciones';

const cabeza = encabezado({
  titulo: 'Seguimiento ABC',
  insignia: { texto: 'Motor activo', tono: 'ok' },
  texto: 'Alerta temprana y retención escolar',
  volver: AL_PANEL,
  acciones: [{ id: 'btn-ejecutar-motor', icono: 'bolt', texto: 'Ejecutar motor', principal: true }],
});

const ciclo = html`
<div class="mb-4 flex flex-wrap items-center gap-x-4 gap-y-2 text-sm text-ink-2">
<select id="ews-ciclo-selector" class="tesmor-input w-auto" aria-label="Ciclo escolar"><option value="">Ciclo activo</option></select>
<span id="ews-ultima-ejecucion" class="hidden"></span>
</div>`;

interface CifraConLista {
  id: string;
  leyenda: string;
  detalle: Markup;
  enlace: [texto: string | Markup, filtros: string];
}

/** Draws a figure that leads to those whom it counts. */
const cifraConLista = ({ id, leyenda, detalle, enlace: [texto, filtros] }: CifraConLista): Markup => html`
<a href="${ALUMNOS_EN_RIESGO}${filtros}"><span id="${id}" class="figure">—</span><span class="caption">${leyenda}</span><span class="detail">${detalle}</span>
<span class="ver">${texto}${icono('arrow_forward')}</span></a>`;

const cifras = html`
<section class="tesmor-figures mb-4" aria-label="Alumnos por atender">${[
  cifraConLista({
    id: 'kpi-total-activos',
    leyenda: 'Alumnos activos',
    detalle: html`<span id="kpi-con-indice">—</span> con índice`,
    enlace: ['Padrón', ''],
  }),
  cifraConLista({
    id: 'kpi-alto-critico',
    leyenda: 'Riesgo alto',
    detalle: html`<span id="kpi-pct-riesgo">—</span>% matrícula`,
    enlace: [html`Críticos: <span id="kpi-criticos">—</span>`, '?nivel=CRITICO'],
  }),
  cifraConLista({
    id: 'kpi-requieren-intervencion',
    leyenda: 'Intervención',
    detalle: html`<span id="kpi-con-intervencion">—</span> atendidos`,
    enlace: ['Atender', '?sinAtencion=true'],
  }),
  cifraConLista({
    id: 'kpi-urgentes',
    leyenda: 'Urgentes',
    detalle: html`Sin atención`,
    enlace: ['Urgentes', '?sinAtencion=true&nivel=CRITICO'],
  }),
]}
</section>`;

const cifra = (id: string, leyenda: string): Markup =>
  html`<div><span id="${id}" class="figure">—</span><span class="caption">${leyenda}</span></div>`;

const promedios = html`
<section class="tesmor-figures" aria-label="Promedios del plantel">${[
  cifra('kpi-asistencia-plantel', 'Asistencia plantel'),
  cifra('kpi-asistencia-clases', 'Asistencia clases'),
  cifra('kpi-promedio-academico', 'Promedio'),
  cifra('kpi-score-promedio', 'Score promedio'),
]}
</section>`;

const alertas = html`
<section aria-labelledby="alertas-titulo">
<h2 id="alertas-titulo" class="mb-2 text-lg">Alertas</h2>
<div class="tesmor-figures">${[
  cifra('alerta-asistencia', 'Asistencia'),
  cifra('alerta-academica', 'Académica'),
  cifra('alerta-financiera', 'Financiera'),
  cifra('alerta-ausencia', 'Ausencia'),
]}
</div>
</section>`;

const lista = (id: string, titulo: string, { enlace, clase }: { enlace?: Markup; clase?: string } = {}): Markup => html`
<section class="tesmor-card is-list" aria-labelledby="${id}-titulo">
<header class="flex items-center justify-between gap-3 px-4 pt-4 pb-2"><h2 id="${id}-titulo" class="text-lg">${titulo}</h2>${enlace}</header>
<div id="${id}" data-cargando="Cargando..."${clase && html` class="${clase}"`}></div>
</section>`;

export const pantalla = html`
${cabeza}
${ciclo}
${cifras}
<div class="grid gap-4">
${lista('criticos', 'Alumnos críticos', {
  enlace: html`<a href="${ALUMNOS_EN_RIESGO}" class="tesmor-link">Ver todos</a>`,
  clase: 'tesmor-long',
})}
<div class="grid gap-4 lg:grid-cols-2">
${tarjetaDeGrafica({ id: 'distribucion', titulo: 'Distribución', alto: 200 })}
<div class="grid min-w-0 content-start gap-4">${promedios}${alertas}</div>
</div>
${lista('grupos', 'Grupos')}
${lista('ejecuciones', 'Ejecuciones del motor')}
</div>`;
