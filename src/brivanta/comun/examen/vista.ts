// Draws an exam, both for taking it and for reading it afterwards.
import { html, nothing, render } from 'lit-html';
import { formatearFecha } from '../../../runtime/formato/fecha';
import { redondear } from '../../../runtime/formato/redondear';
import { icono } from '../../../runtime/icono';
import { LETRAS, type ReactivoDeBanco } from '../banco';
import { MINIMO, REACTIVOS } from '../modulos';
import { esDeOtroDispositivo, type Intento, obtenerIntento, type Respuestas } from './intentos';
import type { Pregunta } from './preguntas';

interface ConfiguracionDeDibujo {
  moduloId: number;
  containerId: string;
  preguntas: Pregunta[];
  /** Answers of an exam in progress. */
  respuestas?: Respuestas;
  /** Bank for drawing another exam. */
  bancoReactivos?: readonly ReactivoDeBanco[];
  onSelectRespuesta?: (pregunta: number, opcion: number) => void;
  /** The exam's account; by default that of whoever is signed in. */
  cuenta?: string;
  /** Whose exam it is, for colleagues at the same computer. */
  nombre?: string | undefined;
}

/** The last drawing of each module. */
export const _lastRenderConfigs: Record<number, ConfiguracionDeDibujo> = {};

const ACREDITADO_EN_OTRO_DISPOSITIVO = html`
  <div class="exam-attempt-card tesmor-notice passed is-ok">
    ${icono('check_circle')}
    <div class="grow">
      <h4>Acreditado en otro dispositivo</h4>
      <p class="text-sm">Acreditación sincronizada con tu cuenta TESMOR. Tus respuestas y tu calificación no están en este navegador.</p>
    </div>
  </div>`;

const encabezadoDelIntento = (modulo: number, intento: Intento) => html`
  <div class="exam-attempt-card tesmor-notice ${intento.aprobado ? 'passed is-ok' : 'failed is-bad'}">
    ${icono(intento.aprobado ? 'check_circle' : 'lock')}
    <div class="grow">
      <p class="text-sm">Intento oficial único consumido</p>
      <h4>${intento.aprobado ? 'Módulo acreditado oficialmente' : 'Evaluación oficial finalizada'}</h4>
      <p class="text-sm">${intento.sincronizadoServidor ? 'Acreditación sincronizada con tu cuenta TESMOR' : `Registrado el ${formatearFecha(intento.fecha, true)}`} • Folio de auditoría: <code>${intento.folio || `TESMOR-M${modulo}-000000`}</code></p>
    </div>
    <p><strong class="num text-2xl">${intento.aciertos} / ${intento.total}</strong><br><span class="text-sm">Calificación: ${redondear(Number(intento.score), 0)}% (mínimo aprobatorio: ${MINIMO}%)</span></p>
  </div>`;

const avisoDeIntentoUnico = html`
  <div class="exam-notice-banner tesmor-notice is-warn">
    ${icono('warning')}
    <div class="grow">
      <h4>Protocolo oficial de examen: intento único no transferible</h4>
      <p>Esta evaluación final de acreditación consta de <strong>${REACTIVOS} reactivos situacionales aleatorios</strong> extraídos del banco de permanencia de TESMOR. Cada reactivo evalúa decisiones basadas en datos reales del curso. <strong>Solo cuentas con 1 intento oficial</strong>. Una vez que presiones «Calificar y acreditar», tu puntaje se transmitirá de forma inmutable a tu cuenta TESMOR.</p>
    </div>
  </div>`;

function encabezadoDe(modulo: number, intento: Intento | null) {
  if (!intento) return avisoDeIntentoUnico;
  return esDeOtroDispositivo(intento) ? ACREDITADO_EN_OTRO_DISPOSITIVO : encabezadoDelIntento(modulo, intento);
}

/** Number of answered questions. It stays in view meanwhile. */
const avance = (respondidas: number, total: number) => html`
  <p>Tus respuestas se guardan solo en este navegador: termina aquí el examen.</p>
  <p class="exam-avance num">${respondidas} de ${total} respondidas</p>`;

function responder(pregunta: number, opcion: number): void {
  const actual = window.__BrivantaEvaluacionEngineCurrent;
  if (actual) actual.seleccionarRespuesta(pregunta, opcion);
  else window.__BrivantaEvaluacionCallback?.(pregunta, opcion);
}

type Opcion = Pregunta['opciones'][number];

function botonDeOpcion({ texto, correcta }: Opcion, lugar: [number, number], elegida: boolean, cerrado: boolean) {
  const [pregunta, opcion] = lugar;
  const revision = cerrado ? (correcta ? 'is-right' : elegida ? 'is-wrong' : 'is-muted') : '';
  return html`<button type="button" class="exam-choice-btn ${elegida ? 'is-chosen' : ''} ${revision}" data-qid=${pregunta} data-oid=${opcion} aria-pressed=${String(elegida)} ?disabled=${cerrado} @click=${() => responder(pregunta, opcion)}><span class="choice-letter">${LETRAS[opcion] ?? opcion + 1}</span><span class="grow">${texto}</span>${
    cerrado && correcta
      ? html`<span class="veredicto">${icono('check')}Correcta</span>`
      : cerrado && elegida
        ? html`<span class="veredicto">${icono('close')}Tu respuesta</span>`
        : nothing
  }</button>`;
}

function tarjetaDePregunta(una: Pregunta, lugar: number, total: number, elegida: number | undefined, cerrado: boolean) {
  const { contexto, casuistica, pregunta, opciones } = una;
  const fundamento = cerrado && opciones.find(({ correcta }) => correcta)?.justificacion;
  return html`<div class="exam-question-card" id="exam_q_card_${lugar}" role="group" aria-labelledby="exam_q_${lugar}">
    <p class="etiquetas"><span class="tesmor-badge">Reactivo ${lugar + 1} de ${total}</span>${contexto ? html`<span class="tesmor-badge is-plain">${icono('sell')}${contexto}</span>` : nothing}</p>
    ${casuistica ? html`<div class="caso"><strong>Contexto del caso en el plantel:</strong> ${casuistica}</div>` : nothing}
    <h4 id="exam_q_${lugar}">${pregunta}</h4>
    <div class="exam-choices-grid">${opciones.map((opcion, cual) => botonDeOpcion(opcion, [lugar, cual], cual === elegida, cerrado))}${fundamento ? html`<div class="fundamento"><strong>Fundamentación técnica TESMOR:</strong> ${fundamento}</div>` : nothing}</div>
  </div>`;
}

export function renderizar(configuracion: ConfiguracionDeDibujo): void {
  const { moduloId, containerId, preguntas, onSelectRespuesta, cuenta, nombre } = configuracion;
  if (moduloId) _lastRenderConfigs[moduloId] = configuracion;
  const lugar = document.getElementById(containerId);
  if (!lugar) return;
  const intento = obtenerIntento(moduloId, cuenta);
  const respuestas = (intento ? intento.respuestas : configuracion.respuestas) ?? {};
  render(
    [
      nombre && !intento ? html`<p class="mb-3 text-lg font-bold">Examen de ${nombre}</p>` : nothing,
      encabezadoDe(moduloId, intento),
      intento ? nothing : avance(Object.keys(respuestas).length, preguntas.length),
      preguntas.map((una, cual) => tarjetaDePregunta(una, cual, preguntas.length, respuestas[cual], intento !== null)),
    ],
    lugar,
  );
  if (onSelectRespuesta)
    window.__BrivantaEvaluacionCallback = (pregunta, opcion) => {
      if (!intento) onSelectRespuesta(pregunta, opcion);
    };
}
