import { expect, test } from 'vitest';
import { leerHoraTecleada } from './hora-tecleada';

test.each([
  ['2:00', '14:00'],
  ['0530', '17:30'],
  ['0:15', '00:15'],
  ['12:30', '12:30'],
  ['6', '06:00'],
  ['8:00', '08:00'],
  ['pronto', ''],
])("%j is an hour of the school's day", (escrito, hora) => expect(leerHoraTecleada(escrito)).toBe(hora));
