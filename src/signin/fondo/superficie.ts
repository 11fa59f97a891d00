/** Of the canvas that pages place for the background. */
export const CANVAS_ID = 'tesmor-neural-canvas';

export interface Circle {
  x: number;
  y: number;
  r: number;
}

type Stops = [at: number, color: string][];
/** A gradient from one circle to another. */
export type Glow = [from: Circle, to: Circle, stops: Stops];

export function radial(context: CanvasRenderingContext2D, [from, to, stops]: Glow): CanvasGradient {
  const gradient = context.createRadialGradient(from.x, from.y, from.r, to.x, to.y, to.r);
  for (const [at, color] of stops) gradient.addColorStop(at, color);
  return gradient;
}

export function disc(context: CanvasRenderingContext2D, { x, y, r }: Circle): void {
  context.beginPath();
  context.arc(x, y, r, 0, 2 * Math.PI);
}

/** Paints a picture that is never shown itself, only copied. */
export function paintOffScreen(
  { width, height }: { width: number; height: number },
  paint: (context: CanvasRenderingContext2D) => void,
): HTMLCanvasElement | undefined {
  const canvas = document.createElement('canvas');
  const context = canvas.getContext('2d');
  if (!context || !width || !height) return undefined;
  Object.assign(canvas, { width, height });
  paint(context);
  return canvas;
}
