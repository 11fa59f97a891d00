import { expect, test } from 'vitest';
import { crearEscena } from './escena';
import type { Tamano } from './molecula';

/** Gives the radiuses of the spheres that a scene draws, in the order of its atoms' depth. */
function esferasDe(escena: ReturnType<typeof crearEscena>): number[] {
  const dibujadas: number[] = [];
  const nada = () => {};
  escena.dibujar({
    arc: (_x: number, _y: number, r: number) => dibujadas.push(r),
    beginPath: nada,
    fill: nada,
    stroke: nada,
    moveTo: nada,
    lineTo: nada,
  } as unknown as CanvasRenderingContext2D);
  return dibujadas;
}

function escenaEn(tamano: Tamano) {
  const escena = crearEscena();
  escena.ajustar(tamano);
  return escena;
}

test.each([
  [700, 38],
  [768, 72],
])('a window %i px wide holds %i atoms', (width, atomos) => {
  expect(esferasDe(escenaEn({ width, height: 800 }))).toHaveLength(atomos);
});

test('a phone that hides its address bar keeps the molecule, a window of another width gets a new one', () => {
  const escena = escenaEn({ width: 360, height: 700 });
  const antes = esferasDe(escena);
  escena.ajustar({ width: 360, height: 760 });
  expect(esferasDe(escena)).toEqual(antes);
  escena.ajustar({ width: 363, height: 760 });
  expect(esferasDe(escena)).not.toEqual(antes);
});
