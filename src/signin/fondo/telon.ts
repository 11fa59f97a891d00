// The light blue ground behind the molecule.
import type { Size } from './molecula';
import { type Glow, paintOffScreen, radial } from './superficie';

const WITHOUT_GRADIENTS = '#eef5fc';

function glowsOf({ width, height }: Size): Glow[] {
  const smaller = 0.65 * Math.min(width, height);
  const corner = (x: number, y: number, r: number) => ({ x: x * width, y: y * height, r });
  return [
    [
      corner(0.5, 0.45, 80),
      corner(0.5, 0.5, 0.85 * Math.max(width, height)),
      [
        [0, '#ffffff'],
        [0.4, '#f2f8fe'],
        [0.75, '#e5f1fc'],
        [1, '#deebf8'],
      ],
    ],
    [
      corner(0.15, 0.2, 20),
      corner(0.15, 0.2, smaller),
      [
        [0, 'rgba(81, 155, 233, 0.16)'],
        [0.6, 'rgba(81, 155, 233, 0.04)'],
        [1, 'rgba(81, 155, 233, 0)'],
      ],
    ],
    [
      corner(0.85, 0.8, 20),
      corner(0.85, 0.8, smaller),
      [
        [0, 'rgba(2, 132, 199, 0.12)'],
        [0.5, 'rgba(212, 74, 89, 0.05)'],
        [1, 'rgba(212, 74, 89, 0)'],
      ],
    ],
  ];
}

/** Paints the ground once for this size, and gives what copies it into a frame. */
export function rebuildBackgroundCache(size: Size) {
  const { width, height } = size;
  const cache = paintOffScreen(size, (context) => {
    for (const glow of glowsOf(size)) {
      context.fillStyle = radial(context, glow);
      context.fillRect(0, 0, width, height);
    }
  });
  return (context: CanvasRenderingContext2D): void => {
    if (cache) {
      context.drawImage(cache, 0, 0, width, height);
      return;
    }
    context.fillStyle = WITHOUT_GRADIENTS;
    context.fillRect(0, 0, width, height);
  };
}
