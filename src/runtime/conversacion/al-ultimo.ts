/** Pixels from the end within which nobody is reading older messages. */
const CERCA = 40;

/** Scrolls, and says so at once: the browser says it a frame later, when more may stand below. */
function irA(area: HTMLElement, lugar: number): void {
  area.scrollTo(0, lugar);
  area.dispatchEvent(new Event('scroll'));
}

export const irAlUltimo = (area: HTMLElement): void => irA(area, area.scrollHeight);

/** Pixels of the message before that stay in sight, to show that there is one. */
const AIRE = 12;

/**
 * Scrolls to the first message to read: a question, or its answer where there is little room below the question. Where
 * all that follows fits, the newest one stands in sight as well.
 */
export function leerDesde(area: HTMLElement, mensaje: Element): void {
  const estorba = mensaje.matches('.is-mia') && mensaje.clientHeight > area.clientHeight / 4;
  const primero = (estorba && mensaje.nextElementSibling) || mensaje;
  const tapado = visualViewport?.offsetTop ?? 0; // an iPhone's keyboard pushes the page up
  const bajo = primero.getBoundingClientRect().top - Math.max(area.getBoundingClientRect().top, tapado);
  irA(area, area.scrollTop + bajo - AIRE);
}

/** Keeps the newest message in sight when others come or the keyboard takes room, but not for who reads older ones. */
export function seguirAlUltimo(area: HTMLElement): void {
  let sigue = true;
  let lugar = 0;
  area.addEventListener('scroll', ({ isTrusted }) => {
    if (isTrusted && area.scrollTop === lugar) return; // heard already
    lugar = area.scrollTop;
    sigue = area.scrollHeight - area.scrollTop - area.clientHeight < CERCA;
  });
  const vigia = new ResizeObserver(() => sigue && irAlUltimo(area));
  for (const parte of [area, ...area.children]) vigia.observe(parte);
}
