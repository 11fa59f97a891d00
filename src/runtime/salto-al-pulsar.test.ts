import { expect, test } from 'vitest';
import { esperar } from './esperar';
import { evitarSaltoAlPulsar } from './salto-al-pulsar';

test('the press that ends a word leaves the page where it is; one that began to drag something has no say later', async () => {
  evitarSaltoAlPulsar();
  document.body.innerHTML = '<input>';
  const { body } = document;
  const terminarPalabra = () => body.dispatchEvent(new Event('compositionend'));
  body.scrollTop = 100;
  document.querySelector('input')?.focus();
  body.dispatchEvent(new Event('mousedown'));
  body.scrollTop = 0;
  terminarPalabra();
  expect(body.scrollTop).toBe(100);
  await esperar(0);
  body.scrollTop = 500;
  terminarPalabra();
  expect(body.scrollTop).toBe(500);
});
