import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';
import type { Page } from '../../pages/page';
import { AULA, type Modulo, moduloNumero, paginaDeModulo } from './modulos';
import { paginaDelCurso } from './pagina';
import { type Leccion, reproductor } from './reproductor';

const UNIDADES = 4;

interface Unidad {
  titulo: string;
  /** Running text stands in a `<div class="curso-texto">`. */
  contenido: Markup;
}

interface PaginaDeModulo {
  modulo: number;
  leccion: Leccion;
  /** Content above the lesson, whatever unit is shown. */
  antes?: Markup;
  /** Reading in the first two, the laboratory in the third. The written part and the exam follow by themselves. */
  unidades: [Unidad, Unidad, Unidad];
  /** The fields are made by `campo` and `casilla` of `pages/campo`; `modulos.ts` has their ids. */
  parteA: { titulo: string; explicacion: string; campos: Markup[] };
  /** Content below the exam. */
  despues?: Markup;
}

const evaluacion = ({ numero, horas, examen }: Modulo, { parteA, despues }: PaginaDeModulo): Unidad => ({
  titulo: 'Parte A y examen',
  contenido: html`
<section class="curso-tarjeta">
<h3>Parte A: ${parteA.titulo}</h3>
<p class="text-ink-2">${parteA.explicacion}</p>
<div id="parteA" class="parte-a">${parteA.campos}
</div>
</section>
<h3 class="mt-10 text-xl">Examen final</h3>
<div id="avisoExamen" role="status"></div>
<div id="${examen.contenedor}" class="examen"></div>
<div class="my-5 flex"><button type="button" id="${examen.boton}" class="tesmor-btn btn-primary is-primary is-big max-sm:w-full">${icono('award_star')}Calificar y acreditar Módulo ${numero} (${horas} horas)</button></div>
<div id="${examen.resultado}" class="hidden" role="status"></div>
${despues}`,
});

const paso = (numero: number) => html`
<button type="button" id="pillUnidad${numero}" class="step-pill${numero === 1 && ' active'}" data-unidad="${numero}"${numero === 1 && html` aria-current="step"`}>Unidad ${numero}</button>`;

const seccion = ({ titulo, contenido }: Unidad, numero: number) => html`
<section id="unidad${numero}" class="module-section${numero > 1 && ' hidden'}" aria-labelledby="tituloUnidad${numero}">
<h2 id="tituloUnidad${numero}" tabindex="-1">${titulo}</h2>
${contenido}
${numero < UNIDADES && html`<button type="button" class="tesmor-btn mt-6" data-unidad="${numero + 1}">Seguir a la unidad ${numero + 1}${icono('arrow_forward')}</button>`}
</section>`;

/** A module's page: its lesson, and four units of which one is shown. */
export function paginaDeModuloCon(contenido: PaginaDeModulo): Page {
  const modulo = moduloNumero(contenido.modulo);
  const { numero, titulo, horas, guion } = modulo;
  const unidades = [...contenido.unidades, evaluacion(modulo, contenido)];
  return paginaDelCurso({
    path: paginaDeModulo(numero),
    title: `Módulo ${numero}: ${titulo} - Brivanta`,
    scripts: ['/brivanta/js/brivanta-evaluacion-engine.js', `/brivanta/js/${guion}.js`],
    acciones: html`<a class="tesmor-btn is-quiet" href="${AULA}">${icono('arrow_back')}Aula virtual</a>`,
    contenido: html`
<header class="curso-titulo">
<p>Módulo ${numero} · ${horas} horas</p>
<h1>${titulo}</h1>
</header>
${contenido.antes}
${reproductor(numero, contenido.leccion)}
<nav class="curso-pasos" aria-label="Unidades">${unidades.map((_, lugar) => paso(lugar + 1))}
</nav>
${unidades.map((unidad, lugar) => seccion(unidad, lugar + 1))}`,
  });
}
