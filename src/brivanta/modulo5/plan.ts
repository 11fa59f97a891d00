/*
 * Turns the fields of the plan into a preview that can be printed. Values are read from the page
 * at each call and no copy is kept, so a new call picks up whatever has changed since. A blank
 * field gives its example, and a notice above the text names the examples that stand for the
 * school's own data. The text is drawn first, then uncovered, then scrolled to.
 */
import { html, nothing, render } from 'lit-html';
import { icono } from '../../runtime/icono';
import { desplazarHasta } from '../../runtime/movimiento';
import { escribirSiEsta } from '../comun/escribir-si-esta';
import { irAUnidad } from '../comun/unidades';
import { CAMPOS_DEL_PLAN, type CampoDelPlan, DATOS_DEL_PLANTEL } from './campos';

const UNIDAD_DEL_PLAN = 3;

/**
 * The field has to be on the page: a missing one throws, whereas a missing sheet ends the preview
 * quietly.
 */
const escrito = (campo: CampoDelPlan) => (document.getElementById(campo) as HTMLInputElement).value.trim();

/**
 * A written 0 is kept, since the text '0' is not empty; only a field with nothing or blanks in it
 * takes the example.
 */
const dato = (campo: CampoDelPlan) => escrito(campo) || CAMPOS_DEL_PLAN[campo].ejemplo;

const conNombre = (nombre: string, campo: CampoDelPlan) => html`<strong>${nombre}:</strong> ${dato(campo)}`;

const contenido = () => html`
  <h4>1. Diagnóstico contextual y meta cuantificable</h4>
  <p>
    <strong>${dato('planNombrePlantel')}</strong> inicia el ciclo con
    <strong>${dato('planMatriculaInicial')} estudiantes</strong>. Su abandono histórico es de
    <strong>${dato('planDesercionHistorica')}%</strong> y se concentra en los primeros 60 días. El comité se compromete a
    alcanzar una retención neta de <strong>${dato('planMetaRetencion')}%</strong> con protocolos MTSS y telemetría de
    asistencia de doble capa.
  </p>
  <h4>2. Integración del comité escolar de permanencia</h4>
  <ul>
    <li>${conNombre('Dirección y liderazgo habilitador', 'planRespDireccion')}</li>
    <li>${conNombre('Coordinación operativa y triaje TESMOR', 'planRespOrientacion')}</li>
    <li>${conNombre('Enlace académico y tutorías entre pares', 'planRespDocente')}</li>
    <li>${conNombre('Corresponsabilidad familiar y comunitaria', 'planRespFamilia')}</li>
  </ul>
  <h4>3. Estrategias de intervención por nivel MTSS</h4>
  <p class="nivel tesmor-notice is-mute">${conNombre('Nivel 1 (universal, 100% de matrícula)', 'planAccionN1')}</p>
  <p class="nivel tesmor-notice is-warn">${conNombre('Nivel 2 (focalizado, semáforo amarillo o naranja)', 'planAccionN2')}</p>
  <p class="nivel tesmor-notice is-bad">${conNombre('Nivel 3 (intensivo, semáforo rojo o rachas críticas)', 'planAccionN3')}</p>
  <h4>4. Compromiso institucional de trazabilidad y cadencia</h4>
  <p>
    El comité se reúne con cadencia <strong>quincenal</strong> para auditar la tasa de cobertura de alertas (meta: 100%) y
    mantener el tiempo medio de contacto por debajo de 24 horas. Las minutas de corresponsabilidad restaurativa se revisan
    cada 15 días, y su evidencia queda registrada en TESMOR.
  </p>
`;

function avisarDeEjemplos(): void {
  const aviso = document.getElementById('pvAviso');
  if (!aviso) return;
  // With only the school's name written, this leaves Matrícula inicial, Abandono histórico (%) and
  // Meta de retención (%).
  const vacios = DATOS_DEL_PLANTEL.filter((campo) => !escrito(campo)).map((campo) => CAMPOS_DEL_PLAN[campo].etiqueta);
  // Once the data is complete, rendering nothing clears the notice of an earlier preview.
  render(
    vacios.length
      ? html`<div class="tesmor-notice is-warn">${icono('warning')}<p>Falta escribir datos de tu plantel. Aquí son un ejemplo: ${vacios.join(', ')}.</p></div>`
      : nothing,
    aviso,
  );
}

/** Writes the plan with what stands in its fields, and shows it. */
export function generarVistaPreviaPlan(): void {
  escribirSiEsta('pvTituloPlantel', `Plan maestro de permanencia: ${dato('planNombrePlantel')}`);
  escribirSiEsta(
    'pvSubtitulo',
    `Matrícula: ${dato('planMatriculaInicial')} estudiantes • Meta anual de retención neta: ${dato('planMetaRetencion')}% • TESMOR EWS`,
  );
  const cuerpo = document.getElementById('pvContenidoPlan');
  const plan = document.getElementById('printablePlan');
  if (!cuerpo || !plan) return;
  avisarDeEjemplos();
  // What was typed goes in as text, so a < in a field shows as it is.
  render(contenido(), cuerpo);
  plan.classList.remove('hidden');
  // With its own class gone, a plan that still has no boxes is inside something that is not
  // displayed. Its unit has to open before the scroll, which needs a position to go to.
  if (!plan.getClientRects().length) irAUnidad(UNIDAD_DEL_PLAN);
  desplazarHasta(plan);
}
