import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { botonImportar } from '../importar/marcado';
import { lugarDeNotas, teclasDeNotas } from '../notas/marcado';

const cifra = (id: string, leyenda: string, valor: string, detalle: string) => html`
<div><span id="kpi-${id}" class="figure">${valor}</span><span class="caption">${leyenda}</span><span id="kpi-${id}-nota" class="detail">${detalle}</span></div>`;

/** The group's figures, which every view shows. */
export const cifrasDelGrupo = html`
<div id="kpis-grupo" class="tesmor-figures mb-4" role="group" aria-label="Resumen del grupo" tabindex="0">
${cifra('total', 'Total de alumnos', '0', 'Inscritos en la clase')}
${cifra('evaluados', 'Alumnos evaluados', '0 / 0', '0% capturado')}
${cifra('promedio', 'Promedio grupal', '--', 'Escala oficial SEP')}
${cifra('aprobados', 'Alumnos aprobados', '0', 'Calificación ≥ 6.0')}
${cifra('riesgo', 'Alumnos en riesgo', '0', 'Calificación < 6.0 (NA)')}
</div>`;

/** The view in which the period's final grades are typed. */
export const capturaRapida = html`
<div class="herramientas-rapidas">
<strong class="text-sm">Herramientas rápidas:</strong>
<button type="button" id="btn-copiar-actividades" class="tesmor-btn" title="Calcula los promedios a partir de las tareas y exámenes calificados en este periodo">${icono('content_copy')}Copiar de actividades</button>
${botonImportar}
<button type="button" id="btn-asignar-todos" class="tesmor-btn">${icono('done_all')}Asignar nota a todos...</button>
<button type="button" id="btn-limpiar" class="tesmor-btn">${icono('delete')}Limpiar</button>
</div>
${lugarDeNotas('tabla-rapida')}
<div class="pie-rapida">${teclasDeNotas('tabla-rapida')}<button type="button" id="btn-guardar" class="tesmor-btn is-primary">${icono('send')}Guardar y publicar en boletas</button></div>`;
