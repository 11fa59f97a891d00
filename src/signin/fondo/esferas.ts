// Every sphere is a copy of its kind's one picture.
import type { Atom } from './molecula';
import { ATOM_KINDS, type AtomKind, PALETTE } from './paleta';
import { type Circle, disc, type Glow, paintOffScreen, radial } from './superficie';

const SPRITE_SIZE = 96;
const SPRITE_HALF = SPRITE_SIZE / 2;
/** Radius of the sphere inside its picture; the rest is for shadow and glow. */
const SPRITE_REF_RADIUS = 20;

/** A circle of the picture, measured from its centre in radiuses of the sphere. */
const circle = (r: number, x = 0, y = 0): Circle => ({
  x: SPRITE_HALF + x * SPRITE_REF_RADIUS,
  y: SPRITE_HALF + y * SPRITE_REF_RADIUS,
  r: r * SPRITE_REF_RADIUS,
});

function layersOf(kind: AtomKind): Glow[] {
  const { core, inner, mid, deep, shadow, glow } = PALETTE[kind];
  const [lightX, lightY] = [-0.36, -0.36];
  return [
    [
      circle(0.2, 0, 0.22),
      circle(1.25, 0, 0.22),
      [
        [0, 'rgba(15, 23, 42, 0.18)'],
        [0.55, 'rgba(37, 99, 235, 0.06)'],
        [1, 'rgba(37, 99, 235, 0)'],
      ],
    ],
    [
      circle(0.6),
      circle(2),
      [
        [0, `rgba(${glow}, 0.35)`],
        [0.6, `rgba(${glow}, 0.08)`],
        [1, `rgba(${glow}, 0)`],
      ],
    ],
    [
      circle(0.08, lightX, lightY),
      circle(1),
      [
        [0, core],
        [0.2, inner],
        [0.55, mid],
        [0.85, deep],
        [1, shadow],
      ],
    ],
    [
      circle(0, lightX, lightY),
      circle(0.36, lightX, lightY),
      [
        [0, 'rgba(255, 255, 255, 0.95)'],
        [0.5, 'rgba(255, 255, 255, 0.45)'],
        [1, 'rgba(255, 255, 255, 0)'],
      ],
    ],
  ];
}

const buildAtomSprite = (kind: AtomKind) =>
  paintOffScreen({ width: SPRITE_SIZE, height: SPRITE_SIZE }, (context) => {
    for (const layer of layersOf(kind)) {
      context.fillStyle = radial(context, layer);
      disc(context, layer[1]);
      context.fill();
    }
    context.strokeStyle = `rgba(${PALETTE[kind].glow}, 0.45)`;
    context.lineWidth = 1.4;
    disc(context, circle(1));
    context.stroke();
  });

export function prepareSpheres() {
  const sprites = new Map(ATOM_KINDS.map((kind) => [kind, buildAtomSprite(kind)]));

  return function drawMolecularSphere(context: CanvasRenderingContext2D, atom: Atom): void {
    const { type, projX, projY } = atom;
    const r = atom.baseRadius * atom.scale * (1 + 0.08 * Math.sin(atom.phase));
    if (r < 1.2) return;
    const sprite = sprites.get(type);
    if (sprite) {
      const half = (r * SPRITE_HALF) / SPRITE_REF_RADIUS;
      context.drawImage(sprite, projX - half, projY - half, 2 * half, 2 * half);
    } else {
      context.fillStyle = PALETTE[type].mid;
      disc(context, { x: projX, y: projY, r });
      context.fill();
    }
  };
}
