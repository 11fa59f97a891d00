import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../pagina-de-prueba';

const que = ['TUTOR', null, 'Junta', 'Los esperamos el jueves.'];
const contestar = (estado: number) => async () => Response.json({ success: estado === 200 }, { status: estado });
const callar = () => Promise.reject(new TypeError('Failed to fetch'));
const tardar = vi.fn(() => new Promise(() => {}));

beforeEach(() => {
  abrirPagina('https://tesmor.example/admin/caja-notificaciones.html');
  sessionStorage.clear();
  vi.resetModules();
  vi.spyOn(console, 'warn').mockReturnValue();
});

test.each([
  ['was accepted', contestar(200), true, false],
  ['was refused', contestar(400), true, false],
  ['got no answer', callar, true, true],
  ['broke the server', contestar(500), true, true],
  ['is still on its way when the page is closed', tardar, true, true],
  ['could not leave the device', callar, false, false],
])('what %s: the next page asks before it goes again', async (_, servidor, hayRed, sinNoticia) => {
  vi.stubGlobal('fetch', servidor);
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(hayRed);
  const { pedir } = await import('../peticiones/pedir');
  const { enviarUnaVez } = await import('./enviar');
  const fin = enviarUnaVez({ que, enviar: () => pedir('/api/x', { cuerpo: {} }) }).catch(() => {});
  await (servidor === tardar ? vi.waitFor(() => expect(tardar).toHaveBeenCalled()) : fin);
  vi.resetModules();
  const { estaSinNoticia } = await import('./enviar');
  expect(estaSinNoticia({ que })).toBe(sinNoticia);
  expect(estaSinNoticia({ que: [...que.slice(0, 3), 'Los esperamos el viernes.'] })).toBe(false);
});
