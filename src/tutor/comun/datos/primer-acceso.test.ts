import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import { activarTutor, leerHijoPorActivar } from './primer-acceso';

test("a family's phone stays the one that the school knows when a guardian opens the account on it", async () => {
  abrirPagina('https://orvic318.tesmor.example/tutor/login.html', { tesmor_device_id: 'DEV_1' });
  const servidor = vi.fn(async (_: string, __: RequestInit) => Response.json({ success: true }));
  vi.stubGlobal('fetch', servidor);
  const hijo = leerHijoPorActivar({ idAlumnado: 7, token: 't' });
  await activarTutor(hijo, { nombre: 'Rosa', telefono: '5512345678', email: '', password: '' });
  expect(new Headers(servidor.mock.lastCall?.[1].headers).get('X-Device-Id')).toBe('DEV_1');
});
