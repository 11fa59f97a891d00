import { expect, test } from 'vitest';
import { direccionDeWhatsApp } from './whatsapp';

test.each(['(55) 1234-5678', '+52 55 1234 5678', '5512345678'])('WhatsApp finds %s', (telefono) => {
  expect(direccionDeWhatsApp(telefono)).toBe('https://wa.me/525512345678');
});
