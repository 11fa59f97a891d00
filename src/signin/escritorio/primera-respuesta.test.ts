import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { servidorDelPlantel } from './plantel';
import { pedirEntrada } from './primera-respuesta';

test('the server of the machine’s school is asked for that school, whichever host shows the page', async () => {
  abrirPagina('https://tolmera.tesmor.example/login-desktop.html', { tesmor_tenant_id: 'orvic318' });
  const servidor = vi.fn(async (_direccion: string, _opciones: RequestInit) => Response.json({ success: true }));
  vi.stubGlobal('fetch', servidor);
  await pedirEntrada(servidorDelPlantel(), { identifier: 'direccion', password: 'x' });
  expect(servidor.mock.calls[0]).toEqual([
    'https://orvic318.tesmor.example/api/v2/auth/personal',
    expect.objectContaining({ headers: expect.objectContaining({ 'X-Tenant-ID': 'orvic318' }) }),
  ]);
});
