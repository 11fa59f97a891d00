// Draws the atoms as spheres, which are copies of one picture for each kind.
import type { Atomo } from './molecula';
import { CLASES_DE_ATOMO, type ClaseDeAtomo, PALETA } from './paleta';
import { type Brillo, type Circulo, disco, pintarAparte, radial } from './superficie';

const LADO = 96;
const MEDIO_LADO = LADO / 2;
/** Radius of the sphere inside its picture; the rest is for shadow and glow. */
const RADIO = 20;

/** Gives a circle of the picture, measured from its centre in radiuses of the sphere. */
const circulo = (r: number, x = 0, y = 0): Circulo => ({
  x: MEDIO_LADO + x * RADIO,
  y: MEDIO_LADO + y * RADIO,
  r: r * RADIO,
});

function capasDe(clase: ClaseDeAtomo): Brillo[] {
  const { core, inner, mid, deep, shadow, glow } = PALETA[clase];
  const [luzX, luzY] = [-0.36, -0.36];
  return [
    [
      circulo(0.2, 0, 0.22),
      circulo(1.25, 0, 0.22),
      [
        [0, 'rgba(15, 23, 42, 0.18)'],
        [0.55, 'rgba(37, 99, 235, 0.06)'],
        [1, 'rgba(37, 99, 235, 0)'],
      ],
    ],
    [
      circulo(0.6),
      circulo(2),
      [
        [0, `rgba(${glow}, 0.35)`],
        [0.6, `rgba(${glow}, 0.08)`],
        [1, `rgba(${glow}, 0)`],
      ],
    ],
    [
      circulo(0.08, luzX, luzY),
      circulo(1),
      [
        [0, core],
        [0.2, inner],
        [0.55, mid],
        [0.85, deep],
        [1, shadow],
      ],
    ],
    [
      circulo(0, luzX, luzY),
      circulo(0.36, luzX, luzY),
      [
        [0, 'rgba(255, 255, 255, 0.95)'],
        [0.5, 'rgba(255, 255, 255, 0.45)'],
        [1, 'rgba(255, 255, 255, 0)'],
      ],
    ],
  ];
}

const pintarClase = (clase: ClaseDeAtomo) =>
  pintarAparte({ width: LADO, height: LADO }, (contexto) => {
    for (const capa of capasDe(clase)) {
      contexto.fillStyle = radial(contexto, capa);
      disco(contexto, capa[1]);
      contexto.fill();
    }
    contexto.strokeStyle = `rgba(${PALETA[clase].glow}, 0.45)`;
    contexto.lineWidth = 1.4;
    disco(contexto, circulo(1));
    contexto.stroke();
  });

export function prepararEsferas() {
  const sprites = new Map(CLASES_DE_ATOMO.map((clase) => [clase, pintarClase(clase)]));

  return function pintarEsfera(contexto: CanvasRenderingContext2D, atomo: Atomo): void {
    const { type, projX, projY } = atomo;
    const r = atomo.baseRadius * atomo.scale * (1 + 0.08 * Math.sin(atomo.phase));
    if (r < 1.2) return;
    const sprite = sprites.get(type);
    if (sprite) {
      const mitad = (r * MEDIO_LADO) / RADIO;
      contexto.drawImage(sprite, projX - mitad, projY - mitad, 2 * mitad, 2 * mitad);
    } else {
      contexto.fillStyle = PALETA[type].mid;
      disco(contexto, { x: projX, y: projY, r });
      contexto.fill();
    }
  };
}
