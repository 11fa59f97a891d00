import { expect, test } from 'vitest';
import { direccionDeWhatsApp } from './whatsapp';

test.each([
  ['(55) 1234-5678', '525512345678'],
  ['+52 55 1234 5678', '525512345678'],
  ['5512345678', '525512345678'],
  ['+1 (915) 555-0142', '19155550142'],
])('WhatsApp finds %s', (telefono, numero) => {
  expect(direccionDeWhatsApp(telefono)).toBe(`https://wa.me/${numero}`);
});
