/** The id of the background's canvas, which pages may place themselves. */
export const ID_LIENZO = 'tesmor-neural-canvas';

export interface Circulo {
  x: number;
  y: number;
  r: number;
}

type Paradas = [en: number, color: string][];
/** A gradient from one circle to another. */
export type Brillo = [desde: Circulo, hasta: Circulo, paradas: Paradas];

export function radial(contexto: CanvasRenderingContext2D, [desde, hasta, paradas]: Brillo): CanvasGradient {
  const degradado = contexto.createRadialGradient(desde.x, desde.y, desde.r, hasta.x, hasta.y, hasta.r);
  for (const [en, color] of paradas) degradado.addColorStop(en, color);
  return degradado;
}

export function disco(contexto: CanvasRenderingContext2D, { x, y, r }: Circulo): void {
  contexto.beginPath();
  contexto.arc(x, y, r, 0, 2 * Math.PI);
}

/** Paints a picture that is never shown itself, only copied. */
export function pintarAparte(
  { width, height }: { width: number; height: number },
  pintar: (contexto: CanvasRenderingContext2D) => void,
): HTMLCanvasElement | undefined {
  const lienzo = document.createElement('canvas');
  const contexto = lienzo.getContext('2d');
  if (!contexto || !width || !height) return undefined;
  Object.assign(lienzo, { width, height });
  pintar(contexto);
  return lienzo;
}
