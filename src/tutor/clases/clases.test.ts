import { expect, test } from 'vitest';
import { direccionDeWhatsApp, tonoDeAsistencia } from './clase';

test.each([
  [0, 'bad'],
  [74, 'bad'],
  [75, 'warn'],
  [84.9, 'warn'],
  [85, 'ok'],
])('an attendance of %s is %s', (asistencia, tono) => {
  expect(tonoDeAsistencia(asistencia)).toBe(tono);
});

test.each(['(55) 1234-5678', '+52 55 1234 5678', '5512345678'])('WhatsApp finds %s', (telefono) => {
  expect(direccionDeWhatsApp(telefono)).toBe('https://wa.me/525512345678');
});
