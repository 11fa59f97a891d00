import { expect, test, vi } from 'vitest';
import { pedirPrecios, proximoDia } from './precios';

test('who may charge, but not set prices, charges what a server tells him', async () => {
  const concepto = { Id_Concepto: 3, Nombre: 'Credencial', Monto_Base: 90, Activo: true };
  const respuestas: Record<string, Response> = {
    conceptos: Response.json({ success: true, data: [concepto] }),
    'conceptos-ciclo': Response.json({ success: false }, { status: 403 }),
  };
  vi.stubGlobal('fetch', async (direccion: string) => respuestas[direccion.split('/').at(-1) ?? '']);
  expect((await pedirPrecios())('C1')).toMatchObject([{ nombre: 'Credencial', monto: 90 }]);
});

test.each([
  [15, '2026-10-13', '2026-10-15'],
  [13, '2026-10-13', '2026-10-13'],
  [5, '2026-10-13', '2026-11-05'],
  [5, '2026-12-13', '2027-01-05'],
  [31, '2026-11-02', '2026-11-30'],
  [31, '2027-01-31', '2027-01-31'],
  [30, '2027-02-01', '2027-02-28'],
])('the next day %i from %s on is %s', (dia, desde, proximo) => {
  expect(proximoDia(dia, desde)).toBe(proximo);
});
