/*
 * Reads the example of each phrase in FRASES, and expects one saying of its kind and sureness, or
 * none at all for "nada".
 */
import { expect, test } from 'vitest';
import { FRASES, leerFrases } from './frases';
import { aprenderPalabras } from './palabras';

test.each(FRASES)('the phrase "%s" says "%s" as surely as %i in "%s"', (_, dice, seguro, ejemplo) => {
  const { dichos } = leerFrases(aprenderPalabras([])(ejemplo.split(' | ')));
  const deLaClase = dichos.filter((uno) => dice === 'nada' || (uno.dice === dice && uno.seguro === seguro));
  expect(deLaClase).toHaveLength(dice === 'nada' ? 0 : 1);
});
