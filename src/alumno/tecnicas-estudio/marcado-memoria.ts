import { campo } from '../../pages/campo';
import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';
import { herramienta } from '../comun/contenido/marcado';

export const repasos: Markup = herramienta({
  titulo: 'Calculadora de Calendario de Repasos',
  etiqueta: html`<button type="button" id="btn-calc-sr-reset" class="tesmor-btn">Hoy</button>`,
  contenido: html`
<div class="flex flex-wrap items-end gap-3">${campo({
    id: 'sr-input-date',
    etiqueta: 'Fecha de tu primera sesión de estudio:',
    atributos: html`type="date"`,
  })}
<button type="button" id="btn-calcular-sr" class="tesmor-btn is-primary">${icono('calendar_month')}Generar Cronograma</button></div>
<ol id="sr-results-timeline" class="tesmor-register mt-4 rounded-control [--margin:104px]"></ol>`,
});

export const recuerdo: Markup = herramienta({
  titulo: 'Entrenador de Recuerdo Activo Rápido',
  etiqueta: 'Ejercicio de práctica',
  contenido: html`
<p id="recall-question" class="font-semibold" aria-live="polite"></p>
<textarea id="recall-input" class="tesmor-input mt-3" rows="3" aria-labelledby="recall-question" placeholder="Escribe tu respuesta aquí de memoria antes de hacer clic en verificar..."></textarea>
<div class="mt-3 flex flex-wrap gap-2"><button type="button" id="btn-reveal-recall" class="tesmor-btn is-primary">${icono('visibility')}Revelar respuesta clave</button>
<button type="button" id="btn-next-recall" class="tesmor-btn">Otra Pregunta</button></div>
<div role="status"><p id="recall-answer-box" class="mt-3 hidden rounded-control bg-ok-soft p-3 text-ok-ink"></p></div>`,
});

const materia = (lugar: number, valor: string, ejemplo: string) =>
  campo({
    id: `inter-materia-${lugar}`,
    etiqueta: `Materia ${lugar}`,
    atributos: html`value="${valor}" placeholder="Materia ${lugar} (ej: ${ejemplo})"`,
  });

export const intercalado: Markup = herramienta({
  titulo: 'Creador de Sesión Intercalada',
  etiqueta: html`<button type="button" id="btn-generar-intercalado" class="tesmor-btn is-primary">Generar Rutina</button>`,
  contenido: html`
<div class="grid gap-3 sm:grid-cols-3">${materia(1, 'Matemáticas (Cálculo)', 'Matemáticas')}${materia(2, 'Historia Universal', 'Historia')}${materia(3, 'Vocabulario de Inglés', 'Inglés')}</div>
<ol id="interleaving-timeline" class="mt-4 grid gap-3 sm:grid-cols-2 xl:grid-cols-4"></ol>`,
});

export const elaboracion: Markup = herramienta({
  titulo: 'Generador de Preguntas de Elaboración',
  etiqueta: html`<button type="button" id="btn-gen-elaboration" class="tesmor-btn is-primary">Nuevas Preguntas</button>`,
  contenido: html`${campo({
    id: 'elaboration-input-topic',
    etiqueta: 'Tema o concepto',
    atributos: html`value="la fotosíntesis" placeholder="Ingresa un concepto (ej: Gravedad, Selección Natural, Oferta y Demanda)..."`,
  })}
<div id="elaboration-questions-box" class="mt-4 grid gap-3 sm:grid-cols-2"></div>`,
});
