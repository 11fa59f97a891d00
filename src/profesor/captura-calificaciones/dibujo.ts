// Redraws the page. It shows the choice, the loaded class and the unsaved grades: whoever changes one of them calls
// `dibujar`. Each part of the page registers once how it is drawn.

const partes: (() => unknown)[] = [];

export const alDibujar = (parte: () => unknown): void => void partes.push(parte);

export function dibujar(): void {
  for (const parte of partes) parte();
}
