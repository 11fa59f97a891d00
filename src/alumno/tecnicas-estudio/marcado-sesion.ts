import { campo } from '../../pages/campo';
import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';
import { herramienta, nota } from '../comun/contenido/marcado';

const DURACIONES = [
  ['study', 1500, 'Estudio (25 min)'],
  ['deep', 3000, 'Enfoque profundo (50 min)'],
  ['short', 300, 'Descanso corto (5 min)'],
  ['long', 900, 'Descanso largo (15 min)'],
] as const;

const punto = html`<span class="te-streak-dot"></span>`;

export const pomodoro: Markup = herramienta({
  titulo: 'Temporizador Pomodoro Tesmor',
  etiqueta: html`<span class="flex items-center gap-2 text-sm">Racha: <span id="pomo-dots" class="flex gap-1.5" role="img" aria-label="0 de 4 bloques">${punto}${punto}${punto}${punto}</span></span>`,
  contenido: html`
<div id="pomo-duraciones" class="tesmor-segments bg-surface" role="group" aria-label="Duración">${DURACIONES.map(
    ([modo, segundos, texto], lugar) =>
      html`<button type="button" class="te-pomo-mode-btn text-balance" data-mode="${modo}" data-time="${segundos}" aria-pressed="${String(lugar === 0)}">${texto}</button>`,
  )}</div>
<p id="pomo-display" class="num my-4 text-center text-6xl font-bold" role="timer">25:00</p>
<div class="flex flex-wrap justify-center gap-2"><button type="button" id="btn-pomo-start" class="tesmor-btn is-primary is-big">${icono('play_arrow')}Iniciar sesión</button>
<button type="button" id="btn-pomo-pause" class="tesmor-btn is-big hidden">${icono('pause')}Pausar</button>
<button type="button" id="btn-pomo-reset" class="tesmor-btn is-big">${icono('refresh')}Reiniciar</button></div>
<p class="mt-3 text-center text-sm text-ink-2">Deja esta página abierta para oír el aviso. Si bloqueas el celular, el tiempo sigue contando, pero no suena.</p>`,
});

const SE_GUARDA = nota('Lo que escribes se guarda en este dispositivo y solo aparece con tu cuenta.');

export const feynman: Markup = herramienta({
  titulo: 'Lienzo Interactivo de Simplificación Feynman',
  etiqueta: html`<button type="button" id="btn-feynman-copy" class="tesmor-btn">${icono('content_copy')}Copiar mi Explicación</button>`,
  contenido: html`
<div class="grid gap-3">${campo({
    id: 'feynman-concept',
    etiqueta: '1. Concepto o tema complejo a dominar:',
    atributos: html`autocomplete="off" placeholder="Ej: La inflación"`,
  })}${campo({
    id: 'feynman-simple',
    etiqueta: '2. Mi explicación sencilla (como para un niño de 12 años, sin palabras difíciles):',
    largo: true,
    atributos: html`autocomplete="off" rows="5" placeholder="Ej: Es cuando casi todo sube de precio y con el mismo dinero te alcanza para menos."`,
  })}${campo({
    id: 'feynman-analogy',
    etiqueta: '3. Analogía o metáfora de la vida diaria:',
    atributos: html`autocomplete="off" placeholder="Ej: Es como si cada mes tu mochila se encogiera un poco: cabe menos, aunque sea la misma."`,
  })}</div>${SE_GUARDA}`,
});

export const cornell: Markup = herramienta({
  titulo: 'Bloc Digital Cornell',
  etiqueta: html`<button type="button" id="btn-print-cornell" class="tesmor-btn">${icono('print')}Imprimir / Guardar PDF</button>`,
  contenido: html`
<div class="flex flex-wrap items-end gap-3"><div class="min-w-0 flex-[1_1_240px]">${campo({
    id: 'cornell-title',
    etiqueta: 'Título',
    atributos: html`autocomplete="off" value="Física II — Leyes de la Termodinámica" placeholder="Materia / Tema de la clase..."`,
  })}</div><span id="cornell-date-badge" class="tesmor-badge mb-2.5">Fecha de hoy</span></div>
<div class="mt-3 grid gap-3 md:grid-cols-[35fr_65fr]">${campo({
    id: 'cornell-cues',
    etiqueta: 'Palabras Clave & Preguntas',
    largo: true,
    atributos: html`autocomplete="off" rows="6" placeholder="Ej: ¿Por qué se enfría el café?"`,
  })}${campo({
    id: 'cornell-notes-content',
    etiqueta: 'Notas de Clase / Explicación',
    largo: true,
    atributos: html`autocomplete="off" rows="6" placeholder="Ej: El calor pasa de lo más caliente a lo más frío, hasta que los dos quedan a la misma temperatura."`,
  })}</div>
<div class="mt-3">${campo({
    id: 'cornell-summary-content',
    etiqueta: 'Resumen Final (Con tus propias palabras)',
    largo: true,
    atributos: html`autocomplete="off" rows="3" placeholder="Ej: El calor siempre viaja hacia lo frío; por eso el café se enfría y el cuarto se calienta un poquito."`,
  })}</div>${SE_GUARDA}`,
});
