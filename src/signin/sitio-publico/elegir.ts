/** Marks one of several elements as the active one. Buttons also say so to people who can't see them. */
export function activar(todos: Iterable<Element>, elegido?: Element): void {
  for (const uno of todos) {
    uno.classList.toggle('active', uno === elegido);
    if (uno.hasAttribute('aria-pressed')) uno.setAttribute('aria-pressed', String(uno === elegido));
  }
}

export const todos = (selector: string, dentro: ParentNode = document): HTMLElement[] => [
  ...dentro.querySelectorAll<HTMLElement>(selector),
];

/** Reads the number that a button carries in its markup; none means 0. */
export const numeroDe = (valor?: string): number => Number(valor) || 0;

/** Gives a place in a row that goes on at the other end. */
export const enRueda = (lugar: number, cuantos: number): number => (lugar + cuantos) % cuantos;
