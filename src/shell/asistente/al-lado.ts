// The assistant's drawer stands beside the page where there is room for both. The page gives it some, the menu most.

/** Under this key the assistant keeps its conversation, and whether its drawer is open. What people write has no bare quotes. */
export const CHARLA = 'tesmor_chat_html';
const ABIERTO = '"abierto":true';

/** On pages of this class the drawer never opens by itself. */
export const SIN_ASISTENTE = 'sin-asistente';
const CON_ASISTENTE = 'con-asistente';

/** Who hears this lays the page out anew: it has more room, or less. */
export const OTRO_LUGAR = 'tesmor:otro-lugar';

/** With the menu as a rail the page keeps as much as it has on a small laptop. */
const PAGINA_Y_CAJON = '(min-width: 1240px)';
const MENU_PAGINA_Y_CAJON = '(min-width: 1640px)';

const tieneClase = (clase: string) => document.body.classList.contains(clase);

export const sinAsistente = (): boolean => tieneClase(SIN_ASISTENTE);

export const cabeAlLado = (): boolean => !sinAsistente() && matchMedia(PAGINA_Y_CAJON).matches;

/** The window has become too narrow for both. */
export const alNoCaber = (hacer: () => void): void =>
  matchMedia(PAGINA_Y_CAJON).addEventListener('change', ({ matches }) => matches || hacer());

export const hayLugar = (): boolean => tieneClase(CON_ASISTENTE);

/** The page can't spare the room that an open menu takes. */
export const pideAncho = (): boolean =>
  tieneClase('pide-ancho') || (hayLugar() && !matchMedia(MENU_PAGINA_Y_CAJON).matches);

/** The drawer that was open on the page before has its room from the first drawing on: nothing moves when it comes. */
export function guardarLugar(): void {
  if (cabeAlLado() && localStorage.getItem(CHARLA)?.includes(ABIERTO)) document.body.classList.add(CON_ASISTENTE);
}

export function hacerLugar(seHace: boolean): void {
  if (hayLugar() === seHace) return;
  document.body.classList.toggle(CON_ASISTENTE, seHace);
  dispatchEvent(new Event(OTRO_LUGAR));
}
