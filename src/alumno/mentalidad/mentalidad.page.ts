import { encabezado } from '../../pages/encabezado';
import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';
import { pestanas } from '../../pages/pestanas';
import { enlaceExterno, pancarta } from '../comun/contenido/marcado';
import { AL_INICIO } from '../comun/direcciones';
import { paginaAlumno } from '../comun/pagina';
import { MENTALIDAD_DATA } from './contenido';

type Datos = typeof MENTALIDAD_DATA;

const libro = ({ titulo, autor, imagen, descripcion, aprendizajes, enlaceOficial }: Datos['libros'][number]) => html`
<article class="tesmor-card flex flex-col overflow-hidden">
<div class="relative"><img src="${imagen}" alt="${titulo}" width="400" height="320" class="aspect-5/4 w-full object-cover max-sm:aspect-2/1">
<h3 class="absolute inset-x-0 bottom-0 bg-linear-to-t from-deep from-50% to-transparent px-4 pt-12 pb-3 text-lg text-on-deep">${titulo}</h3></div>
<div class="flex flex-1 flex-col gap-3 p-4"><p class="text-sm text-ink-2">Por ${autor}</p><p>${descripcion}</p>
<div><h4 class="text-sm font-bold">Aprendizajes Clave:</h4>
<ul class="mt-1 space-y-1.5 text-sm">${aprendizajes.map((uno) => html`<li class="flex gap-2"><span class="text-ok-ink">${icono('check')}</span>${uno}</li>`)}</ul></div>
<a href="${enlaceOficial}"${enlaceExterno} class="tesmor-btn mt-auto w-full" aria-label="Saber más de ${titulo}">Saber más</a></div>
</article>`;

const creador = ({
  nombre,
  plataforma,
  tema,
  imagen,
  descripcion,
  enlace,
  destacado,
}: Datos['influencers'][number]) => html`
<a href="${enlace}"${enlaceExterno} class="tesmor-card flex items-start gap-4 p-4 hover:border-edge">
<img src="${imagen}" alt="${nombre}" width="72" height="72" class="size-18 flex-none rounded-full">
<span class="min-w-0 wrap-anywhere"><span class="flex flex-wrap items-center gap-x-2 gap-y-1"><strong class="text-lg">${nombre}</strong>${destacado && html`<span class="tesmor-badge is-info">Recomendado Tesmor</span>`}</span>
<span class="block text-xs font-semibold text-ink-2 uppercase">${tema} • ${plataforma}</span><span class="mt-1 block">${descripcion}</span></span>
</a>`;

const rutina = ({ titulo, icono: dibujo, descripcion, tag }: Datos['rutinas'][number]) => html`
<article class="tesmor-card relative overflow-hidden p-4">
<span class="absolute -right-3 -bottom-5 text-[6rem] max-sm:text-[4rem] text-action-soft" aria-hidden="true">${icono(dibujo)}</span>
<div class="relative"><div class="flex items-start justify-between"><span class="grid size-11 place-items-center rounded-control bg-action-soft text-xl text-action-ink">${icono(dibujo)}</span><span class="tesmor-badge">${tag}</span></div>
<h3 class="mt-3 text-lg">${titulo}</h3><p class="mt-1">${descripcion}</p></div>
</article>`;

const panel = (titulo: string, texto: string, id: string, columnas: string, tarjetas: Markup[]) => html`
<h2 class="text-xl">${titulo}</h2><p class="text-sm text-ink-2">${texto}</p>
<div id="${id}" class="mt-4 grid grid-cols-1 gap-4 ${columnas}">${tarjetas}</div>`;

const { libros, influencers, rutinas } = MENTALIDAD_DATA;

export default paginaAlumno({
  path: '/alumnos/mentalidad.html',
  title: 'Mentalidad — Tesmor',
  scripts: ['/js/alumno/mentalidad.js'],
  contenido: html`${encabezado({
    titulo: 'Mentalidad y desarrollo personal',
    texto: 'Biblioteca élite, podcasts curados y rutinas de alto rendimiento.',
    volver: AL_INICIO,
  })}
${pancarta({
  insignia: 'Tesmor exclusivo',
  titulo: html`Hackea tu mente.<br>Construye tu futuro.`,
  texto:
    'El éxito no es suerte, es una habilidad que se entrena. Aquí encontrarás conocimiento validado para cambiar tus hábitos, mejorar tus finanzas y desarrollar una mentalidad imparable.',
})}
${pestanas('Qué quieres ver', [
  {
    id: 'tab-libros',
    idBoton: 'btn-tab-libros',
    texto: html`${icono('menu_book')}Biblioteca élite`,
    contenido: panel(
      'Lecturas obligatorias',
      'Conocimiento atemporal que no te enseñan en la escuela regular.',
      'libros-container',
      'sm:grid-cols-2 xl:grid-cols-4',
      libros.map(libro),
    ),
  },
  {
    id: 'tab-influencers',
    idBoton: 'btn-tab-influencers',
    texto: html`${icono('mic')}Podcasts y creadores`,
    contenido: panel(
      'Cura tu algoritmo',
      'Sigue a personas que potencien tu desarrollo profesional y personal.',
      'influencers-container',
      'lg:grid-cols-2',
      influencers.map(creador),
    ),
  },
  {
    id: 'tab-rutinas',
    idBoton: 'btn-tab-rutinas',
    texto: html`${icono('bolt')}Hacks y rutinas`,
    contenido: panel(
      'Hacks diarios',
      'Sistemas accionables para salir de la procrastinación.',
      'hacks-container',
      'lg:grid-cols-3',
      rutinas.map(rutina),
    ),
  },
])}`,
});
