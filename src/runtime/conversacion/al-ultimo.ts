/** So near the end nobody is reading older messages. */
const CERCA = 40;

/** Shows the newest message, and stays with it. */
export const irAlUltimo = (area: HTMLElement): void => area.scrollTo(0, area.scrollHeight);

/** A little of the message before shows that there is one. */
const AIRE = 12;

/** What has come is read from this message on. Where all of it fits, the newest message stands in sight as well. */
export function leerDesde(area: HTMLElement, mensaje: Element): void {
  const bajo = mensaje.getBoundingClientRect().top - area.getBoundingClientRect().top;
  area.scrollTo(0, area.scrollTop + bajo - AIRE);
  area.dispatchEvent(new Event('scroll')); // before anything that follows the newest one
}

/** The newest message stays in sight when others come or the keyboard takes room. Who reads older ones stays there. */
export function seguirAlUltimo(area: HTMLElement): void {
  let sigue = true;
  area.addEventListener('scroll', () => {
    sigue = area.scrollHeight - area.scrollTop - area.clientHeight < CERCA;
  });
  const vigia = new ResizeObserver(() => sigue && irAlUltimo(area));
  for (const parte of [area, ...area.children]) vigia.observe(parte);
}
