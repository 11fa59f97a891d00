// What the page shows follows from the choice, the class on the table and the draft. Whoever changes one of them calls
// `dibujar`; each part of the page says once how it is drawn.

const partes: (() => unknown)[] = [];

export const alDibujar = (parte: () => unknown): void => void partes.push(parte);

export function dibujar(): void {
  for (const parte of partes) parte();
}
