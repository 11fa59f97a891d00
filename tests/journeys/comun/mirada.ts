// Tells, inside a page, what a person sees of it, can reach and could press. Of an open dialog it sees that alone.
import type Swal from 'sweetalert2';
import { aLaVista, antepasados, dialogoAbierto, nombreDe, seVe, textoDe } from './a-la-vista';
import { centro, prometen, recordarPulsado } from './formularios';

export * from './a-mano';
export * from './formularios';
export { dialogoAbierto };

const MINIMO = 44;
const CONTROLES = 'button, summary, select, [role="button"], [role="menuitem"], [type="checkbox"], [type="radio"]';
/** Buttons that may open something. What sends a form, closes a dialog or answers a question doesn't. */
const ABREN =
  ':is(button, summary, [role="button"]:not(.fc *)):not([type="submit"], form button:not([type]), [data-close-modal], .swal2-popup *)';
/** Buttons that are tried at random, where none is called like a form. */
const INTENTOS = 10;
const CIERRA = /^(cerrar|cancelar|limpiar|(eliminar|quitar|borrar).*)$/i;
const AL_TACTO = `a[href], input, textarea, ${CONTROLES}`;
const MARCO = '#sidebar, #tesmor-top-panel, [data-portal="velmar"] nav, #velmar-header, [data-corner]';
/** Parts with an edge: a text that leaves one can still be read, but the page is broken. */
const CON_BORDE = 'button, .tesmor-btn, .tesmor-badge, .tesmor-card, .tesmor-notice, [role="dialog"]';

const fueraDeLado = ({ left, right }: DOMRect) => right <= 0 || left >= innerWidth;

const soloParaLectores = (elemento: Element) =>
  antepasados(elemento).some((uno) => {
    const { position, clipPath } = getComputedStyle(uno);
    return position === 'absolute' && (uno.clientWidth <= 1 || clipPath === 'inset(50%)');
  });

/** Names what is in front of the person: the dialog, or the parts of the page that show. */
export function situacion(): string {
  const dialogo = dialogoAbierto();
  const titulo = document.getElementById(dialogo?.getAttribute('aria-labelledby') ?? '');
  if (dialogo) return `dialog ${titulo?.textContent ?? dialogo.id}`;
  const partes = [...document.querySelectorAll('main > [id], main > * > [id]')].filter(seVe);
  const nombres = partes.map((parte) => `${parte.id}${parte.querySelector('tbody tr') ? ' with rows' : ''}`);
  return nombres.sort().join(', '); // the same parts in another order are the same view
}

/** Tells whether the page scrolls sideways, and for what. */
export function desbordes(): string[] {
  const { scrollWidth, clientWidth } = document.documentElement;
  if (scrollWidth <= clientWidth) return [];
  const anchos = [...document.body.querySelectorAll('*')].filter(
    (uno) => uno.getBoundingClientRect().right > clientWidth + 1,
  );
  return [`the page is ${scrollWidth} px wide, perhaps for ${anchos.slice(-2).map(nombreDe).join(', ')}`];
}

/** Finds the element that a text does not fit in: one that neither grows with it nor scrolls. */
function dondeNoCabe(dueno: Element, texto: DOMRect): Element | undefined {
  const holgura = Number.parseFloat(getComputedStyle(dueno).fontSize) / 5; // a letter's box is higher than its line
  let [aLoAncho, aLoAlto] = [true, true];
  for (const uno of antepasados(dueno)) {
    const { overflowX, overflowY, position } = getComputedStyle(uno);
    aLoAncho &&= !/auto|scroll/.test(overflowX);
    aLoAlto &&= !/auto|scroll/.test(overflowY);
    const marco = uno.getBoundingClientRect();
    const sale =
      (aLoAncho && (texto.right > marco.right + 1 || texto.left < marco.left - 1)) ||
      (aLoAlto && (texto.bottom > marco.bottom + holgura || texto.top < marco.top - holgura));
    const cierra = uno !== document.body && /hidden|clip/.test(overflowX + overflowY);
    if (sale && (cierra || uno.matches(CON_BORDE))) return uno;
    if (position === 'fixed') return undefined;
  }
  return undefined;
}

/** Tells whether a text's lines are closer together than its letters are high. */
function seEnciman([uno, otro]: DOMRectList): boolean {
  const paso = uno && otro ? otro.top - uno.top : 0;
  return !!uno && paso > 1 && paso < uno.height * 0.75;
}

const ES_CIFRA = /^[-+$\d.,:%/\s]+$/;

/** Tells whether a text is shortened on purpose, with "…". A figure without its end reads as another figure. */
function seAbrevia(texto: string, donde: Element): boolean {
  const { textOverflow, webkitLineClamp } = getComputedStyle(donde);
  return (textOverflow === 'ellipsis' || webkitLineClamp !== 'none') && !ES_CIFRA.test(texto);
}

interface Medida {
  /** Whether names may be shortened: computers show many beside each other, and the whole one at a press. */
  abreviando?: boolean;
}

/** Finds texts that can't be read: a part can neither be seen nor be scrolled to, or the lines lie over each other. */
function textosCortados({ abreviando }: Medida): string[] {
  const medida = document.createRange();
  const textos = document.createTreeWalker(aLaVista(), NodeFilter.SHOW_TEXT);
  const faltas: string[] = [];
  while (textos.nextNode()) {
    const { currentNode: texto } = textos;
    const dueno = texto.parentElement;
    if (!texto.textContent?.trim() || !dueno || !seVe(dueno) || soloParaLectores(dueno)) continue;
    medida.selectNodeContents(texto);
    const caja = medida.getBoundingClientRect();
    const corta = caja.width > 0 && !fueraDeLado(caja) && dondeNoCabe(dueno, caja);
    if (corta && !(abreviando && seAbrevia(texto.textContent, corta)))
      faltas.push(`${nombreDe(dueno)} does not fit in ${nombreDe(corta)}`);
    if (seEnciman(medida.getClientRects())) faltas.push(`the lines of ${nombreDe(dueno)} lie over each other`);
  }
  return faltas;
}

/** Names the element that has the keyboard, if it is outside the open dialog. */
function focoPerdido(): string | undefined {
  const { activeElement: actual } = document;
  const dialogo = dialogoAbierto();
  // The browser's own dialogs let the focus go on to the browser's own buttons.
  if (!dialogo || dialogo.contains(actual) || (dialogo.localName === 'dialog' && actual === document.body))
    return undefined;
  return nombreDe(actual ?? document.body);
}

const salidas = new Set<string>();
const notarFoco = () => {
  const donde = focoPerdido();
  if (donde) salidas.add(donde);
};

/** Starts to note, key by key, where the keyboard goes. Gives how many presses go once around the open dialog. */
export async function seguirFoco(): Promise<number> {
  if (!dialogoAbierto()) return 0;
  for (let vez = 0; vez < 30 && focoPerdido(); vez++) await dibujado(); // the focus is on its way
  salidas.clear();
  addEventListener('keydown', notarFoco, { capture: true });
  return aLaVista().querySelectorAll(AL_TACTO).length + 1;
}

export function salidasDelFoco(): string[] {
  removeEventListener('keydown', notarFoco, { capture: true });
  return [...salidas].map((una) => `the focus leaves the dialog for ${una}`);
}

/** Waits for the focus, which the dialog kit gives back a moment after it has closed: people press nothing sooner. */
export async function focoDeVuelta(): Promise<void> {
  const enCamino = () => !dialogoAbierto() && document.activeElement === document.body;
  for (let vez = 0; vez < 12 && enCamino(); vez++) await dibujado();
}

const esPalabraDeUnaFrase = (control: Element) =>
  control.matches('a') &&
  getComputedStyle(control).display === 'inline' &&
  control.parentElement?.textContent?.trim() !== control.textContent?.trim();

/** Tells whether a phone's open menu lies over the control. */
const bajoElMenu = (control: Element) =>
  document.querySelector('#sidebar.mobile-open') !== null && !control.closest('#sidebar');

/** Finds the passing notice, or the cover, that an element is part of: one that lies over a control goes by itself. */
const avisoDe = (elemento: Element) => elemento.closest('.tesmor-toast, #loading-overlay');

/** Finds controls that a thumb misses. Room around a control that answers to touch in its place counts too. */
export function blancosPequenos(): string[] {
  const responde = (control: Element, x: number, y: number) => {
    const tocado = document.elementsFromPoint(x, y).find((uno) => avisoDe(uno) === avisoDe(control));
    return !!tocado && (control.contains(tocado) || tocado.closest('label')?.control === control);
  };
  return [...aLaVista().querySelectorAll(AL_TACTO)].flatMap((control) => {
    if (!seVe(control) || soloParaLectores(control) || esPalabraDeUnaFrase(control) || bajoElMenu(control)) return [];
    control.scrollIntoView({ block: 'center', behavior: 'instant' });
    const caja = control.getBoundingClientRect();
    const [x, y, lejos] = [caja.x + caja.width / 2, caja.y + caja.height / 2, MINIMO / 2 - 2];
    const alcanza =
      (caja.width > MINIMO - 1 || (responde(control, x - lejos, y) && responde(control, x + lejos, y))) &&
      (caja.height > MINIMO - 1 || (responde(control, x, y - lejos) && responde(control, x, y + lejos)));
    return fueraDeLado(caja) || alcanza ? [] : `${nombreDe(control)} is too small to touch`;
  });
}

/** Gives the values that can be chosen in a control. A list's first option stands there before anybody chooses. */
const valoresDe = (control: Element, iguales: number) =>
  control instanceof HTMLSelectElement ? [...control.options].slice(1, iguales).map(({ value }) => value) : [''];

export interface Vista {
  nombre: string;
  /** Whether the page lies under a cover that goes by itself. */
  cubierta: boolean;
  enDialogo: boolean;
  /** Whether the page says that it is still at work. */
  ocupada: boolean;
  /** Control to press next, with the option to choose where it is a list. */
  siguiente: { llave: string; valor: string } | undefined;
  /** Controls that wait to be pressed. */
  pendientes: string[];
}

interface Eleccion {
  pulsados: string[];
  /** Controls of a kind that stand for all: rows repeat their buttons, and lists their options. */
  iguales: number;
  sinMarco?: boolean | undefined;
  /**
   * Only what may open a form counts, other than these. One stands for all that are called alike: "Editar" is in each row.
   */
  salvo?: string[] | undefined;
  /** Controls that waited before the last press. New ones come first, as the next press may take them away again. */
  esperaban: string[];
}

/** Looks at what is in front of the person, and marks the next control to press. */
export function mirar({ pulsados, iguales, sinMarco, salvo, esperaban }: Eleccion): Vista {
  document.querySelector('[data-por-pulsar]')?.removeAttribute('data-por-pulsar');
  const lugar = aLaVista();
  const pendientes = [...lugar.querySelectorAll<HTMLElement>(salvo ? ABREN : CONTROLES)].flatMap((control) => {
    const texto = salvo ? (textoDe(control).split(' ')[0] ?? '') : textoDe(control);
    const terminaria = /cerrar sesión/i.test(textoDe(control)) || (salvo && CIERRA.test(textoDe(control)));
    if (terminaria || control.matches(':disabled') || (sinMarco && control.closest(MARCO))) return [];
    if (!seVe(control) || fueraDeLado(control.getBoundingClientRect())) return [];
    const clase = `${lugar.id} ${control.localName} ${control.id || control.className}`;
    if (!control.id && pulsados.filter((uno) => uno.startsWith(clase)).length >= iguales) return [];
    return valoresDe(control, iguales)
      .map((valor) => ({ control, valor, llave: `${clase} ${control.id ? '' : texto} ${valor}` }))
      .filter(({ llave }) => !pulsados.includes(llave));
  });
  if (salvo) {
    const buenos = prometen(pendientes, salvo);
    if (buenos.length || pulsados.length >= INTENTOS) pendientes.splice(0, pendientes.length, ...buenos);
  }
  const primero = pendientes.find(({ llave }) => !esperaban.includes(llave)) ?? pendientes[0];
  if (primero) primero.control.dataset.porPulsar = textoDe(primero.control);
  return {
    nombre: situacion(),
    cubierta: document.getElementById('loading-overlay')?.checkVisibility() ?? false,
    enDialogo: dialogoAbierto() !== undefined,
    ocupada: ocupados().length > 0,
    siguiente: primero && { llave: primero.llave, valor: primero.valor },
    pendientes: pendientes.map(({ llave }) => llave),
  };
}

/** Gives the point to press if the control answers, stands still and is free: the runner's own look takes longer. */
export function puntoAMano(): { x: number; y: number } | undefined {
  const control = document.querySelector('[data-por-pulsar]');
  if (control) recordarPulsado(control);
  const punto = centro(control);
  const seMueve = document.getAnimations().some(({ playState }) => playState === 'running');
  const responde = !control?.closest('[aria-disabled="true"]');
  const libre = punto && control?.contains(document.elementFromPoint(punto.x, punto.y));
  return responde && !seMueve && libre ? punto : undefined;
}

/** Finds what moves longer than a blink, on a device that asks for less motion. */
export const movimientos = (): string[] =>
  document.getAnimations().flatMap((una) => {
    const { duration, iterations } = una.effect?.getComputedTiming() ?? {};
    const dura = Number(duration) * Number(iterations);
    const { target = null } = una.effect instanceof KeyframeEffect ? una.effect : {};
    return dura > 20 && target && seVe(target) ? `${nombreDe(target)} moves for ${dura} ms` : [];
  });

/** Waits until a change has been drawn, along with what follows the size of others. */
export const dibujado = (): Promise<void> =>
  new Promise((listo) => requestAnimationFrame(() => requestAnimationFrame(() => listo())));

/** Finds what does not fit, once the page has been drawn anew. */
export async function medir(medida: Medida = {}): Promise<string[]> {
  await dibujado();
  return [...desbordes(), ...textosCortados(medida)];
}

const QUIETO = `*, ::before, ::after {
  transition: none !important;
  content-visibility: visible !important;
}
[data-apartado] {
  display: none !important;
}`;

/** Keeps a dialog open that would close by itself, or lets it. */
function pararPlazo(parado: boolean): void {
  const kit = window.kits?.sweetalert2 as { default: Partial<typeof Swal> } | undefined;
  kit?.default[parado ? 'stopTimer' : 'resumeTimer']?.();
}

/** Holds the page: what moves is at its end at once, and what is out of view is drawn too. Or lets it go. */
export function detener(quieta: boolean): void {
  pararPlazo(quieta);
  for (const una of document.getAnimations()) una.finish();
  const hoja = new CSSStyleSheet();
  hoja.replaceSync(QUIETO);
  if (quieta) document.adoptedStyleSheets.push(hoja);
  else document.adoptedStyleSheets.pop();
  for (const uno of document.querySelectorAll('[data-apartado]')) uno.removeAttribute('data-apartado');
}

/** Takes away what is behind the open dialog until the page is let go: it has been looked at, and slows the rest. */
export function apartarFondo(): void {
  for (const uno of antepasados(aLaVista()))
    for (const vecino of uno.parentElement?.children ?? []) vecino.toggleAttribute('data-apartado', vecino !== uno);
}

const PROPIOS =
  / (id|for|name|value|href|src|title|alt|aria-(label|labelledby|describedby|controls)|data-[\w-]+(?=="\d))="[^"]+"/g;

/** Gives an element's markup without its own words and numbers. An empty one differs from one with words. */
const moldeDe = (elemento: Element) => elemento.outerHTML.replace(PROPIOS, ' $1').replace(/>[^<]+/g, '>x');

/** Takes away rows that differ from others in their words only, all but two. */
export function apartarRepetidos(lugar = aLaVista()): void {
  const moldes: string[] = [];
  for (const uno of lugar.children) {
    const molde = moldeDe(uno);
    if (moldes.filter((otro) => otro === molde).length >= 2) uno.setAttribute('data-apartado', '');
    else apartarRepetidos(uno);
    moldes.push(molde);
  }
}

export function ponerOscuro(oscuro: boolean): void {
  for (const uno of [document.documentElement, document.body]) uno.classList.toggle('tesmor-dark-theme', oscuro);
}

export const ponerTexto = (tamano: string) => document.documentElement.style.setProperty('font-size', tamano);

/** Gives every text that can be read on the page. */
export function textos(): string[] {
  const nodos = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  const leidos: string[] = [];
  while (nodos.nextNode()) {
    const { parentElement: dueno, textContent } = nodos.currentNode;
    const texto = textContent?.trim();
    if (texto && dueno && (dueno.localName === 'option' || seVe(dueno))) leidos.push(texto);
  }
  return leidos;
}

const AVISOS = '[role="alert"], [role="status"], [role="log"] .burbuja, .swal2-popup';
const viejos = new Set<Element>();
/** Texts of notices that have gone by themselves: on a slow phone, people have read them meanwhile. */
let pasados: string[] = [];
const seVa = (nodo: Node) => nodo instanceof Element && nodo.matches('.tesmor-toast.is-leaving');
const vigia = new MutationObserver((cambios) => {
  for (const { type, target, removedNodes } of cambios) {
    for (const nodo of removedNodes)
      if (seVa(nodo) && !viejos.has(nodo as Element)) pasados.push(nodo.textContent ?? '');
    if (seVa(target)) continue;
    for (const aviso of viejos)
      if (type === 'attributes' ? aviso === target : aviso.contains(target)) viejos.delete(aviso); // it was shown again
  }
});
vigia.observe(document, { subtree: true, childList: true, characterData: true, attributeFilter: ['class'] });

/** Takes the notices that stand there as read: only new ones count from here on. */
export function leerAvisos(): void {
  viejos.clear();
  pasados = [];
  for (const aviso of document.querySelectorAll(AVISOS)) if (seVe(aviso)) viejos.add(aviso);
}

/** Removes the notices that pass by themselves. */
export function quitarAvisos(): void {
  for (const aviso of document.querySelectorAll('.tesmor-toast')) aviso.remove();
}

/** Gives the new notices' texts. */
export const avisos = (): string => {
  const presentes = [...document.querySelectorAll(AVISOS)].filter((aviso) => seVe(aviso) && !viejos.has(aviso));
  return [...pasados, ...presentes.map(({ textContent }) => textContent)].join(' / ');
};

/** Finds the parts of the page that say that they are still at work. */
export const ocupados = (): string[] =>
  [...document.querySelectorAll('[aria-busy="true"], .animate-spin, .tesmor-skeleton, .swal2-loading')]
    .filter(seVe)
    .map(nombreDe);

const EJEMPLOS: Record<string, string> = {
  email: 'persona@ejemplo.mx',
  password: 'Clave.1234',
  tel: '5512345678',
  text: 'Prueba',
  textarea: 'Prueba',
};

const campos = () =>
  [...aLaVista().querySelectorAll<HTMLInputElement>('input, textarea')].filter(
    (campo) => campo.type in EJEMPLOS && !campo.readOnly && seVe(campo),
  );

/** Writes something likely into every empty field, as a person does before pressing the button. */
export function llenarCampos(): void {
  for (const campo of campos()) {
    if (campo.value) continue;
    campo.value = EJEMPLOS[campo.inputMode === 'numeric' ? 'tel' : campo.type] ?? '';
    campo.dispatchEvent(new Event('input', { bubbles: true }));
  }
}

/** Tells whether a message that could not leave waits in its conversation: then its field may be empty. */
const esperaEnSuConversacion = ({ type }: HTMLInputElement) =>
  type === 'textarea' && document.querySelector('[role="log"] [title="Pendiente de sincronizar"]') !== null;

/** Finds fields that lost what was written in them. A password may go. */
export const camposVaciados = (): string[] =>
  campos()
    .filter((campo) => !campo.value && campo.type !== 'password' && !esperaEnSuConversacion(campo))
    .map(nombreDe);
