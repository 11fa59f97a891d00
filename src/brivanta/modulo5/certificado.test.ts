/*
 * Checks the certificate in a bare page body: which day it is dated, whose name and folio it
 * carries, and what its QR picture encodes. Storage and body are made anew before each test, so no
 * name or text carries over.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { renderizarCertificadoOficial } from './certificado';

const leer = (id: string) => document.getElementById(id)?.textContent;

beforeEach(() => {
  localStorage.clear();
  document.body.innerHTML =
    '<div id="certificateContainer" class="hidden"><p id="certNombreUsuario"></p><p id="certFolio"></p><p id="certFecha"></p><img id="certQrImg"></div>';
});

test.each([
  ['2026-03-05', '5 de marzo de 2026'],
  [new Date(2026, 2, 5, 21, 30).toISOString(), '5 de marzo de 2026'],
  ['2026-03-05 23:59:00', '5 de marzo de 2026'],
  ['pronto', '13 de octubre de 2026'],
  [null, '13 de octubre de 2026'],
])('a course finished on %s is dated %s', (fecha, dia) => {
  // Ten at night by local time, when the UTC day may already be the 14th: the cases without a
  // readable date must still give the 13th.
  vi.useFakeTimers({ now: new Date(2026, 9, 13, 22) });
  renderizarCertificadoOficial({ fecha });
  expect(leer('certFecha')).toBe(dia);
});

test('a certificate names its holder, else whoever is signed in, and its code holds the folio', () => {
  renderizarCertificadoOficial();
  expect([leer('certNombreUsuario'), leer('certFolio')]).toEqual(['Participante acreditado', 'TESMOR-2026-50H']);
  localStorage.setItem('tesmor_curso_user', '{"nombre":"Ana <b>"}');
  renderizarCertificadoOficial({ nombre: '  ', folio: ' A/1 +2 ' });
  expect([leer('certNombreUsuario'), leer('certFolio')]).toEqual(['Ana <b>', 'A/1 +2']);
  // Reading the parameter undoes one layer of encoding, and the folio's own layer must remain.
  const { searchParams } = new URL((document.getElementById('certQrImg') as HTMLImageElement).src);
  expect(searchParams.get('data')).toBe(`${location.origin}/verificar-certificado?folio=A%2F1%20%2B2`);
});
