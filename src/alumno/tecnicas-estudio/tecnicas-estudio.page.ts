import { encabezado } from '../../pages/encabezado';
import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';
import {
  decalogo,
  enlaceExterno,
  explicaciones,
  fuentes,
  indice,
  pancarta,
  referencias,
  seccion,
  tarjetaPlegable,
  tarjetasDeVideo,
} from '../comun/contenido/marcado';
import { AL_INICIO } from '../comun/direcciones';
import { paginaAlumno } from '../comun/pagina';
import { ASISTENTES } from './asistentes';
import { REFERENCIAS, REGLAS, VIDEOS } from './lecturas';
import { elaboracion, intercalado, recuerdo, repasos } from './marcado-memoria';
import { cornell, feynman, pomodoro } from './marcado-sesion';
import { TECNICAS } from './tecnicas';

const HERRAMIENTAS: Record<string, Markup> = {
  'tecnica-repeticion': repasos,
  'tecnica-recuerdo': recuerdo,
  'tecnica-pomodoro': pomodoro,
  'tecnica-feynman': feynman,
  'tecnica-cornell': cornell,
  'tecnica-intercalada': intercalado,
  'tecnica-elaboracion': elaboracion,
};

const FILTROS = [
  ['all', 'Todas las técnicas (8)'],
  ['memorize', 'Memorización a largo plazo'],
  ['time', 'Gestión del tiempo y foco'],
  ['comprehension', 'Comprensión profunda'],
  ['organize', 'Organización y síntesis'],
] as const;

const filtros = html`
<div id="te-filtros" class="tesmor-chips mb-3 py-1 narrow:-mx-4 narrow:flex-nowrap narrow:overflow-x-auto narrow:px-4" role="group" aria-label="Qué técnicas ver">${FILTROS.map(
  ([filtro, texto], lugar) =>
    html`<button type="button" class="te-filter-btn tesmor-chip" data-filter="${filtro}" aria-pressed="${String(lugar === 0)}">${texto}</button>`,
)}</div>`;

const tecnicas = TECNICAS.map(({ id, categoria, icono: dibujo, bloques, apps, fuentes: citas, ...cabeza }) =>
  tarjetaPlegable({
    ...cabeza,
    id,
    dibujo,
    clase: 'te-card',
    claseCabeza: 'te-card-header',
    datos: html` data-category="${categoria}"`,
    contenido: html`${explicaciones(bloques)}${HERRAMIENTAS[id]}
${apps && html`<p class="mt-4 text-sm"><strong>Apps recomendadas:</strong> ${apps}</p>`}${fuentes(citas)}`,
  }),
);

const asistentes = ASISTENTES.map(({ id, nombre, logo, etiqueta, texto, funciones, edad, prompt, sitio }) =>
  tarjetaPlegable({
    id,
    clase: 'te-ai-card',
    claseCabeza: 'te-ai-header',
    dibujo: html`<img src="${logo}" alt="" class="te-ai-logo" width="28" height="28" loading="lazy">`,
    titulo: nombre,
    texto,
    insignias: [etiqueta],
    contenido: html`
<h4 class="font-bold">Funciones educativas clave (2025–2026)</h4>
<ul class="mt-1 list-disc space-y-1 ps-5">${funciones.map((una) => html`<li>${una}</li>`)}</ul>
<p class="mt-3 text-sm"><strong>Edad:</strong> ${edad}</p>
<div class="my-4 rounded-control border border-line bg-sunken p-4">
<div class="flex flex-wrap items-center justify-between gap-2"><h4 class="font-bold">${prompt.titulo}</h4>
<button type="button" class="btn-copy-prompt tesmor-btn is-primary" data-target="${id}-prompt">${icono('content_copy')}Copiar Prompt</button></div>
<p id="${id}-prompt" class="mt-3 whitespace-pre-line">${prompt.texto}</p></div>
<a href="${sitio}"${enlaceExterno} class="tesmor-btn self-start">Abrir ${nombre}${icono('arrow_forward')}</a>`,
  }),
);

export default paginaAlumno({
  path: '/alumnos/tecnicas-estudio.html',
  title: 'Técnicas de estudio e IA — Tesmor',
  scripts: ['/js/alumno/tecnicas-estudio.js'],
  styles: ['/css/tecnicas-estudio.css'],
  contenido: html`${encabezado({
    titulo: 'Técnicas de estudio científicas e IA',
    texto: 'Aprovecha mejor el rato que estudias, con herramientas para usar hoy.',
    volver: AL_INICIO,
  })}
${pancarta({
  insignia: 'Neurociencia y alto rendimiento',
  titulo: 'Técnicas de estudio científicas y modelos de IA',
  texto:
    'Tesmor reúne ocho maneras de estudiar y lo que se sabe de cada una, con prompts para que la IA te ayude a pensar. Empieza con una sola.',
})}
${indice({
  clase: 'te-quick-nav',
  clasePastilla: 'te-nav-pill',
  secciones: [
    ['seccion-tecnicas', '8 técnicas científicas'],
    ['seccion-ia', 'Modelos de IA (2026)'],
    ['seccion-videos', 'Videos de autoridad'],
    ['seccion-buenas-practicas', 'Ética y buenas prácticas'],
    ['seccion-referencias', 'Citas académicas'],
  ],
})}
${seccion({
  id: 'seccion-tecnicas',
  titulo: 'Técnicas de aprendizaje basadas en evidencia',
  texto: 'Haz clic en cada tarjeta para explorar la técnica y utilizar su herramienta interactiva.',
  contenido: html`${filtros}${tecnicas}`,
})}
${seccion({
  id: 'seccion-ia',
  titulo: 'Modelos de inteligencia artificial para estudiantes',
  texto: 'Aprende a usar la IA como tu tutor socrático personal con prompts probados listos para copiar.',
  contenido: html`${asistentes}`,
})}
${seccion({
  id: 'seccion-videos',
  titulo: 'Videos y canales de máxima autoridad',
  texto: 'Están en inglés: activa los subtítulos en español.',
  contenido: tarjetasDeVideo(VIDEOS),
})}
${seccion({
  id: 'seccion-buenas-practicas',
  titulo: 'Decálogo del estudiante: uso ético y responsable de la IA',
  contenido: decalogo(REGLAS),
})}
${seccion({
  id: 'seccion-referencias',
  titulo: 'Referencias bibliográficas y fuentes científicas (normas APA)',
  contenido: referencias(REFERENCIAS),
})}
<section id="hoja-cornell" class="hidden print:block"></section>`,
});
