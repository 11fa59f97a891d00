import { expect, test } from 'vitest';
import { leerEstado, leerMetodo } from './vocabulario';

test.each([
  ['ASISTENCIA', 'Asistió', 'asistieron', 'asistio', 'ok'],
  [' presente ', 'Asistió', 'asistieron', 'asistio', undefined],
  ['Asistió', 'Asistió', 'asistieron', 'asistio', 'ok'],
  ['asistió', undefined, undefined, 'asistio', undefined],
  ['Entró', 'Entrada', 'asistieron', 'asistio', 'ok'],
  ['ENTRO', 'Entrada', undefined, 'asistio', undefined],
  ['Entró con retraso', 'Retardo', 'retrasos', undefined, 'warn'],
  ['retraso', 'Retardo', 'retrasos', 'asistio', undefined],
  ['Faltó', 'Faltó', 'faltas', 'falto', 'bad'],
  ['FALTÓ', undefined, undefined, 'falto', undefined],
  ['No asistio', undefined, undefined, 'falto', undefined],
  ['Justificado', 'Justificado', undefined, undefined, undefined],
  ['', 'Sin registro', undefined, undefined, undefined],
  ['EN TRÁMITE', undefined, undefined, undefined, undefined],
])('“%s” reads %s, counts as %s, ticks %s', (escrito, texto, cuenta, casilla, fondo) => {
  const estado = leerEstado(escrito);
  expect([estado.texto, estado.cuenta, estado.casilla, estado.fondo]).toEqual([texto, cuenta, casilla, fondo]);
});

test('the first method that the words name is the one', () => {
  expect(leerMetodo('qr manual')).toMatchObject({ etiqueta: 'QR' });
  expect(leerMetodo(' fax ')).toEqual({ titulo: 'Registro de asistencia', detalle: 'FAX' });
  expect(leerMetodo('').detalle).toBe('No especificado');
});
