/*
 * Puts content for the public site into its common frame of head, bar, menu of schools, main part
 * and footer, and returns it as a Page object. The bar is a function because its links differ from
 * page to page, while the footer is built once when the module loads. The pages share one script
 * and one stylesheet.
 */
import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import type { Page } from '../../../pages/page';
import { CORREO_DE_SOPORTE, ORIGEN_PUBLICO, TELEFONO_DE_SOPORTE } from '../../../runtime/ajustes';
import { direccionDeWhatsApp } from '../../../runtime/whatsapp';
import { menuInstituciones } from './instituciones';

/**
 * The front page names the root as its canonical address, ORIGEN_PUBLICO plus /, whereas
 * /cookies.html keeps its own path.
 */
export const PORTADA = '/conocenos.html';

const ENLACES_DEL_PIE = [
  [direccionDeWhatsApp(TELEFONO_DE_SOPORTE), `WhatsApp ${TELEFONO_DE_SOPORTE}`],
  [`mailto:${CORREO_DE_SOPORTE}`, CORREO_DE_SOPORTE],
  ['/privacidad.html', 'Aviso de privacidad'],
  ['/terminos.html', 'Términos y condiciones'],
  ['/cookies.html', 'Cookies'],
] as const;

interface PaginaPublica {
  /**
   * Starts with a slash, since it is joined straight to ORIGEN_PUBLICO.
   */
  path: string;
  title: string;
  /** The text that a search engine shows under the title. */
  descripcion: string;
  /** The bar's own links, by the place that each leads to. */
  enlaces: [direccion: string, nombre: string][];
  contenido: Markup;
}

/**
 * prepararBarra and prepararMenu find these elements by the id navbar and the classes nav-links
 * and hamburger, and do nothing when theirs are missing, so a rename here would switch them off
 * silently.
 */
const barra = (enlaces: PaginaPublica['enlaces']) => html`
<header id="navbar" class="sitio-barra">
<div class="sitio-ancho flex flex-wrap items-center gap-1">
<a class="marca" href="${PORTADA}"><span><img src="/IMG/LOGO.png" alt="" width="36" height="36" class="size-9 rounded-control"></span>Tesmor</a>
<nav id="enlaces" class="nav-links" aria-label="Secciones">${enlaces.map(([direccion, nombre]) => html`<a href="${direccion}">${nombre}</a>`)}</nav>
${menuInstituciones}
<button type="button" class="hamburger tesmor-hero-util-btn lg:hidden" aria-label="Menú" aria-expanded="false" aria-controls="enlaces">${icono('menu')}</button>
</div>
</header>`;

const pie = html`
<footer class="sitio-ancho flex flex-wrap items-center gap-x-6 gap-y-1 py-6 text-sm text-ink-2">
<p class="mr-auto max-sm:w-full">Tesmor · Control escolar</p>
${ENLACES_DEL_PIE.map(([direccion, nombre]) => html`<a class="inline-flex min-h-11 items-center wrap-anywhere underline underline-offset-4" href="${direccion}">${nombre}</a>`)}
</footer>`;

/** Makes a page for people who don't use the service yet, or want to know how it works. */
export const paginaPublica = ({ path, title, descripcion, enlaces, contenido }: PaginaPublica): Page => ({
  path,
  title,
  head: html`<meta name="description" content="${descripcion}">
<link rel="canonical" href="${ORIGEN_PUBLICO}${path === PORTADA ? '/' : path}">
`,
  scripts: ['/js/sitio-publico.js'],
  styles: ['/css/sitio-publico.css'],
  bodyClass: 'sitio',
  body: html`${barra(enlaces)}
<main class="sitio-hoja">${contenido}
</main>
${pie}`,
});
