/** Makes one of several things the active one. Buttons also tell who can't see it. */
export function activar(todos: Iterable<Element>, elegido?: Element): void {
  for (const uno of todos) {
    uno.classList.toggle('active', uno === elegido);
    if (uno.hasAttribute('aria-pressed')) uno.setAttribute('aria-pressed', String(uno === elegido));
  }
}

export const todos = (selector: string, dentro: ParentNode = document): HTMLElement[] => [
  ...dentro.querySelectorAll<HTMLElement>(selector),
];

/** The number that a button carries in its markup, or the first one. */
export const numeroDe = (valor?: string): number => Number(valor) || 0;

/** A place in a row that goes on at the other end. */
export const enRueda = (lugar: number, cuantos: number): number => (lugar + cuantos) % cuantos;
