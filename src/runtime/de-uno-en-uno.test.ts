import { expect, test } from 'vitest';
import { deUnoEnUno, siNadieLoHace } from './de-uno-en-uno';

test('the phone app, whose browser has no locks, does one thing after the other, also after one that fails', async () => {
  const hechos: string[] = [];
  const hacer = (que: string) => async () => {
    hechos.push(`${que} empieza`);
    await new Promise((listo) => setTimeout(listo));
    hechos.push(`${que} acaba`);
    if (que === 'la primera') throw new Error('sin red');
  };
  const primera = deUnoEnUno('cartas', hacer('la primera'));
  const segunda = deUnoEnUno('cartas', hacer('la segunda'));
  await siNadieLoHace('cartas', hacer('la ronda'));
  await siNadieLoHace('lecturas', hacer('otra cola'));
  await expect(primera).rejects.toThrow('sin red');
  await segunda;
  expect(hechos.filter((hecho) => !hecho.startsWith('otra cola'))).toEqual([
    'la primera empieza',
    'la primera acaba',
    'la segunda empieza',
    'la segunda acaba',
  ]);
  await siNadieLoHace('cartas', hacer('la ronda'));
  expect(hechos.at(-1)).toBe('la ronda acaba');
});
