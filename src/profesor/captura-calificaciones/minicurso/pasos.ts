import { html, type TemplateResult } from 'lit-html';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { porId } from '../../../runtime/elementos';
import { alternarFiltros } from '../clases/filtros';
import { nivelSep } from '../notas/nivel-sep';
import { irAVista } from '../vistas/vistas';

interface Paso {
  titulo: string;
  subtitulo: string;
  contenido: TemplateResult;
  /** Text of the button that closes the course and leads to the part of the page that the step explains. */
  boton: string;
  alPulsar: () => void;
}

/** Draws short explanations, each under its heading. */
const puntos = (todos: [que: string, explicacion: string][]) => html`
  <dl class="divide-y divide-line">
    ${todos.map(([que, explicacion]) => html`<div class="py-3"><dt class="font-bold">${que}</dt><dd class="text-sm text-ink-2">${explicacion}</dd></div>`)}
  </dl>`;

const NIVELES: [desde: number, rango: string][] = [
  [9.5, '9.5 – 10.0'],
  [8.5, '8.5 – 9.4'],
  [7.5, '7.5 – 8.4'],
  [6, '6.0 – 7.4'],
  [0, '0.0 – 5.9'],
];

const nivel = ([desde, rango]: (typeof NIVELES)[number]) => {
  const { clase, siglas, texto } = nivelSep(desde);
  return html`<tr><td><span class="sep-badge ${clase}">${siglas}</span></td><td>${texto}</td><td class="num">${rango}</td></tr>`;
};

const PONDERACION = [
  ['Exámenes', 40],
  ['Tareas', 30],
  ['Prácticas de laboratorio', 20],
  ['Asistencia y puntualidad', 10],
];

export const PASOS: Paso[] = [
  {
    titulo: '1. Selección de clase y escala oficial SEP',
    subtitulo: 'Elige con un toque a quién vas a calificar y lee de un vistazo cómo va el grupo.',
    contenido: html`
      ${puntos([
        [
          'Tu clase',
          'Toca su tarjeta, o elige periodo, materia, grado y grupo en los filtros. "Actualizar alumnos" trae la lista más reciente.',
        ],
        ['Las cifras del grupo', 'Evaluados, promedio, aprobados y en riesgo cambian mientras escribes.'],
      ])}
      <table class="tabla-minicurso">
        <thead><tr><th>Nivel</th><th>Significa</th><th class="num">Calificación</th></tr></thead>
        <tbody>${NIVELES.map(nivel)}</tbody>
      </table>`,
    boton: 'Ir a filtros de clase',
    alPulsar() {
      alternarFiltros(true);
      porId('select-materia').focus();
    },
  },
  {
    titulo: '2. Criterios de evaluación y ponderación 100%',
    subtitulo: 'Los porcentajes de todos los criterios de la materia deben sumar exactamente 100%.',
    contenido: html`
      <table class="tabla-minicurso">
        <thead><tr><th>Por ejemplo</th><th class="num">Vale</th></tr></thead>
        <tbody>${PONDERACION.map(([criterio, vale]) => html`<tr><td>${criterio}</td><td class="num">${vale}%</td></tr>`)}</tbody>
        <tfoot><tr><th>Total</th><th class="num">100%</th></tr></tfoot>
      </table>
      ${puntos([
        [
          'Asistencia automática',
          'Un criterio puede calcularse solo con las asistencias a clase: no tienes que capturarlo.',
        ],
      ])}`,
    boton: 'Configurar criterios',
    alPulsar: () => porId('btn-criterios').click(),
  },
  {
    titulo: '3. Asignación rápida de tareas con plantillas',
    subtitulo: 'Una plantilla llena nombre, fechas y puntos; tú ajustas lo que quieras antes de guardar.',
    contenido: puntos([
      ['Tarea para el hogar', 'Ejercicios que se entregan en unos días.'],
      ['Práctica de laboratorio o taller', 'Trabajo en clase con reporte.'],
      ['Proyecto integrador', 'Trabajo de varias semanas.'],
      ['Examen parcial', 'Evaluación escrita del periodo.'],
      ['Exposición o debate', 'Presentación ante el grupo.'],
      ['Participación en clase', 'Lo que aportan durante la sesión.'],
      [
        'Entregas tardías y visibilidad',
        'Puedes aceptar entregas tardías con una penalización automática, por ejemplo de 10%, y decidir si el alumno y su tutor ven la actividad.',
      ],
    ]),
    boton: 'Crear una tarea ahora',
    alPulsar() {
      irAVista('actividades');
      porId('view-actividades').querySelector<HTMLElement>('[data-plantilla="tarea"]')?.click();
    },
  },
  {
    titulo: '4. Calificación ágil y retroalimentación personalizada',
    subtitulo: 'Pulsa "Calificar" en una actividad y captura al grupo completo sin soltar el teclado.',
    contenido: puntos([
      [
        'A todos a la vez',
        'Pon los puntos máximos a todo el grupo, o la nota que indiques, y corrige solo las excepciones.',
      ],
      ['Enter', 'Pasa al siguiente alumno.'],
      ['Frases rápidas', 'Agregan retroalimentación con un toque.'],
      ['Filtros de revisión', 'Muestran solo a quienes faltan de calificar, aprobaron o reprobaron.'],
    ]),
    boton: 'Ver actividades',
    alPulsar: () => irAVista('actividades'),
  },
  {
    titulo: '5. Traslado matemático, publicación oficial y actas SEP',
    subtitulo: 'De las actividades a la boleta, y de la boleta al acta.',
    contenido: html`
      ${puntos([
        ['Copiar de actividades', 'Promedia los resultados de cada alumno y los lleva a su calificación del periodo.'],
        ['Dictado por voz', 'El micrófono de cada alumno escribe la observación que dictas.'],
        ['Guardar y publicar en boletas', 'Las calificaciones llegan a los alumnos y sus tutores en un solo paso.'],
        ['Sábana y actas oficiales', 'Descarga la sábana en Excel e imprime el acta del periodo.'],
      ])}
      <p class="mt-2 font-bold">Felicidades, ya conoces todo el módulo.</p>`,
    boton: 'Comenzar a calificar',
    alPulsar: () =>
      mostrarNotificacion('¡Listo para evaluar!', 'success', {
        texto: 'Puedes volver a abrir este minicurso cuando quieras desde el botón superior.',
      }),
  },
];
