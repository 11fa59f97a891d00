// Makes room for the assistant's drawer beside the page, where both fit. The page gives some of it, the menu most.

/** Key of the assistant's conversation and of whether its drawer is open. In what people write quotes are not bare. */
export const CHARLA = 'tesmor_chat_html';
const ABIERTO = '"abierto":true';

/** Class of pages on which the drawer never opens by itself. */
export const SIN_ASISTENTE = 'sin-asistente';
const CON_ASISTENTE = 'con-asistente';

/** Event that tells that the page has more room, or less, and is to be laid out anew. */
export const OTRO_LUGAR = 'tesmor:otro-lugar';

/** Width at which the page, with the menu as a rail, keeps as much as it has on a small laptop. */
const PAGINA_Y_CAJON = '(min-width: 1240px)';
const MENU_PAGINA_Y_CAJON = '(min-width: 1640px)';

const tieneClase = (clase: string) => document.body.classList.contains(clase);

export const sinAsistente = (): boolean => tieneClase(SIN_ASISTENTE);

export const cabeAlLado = (): boolean => !sinAsistente() && matchMedia(PAGINA_Y_CAJON).matches;

/** Runs when the window has become too narrow for both. */
export const alNoCaber = (hacer: () => void): void =>
  matchMedia(PAGINA_Y_CAJON).addEventListener('change', ({ matches }) => matches || hacer());

export const hayLugar = (): boolean => tieneClase(CON_ASISTENTE);

/** Whether the page can't spare the room that an open menu takes. */
export const pideAncho = (): boolean =>
  tieneClase('pide-ancho') || (hayLugar() && !matchMedia(MENU_PAGINA_Y_CAJON).matches);

/** Keeps room for a drawer that was open on the page before, so that nothing moves when it comes. */
export function guardarLugar(): void {
  if (cabeAlLado() && localStorage.getItem(CHARLA)?.includes(ABIERTO)) document.body.classList.add(CON_ASISTENTE);
}

export function hacerLugar(seHace: boolean): void {
  if (hayLugar() === seHace) return;
  document.body.classList.toggle(CON_ASISTENTE, seHace);
  dispatchEvent(new Event(OTRO_LUGAR));
}
