import { expect, test, vi } from 'vitest';
import { pedirPrecios } from './precios';

test('who may charge, but not see what cycles cost, reads the usual prices', async () => {
  const concepto = { Id_Concepto: 3, Nombre: 'Credencial', Monto_Base: 90, Activo: true };
  const respuestas: Record<string, Response> = {
    conceptos: Response.json({ success: true, data: [concepto] }),
    'conceptos-ciclo': Response.json({ success: false }, { status: 403 }),
  };
  vi.stubGlobal('fetch', async (direccion: string) => respuestas[direccion.split('/').at(-1) ?? '']);
  expect((await pedirPrecios())('C1')).toMatchObject([{ nombre: 'Credencial', monto: 90 }]);
});
