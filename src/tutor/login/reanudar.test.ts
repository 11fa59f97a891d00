import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina, enElTelefono } from '../../runtime/pagina-de-prueba';
import { reanudarSesion } from './reanudar';

const ENTRADA = 'https://orvic318.tesmor.example/tutor/login.html';
const PORTAL = '/tutor/dashboard.html';
const DE_TUTOR = { tesmor_tutor_token: 't', tesmor_token: 't', tesmor_cached_tutor: '{}' };
const NADIE = new TypeError('Failed to fetch');

let destino: string | undefined;
let respuesta: object;

beforeEach(() => {
  destino = undefined;
  vi.spyOn(location, 'replace').mockImplementation((a) => {
    destino = String(a);
  });
  for (const salida of ['debug', 'warn'] as const) vi.spyOn(console, salida).mockReturnValue();
  vi.stubGlobal('fetch', async () => {
    if (respuesta instanceof Error) throw respuesta;
    return Response.json(respuesta, { status: 'message' in respuesta ? 401 : 200 });
  });
});

test.each<[string, Record<string, string>, object, string | undefined]>([
  ['a guardian', DE_TUTOR, { tutor: { id: 3 } }, PORTAL],
  ['a guardian by number', { tesmor_token: 't' }, { role: 6, user: { id: 3 } }, PORTAL],
  ['staff whose role has that number', { tesmor_token: 't', tesmor_user_role: '6' }, { role: '6' }, undefined],
  ['a student', { tesmor_token: 't' }, { user: { role: 'alumno' } }, undefined],
  ['nobody any more', DE_TUTOR, { message: 'Tu sesión expiró.' }, undefined],
  ['nobody, because there is no answer', DE_TUTOR, NADIE, PORTAL],
  ['nobody, on a device that keeps no guardian', { tesmor_token: 't' }, NADIE, undefined],
  ['a guardian, beside a student', { ...DE_TUTOR, tesmor_alumno_token: 'a' }, { tutor: {} }, undefined],
])('the server knows %s: it goes to the portal or stays on the form', async (_, guardado, contestada, portal) => {
  respuesta = contestada;
  abrirPagina(ENTRADA, guardado);
  await reanudarSesion();
  expect(destino).toBe(portal);
});

test('who signs out stays on the form, and leaves the role of somebody else', async () => {
  respuesta = { tutor: {} };
  abrirPagina(`${ENTRADA}?logout=true`, { ...DE_TUTOR, tesmor_user_role: 'alumno' });
  const telefono = enElTelefono({ ...DE_TUTOR, tesmor_device_id: 'd' });
  await reanudarSesion();
  expect(destino).toBeUndefined();
  expect({ ...localStorage }).toEqual({ tesmor_user_role: 'alumno' });
  expect(Object.fromEntries(telefono)).toEqual({ tesmor_device_id: 'd' });
});
