/*
 * Builds the unit in which a school writes its plan: a form on top and, under it, the sheet for
 * the finished plan. Both are fixed markup. Their ids tie them to the code that runs in the
 * browser, which reads the fields, fills the empty places of the sheet and removes its hidden
 * class.
 */
import { campo, seccion } from '../../pages/campo';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { CAMPOS_DEL_PLAN, type CampoDelPlan } from './campos';

/**
 * The field's id is also its key in CAMPOS_DEL_PLAN, so a mistyped one does not compile. The
 * example goes in as the placeholder and not as the value: the field stays empty, and the preview
 * can tell what the school has written.
 */
const campoDe = (id: CampoDelPlan, ancho?: 'medio' | 'tercio') => {
  const { etiqueta, ejemplo } = CAMPOS_DEL_PLAN[id];
  return campo({ id, etiqueta, ancho, atributos: html`maxlength="300" placeholder="${ejemplo}"` });
};

const formulario = html`
<section class="curso-tarjeta max-w-176" aria-labelledby="tituloPlan">
<h3 id="tituloPlan">Escribe el plan de tu plantel</h3>
<p>Con lo que escribas aquí se redacta un plan de una hoja, para llevarlo a la próxima reunión. Lo que está en gris son ejemplos.</p>
<div>
${seccion('De dónde partes y a dónde quieres llegar', [
  campoDe('planNombrePlantel'),
  campoDe('planMatriculaInicial', 'tercio'),
  campoDe('planDesercionHistorica', 'tercio'),
  campoDe('planMetaRetencion', 'tercio'),
])}
${seccion('Quién responde', [
  campoDe('planRespDireccion', 'medio'),
  campoDe('planRespOrientacion', 'medio'),
  campoDe('planRespDocente', 'medio'),
  campoDe('planRespFamilia', 'medio'),
])}
${seccion('Qué van a hacer', [campoDe('planAccionN1'), campoDe('planAccionN2'), campoDe('planAccionN3')])}
</div>
<div class="flex flex-wrap gap-3">
<button type="button" id="btnVistaPreviaPlan" class="tesmor-btn is-primary">${icono('visibility')}Ver el plan</button>
<button type="button" id="btnImprimirPlan" class="tesmor-btn">${icono('print')}Imprimir el plan</button>
</div>
</section>`;

const plan = html`
<article id="printablePlan" class="plan-maestro hidden" aria-labelledby="pvTituloPlantel">
<h3 id="pvTituloPlantel"></h3>
<p id="pvSubtitulo"></p>
<div id="pvAviso"></div>
<div id="pvContenidoPlan" class="curso-texto"></div>
</article>`;

export const LABORATORIO = { titulo: 'Tu plan maestro', contenido: html`${formulario}${plan}` };
