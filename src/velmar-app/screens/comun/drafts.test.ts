/*
 * Checks how `emptied` treats each field of a form after saving.
 */
import { expect, test } from 'vitest';
import { emptied } from './drafts';

test('a saved form is empty, but for what was written while it was being saved', () => {
  const blank = { titulo: '', minutos: '30' };
  const saved = { titulo: 'Llamar al proveedor', minutos: '45' };
  expect(emptied(saved, saved, blank)).toEqual(blank);
  // Only the title differs from `saved`, so it stays, while '45' goes back to '30'.
  const next = { ...saved, titulo: 'Llamar al banco' };
  expect(emptied(next, saved, blank)).toEqual({ titulo: 'Llamar al banco', minutos: '30' });
});
