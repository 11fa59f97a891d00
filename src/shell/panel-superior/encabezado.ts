import { quitarLimitesDeAncho } from './ancho-completo';
import { atenderMenuUsuario } from './menu-usuario';
import { colocarPanel, completarPanel } from './panel-en-pagina';
import { propiedadesDelTema, resolveModuleHeroTheme } from './tema';

const NUNCA = ':not(#global-student-selector, .md\\:hidden)';
const CANDIDATOS = [
  '.tesmor-hero-header',
  '#dashboard-header-bar',
  '.header-container',
  'header.page-header',
  '.page-header-card',
];
const ALREDEDOR_DEL_TITULO =
  '.tesmor-hero-header, #dashboard-header-bar, .header-container, header, .tesmor-menisco, .glass-panel, .bento-card';
const BARRAS_VIEJAS =
  'header.tesmor-header:not(.tesmor-hero-header), .tesmor-legacy-mobile-bar, main > .md\\:hidden, body > .md\\:hidden';

const OSCURAS = [
  'bg-gradient-to-br',
  'bg-gradient-to-r',
  'from-tesmor-primary',
  'via-blue-500',
  'to-tesmor-secondary',
  'text-white',
  'bg-slate-900',
  'bg-blue-600',
];
const TEXTO_CLARO = ['text-white', 'text-white/80', 'text-white/90', 'text-blue-100'];
const CONSERVA_TEXTO_CLARO = 'button, a, .badge, .rounded-full, .w-10, .w-11, .w-12, .w-13, .w-14';

const crear = (clases: string, ...hijos: Node[]) => {
  const elemento = document.createElement('div');
  elemento.className = clases;
  elemento.append(...hijos);
  return elemento;
};

/** Hides bars that pages brought for phones before the top panel existed. Their menu buttons go on working by class. */
function apartarBarrasViejas() {
  for (const barra of document.querySelectorAll(BARRAS_VIEJAS)) {
    if (barra.closest('.tesmor-hero-header') || barra.classList.contains('tesmor-top-panel')) continue;
    barra.classList.add('tesmor-legacy-mobile-bar');
    for (const boton of barra.querySelectorAll('#mobile-menu-btn')) {
      boton.removeAttribute('id');
      boton.classList.add('mobile-menu-btn');
    }
  }
}

const raizDelContenido = (principal: Element): Element =>
  principal.querySelector('.tesmor-main-content') ??
  principal.querySelector(':scope > div:not(.md\\:hidden, .fixed, .tesmor-top-panel)') ??
  principal;

function alrededorDelTitulo(principal: Element, contenido: Element): Element | null {
  const titulo = contenido.querySelector('h1, h2');
  if (!titulo) return null;
  const cercano = titulo.closest(ALREDEDOR_DEL_TITULO);
  if (cercano && cercano !== principal && principal.contains(cercano)) return cercano;
  let subida = titulo.parentElement;
  while (subida && subida !== contenido && subida !== principal && subida.parentElement !== contenido)
    subida = subida.parentElement;
  return subida === contenido || subida === principal ? null : subida;
}

function encontrarOCrear(principal: Element): HTMLElement {
  const candidato = principal.querySelector<HTMLElement>(CANDIDATOS.map((clase) => clase + NUNCA).join());
  if (candidato) return candidato;
  const contenido = raizDelContenido(principal);
  const porTitulo = alrededorDelTitulo(principal, contenido);
  if (porTitulo instanceof HTMLElement && porTitulo.matches(NUNCA)) return porTitulo;
  const nuevo = crear('tesmor-hero-header mb-6');
  contenido.prepend(nuevo);
  return nuevo;
}

/** Makes the header's ground light, and so its light texts dark. */
function aclarar(encabezado: Element) {
  if (!OSCURAS.some((clase) => encabezado.classList.contains(clase))) return;
  encabezado.classList.remove(...OSCURAS);
  for (const texto of encabezado.querySelectorAll('*')) {
    if (!TEXTO_CLARO.some((clase) => texto.classList.contains(clase)) || texto.closest(CONSERVA_TEXTO_CLARO)) continue;
    texto.classList.remove(...TEXTO_CLARO);
    texto.classList.add(texto.localName === 'p' ? 'text-slate-600' : 'text-slate-900');
  }
}

function quitarBordeTricolor({ style }: HTMLElement) {
  if (!style.borderImage && !style.borderImageSource) return;
  style.borderImage = 'none';
  style.borderBottom = '';
}

const esAdornoViejo = ({ classList, childElementCount }: Element) =>
  classList.contains('narel-tricolor-line') ||
  (classList.contains('absolute') && (classList.contains('pointer-events-none') || childElementCount === 0));

function envolverContenido(encabezado: Element) {
  if (encabezado.querySelector('.tesmor-hero-body')) return;
  const hijos = [...encabezado.children].filter(
    (hijo) => !hijo.matches('.tesmor-hero-backdrop, .tesmor-hero-top-strip'),
  );
  const enFila = hijos.length > 1 ? ' flex flex-col md:flex-row md:items-center justify-between gap-4' : '';
  encabezado.append(crear(`tesmor-hero-body${enFila}`, ...hijos));
  encabezado.classList.remove(
    'md:flex-row',
    'sm:flex-row',
    'lg:flex-row',
    'items-center',
    'md:items-center',
    'justify-between',
  );
}

function ponerFondo(encabezado: Element) {
  if (encabezado.querySelector('.tesmor-hero-backdrop')) return;
  const fondo = crear('tesmor-hero-backdrop', crear('tesmor-hero-glow'), crear('tesmor-hero-topline'));
  fondo.setAttribute('aria-hidden', 'true');
  encabezado.prepend(fondo);
}

function vestir(encabezado: HTMLElement) {
  for (const adorno of [...encabezado.children]) {
    if (!adorno.matches('.tesmor-hero-backdrop, .tesmor-hero-body') && esAdornoViejo(adorno)) adorno.remove();
  }
  envolverContenido(encabezado);
  ponerFondo(encabezado);
  const cuerpo = encabezado.querySelector('.tesmor-hero-body');
  if (cuerpo?.childElementCount === 0 && !cuerpo.textContent?.trim()) encabezado.style.display = 'none';
}

/**
 * Brings the page's own header and the top panel into the one form that every page has. Pages built with the
 * portals' layouts come in that form already: there it only binds the user menu. It can run again at any time.
 */
export function standardizeSectionHeroHeader(): Element | undefined {
  document.body.classList.add('tesmor-floating-shell-ready');
  const principal = document.querySelector('main.tesmor-main') ?? document.querySelector('main');
  if (!principal) return undefined;
  quitarLimitesDeAncho(principal);
  const inmersivo = principal.querySelector('.feed-header');
  if (inmersivo && !principal.querySelector('.tesmor-hero-top-strip')) return inmersivo;

  apartarBarrasViejas();
  const tema = resolveModuleHeroTheme();
  const { encabezado: deEncabezado, comunes } = propiedadesDelTema(tema);
  const encabezado = encontrarOCrear(principal);
  aclarar(encabezado);
  encabezado.classList.add('tesmor-hero-header');
  for (const [nombre, valor] of Object.entries({ ...comunes, ...deEncabezado }))
    encabezado.style.setProperty(nombre, valor);
  quitarBordeTricolor(encabezado);
  const panel = colocarPanel(principal, encabezado);
  vestir(encabezado);
  for (const [nombre, valor] of Object.entries(comunes)) panel.style.setProperty(nombre, valor);
  completarPanel(panel, tema);
  for (const repetido of encabezado.querySelectorAll('#user-fullname, #user-role')) repetido.remove();
  atenderMenuUsuario(panel);
  return encabezado;
}
