// Paints the light blue ground behind the molecule.
import type { Tamano } from './molecula';
import { type Brillo, pintarAparte, radial } from './superficie';

const SIN_DEGRADADOS = '#eef5fc';

function brillosDe({ width, height }: Tamano): Brillo[] {
  const menor = 0.65 * Math.min(width, height);
  const circulo = (x: number, y: number, r: number) => ({ x: x * width, y: y * height, r });
  return [
    [
      circulo(0.5, 0.45, 80),
      circulo(0.5, 0.5, 0.85 * Math.max(width, height)),
      [
        [0, '#ffffff'],
        [0.4, '#f2f8fe'],
        [0.75, '#e5f1fc'],
        [1, '#deebf8'],
      ],
    ],
    [
      circulo(0.15, 0.2, 20),
      circulo(0.15, 0.2, menor),
      [
        [0, 'rgba(81, 155, 233, 0.16)'],
        [0.6, 'rgba(81, 155, 233, 0.04)'],
        [1, 'rgba(81, 155, 233, 0)'],
      ],
    ],
    [
      circulo(0.85, 0.8, 20),
      circulo(0.85, 0.8, menor),
      [
        [0, 'rgba(2, 132, 199, 0.12)'],
        [0.5, 'rgba(212, 74, 89, 0.05)'],
        [1, 'rgba(212, 74, 89, 0)'],
      ],
    ],
  ];
}

/** Paints the ground once for a window's size, and gives what copies it into a frame. */
export function pintarTelon(tamano: Tamano) {
  const { width, height } = tamano;
  const copia = pintarAparte(tamano, (contexto) => {
    for (const brillo of brillosDe(tamano)) {
      contexto.fillStyle = radial(contexto, brillo);
      contexto.fillRect(0, 0, width, height);
    }
  });
  return (contexto: CanvasRenderingContext2D): void => {
    if (copia) {
      contexto.drawImage(copia, 0, 0, width, height);
      return;
    }
    contexto.fillStyle = SIN_DEGRADADOS;
    contexto.fillRect(0, 0, width, height);
  };
}
