import { expect, test } from 'vitest';
import { createScene } from './escena';
import type { Size } from './molecula';

/** Radiuses of the spheres that a scene draws, in the order of its atoms' depth. */
function spheresOf(scene: ReturnType<typeof createScene>): number[] {
  const drawn: number[] = [];
  const nothing = () => {};
  scene.draw({
    arc: (_x: number, _y: number, r: number) => drawn.push(r),
    ...{ beginPath: nothing, fill: nothing, stroke: nothing, moveTo: nothing, lineTo: nothing },
  } as unknown as CanvasRenderingContext2D);
  return drawn;
}

function sceneIn(size: Size) {
  const scene = createScene();
  scene.resize(size);
  return scene;
}

test.each([
  [700, 38],
  [768, 72],
])('a window %i px wide holds %i atoms', (width, atoms) => {
  expect(spheresOf(sceneIn({ width, height: 800 }))).toHaveLength(atoms);
});

test('a phone that hides its address bar keeps the molecule, a window of another width gets a new one', () => {
  const scene = sceneIn({ width: 360, height: 700 });
  const before = spheresOf(scene);
  scene.resize({ width: 360, height: 760 });
  expect(spheresOf(scene)).toEqual(before);
  scene.resize({ width: 363, height: 760 });
  expect(spheresOf(scene)).not.toEqual(before);
});
