import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';

const servidor = await abrirPrueba();
const { pedir, clave } = servidor;

async function entrar(email: string) {
  const { token, galletas } = await pedir('POST', '/api/curso/auth/login', { email, password: clave });
  const conToken = { authorization: `Bearer ${token}` };
  return {
    galletas,
    avance: () => pedir('GET', '/api/curso/auth/progreso', undefined, conToken),
    acreditar: (modulo: number, score: number) =>
      pedir('POST', '/api/curso/auth/progreso', { modulo, score }, conToken),
  };
}

test('modules are credited in order, from 80 per cent on, and once', async () => {
  const { avance, acreditar } = await entrar(' CURSO@tesmor.example ');
  expect(await acreditar(2, 90)).toMatchObject({ estado: 409, message: 'Acredita primero el Módulo 1.' });
  expect(await acreditar(1, 75)).toMatchObject({ estado: 409, success: false });
  const primera = await acreditar(1, 90);
  expect(primera).toMatchObject({ success: true, porcentajeAvance: 20, moduloSiguiente: 2 });
  expect(await acreditar(1, 100)).toEqual(primera);
  expect((await avance()).progreso).toMatchObject({ M1_Completado: true, M2_Completado: false, ScorePromedio: 90 });
});

test('the fifth module brings the certificate', async () => {
  const { avance, acreditar } = await entrar('avance@tesmor.example');
  expect((await avance()).progreso).toMatchObject({ ScorePromedio: 92.5, FolioCertificado: null });
  await acreditar(4, 80);
  const { folioCertificado, estadoCertificado } = await acreditar(5, 80);
  expect(estadoCertificado).toBe('APROBADO');
  expect((await avance()).progreso.FolioCertificado).toBe(folioCertificado);
});

test('the cookie ends its own session, and opens nothing', async () => {
  const { galletas, avance } = await entrar('publico@tesmor.example');
  const otra = await entrar('publico@tesmor.example');
  const cookie = Object.entries(galletas)
    .map((par) => par.join('='))
    .join('; ');
  expect(await pedir('GET', '/api/curso/auth/progreso', undefined, { cookie })).toMatchObject({ estado: 401 });
  await pedir('POST', '/api/curso/auth/logout', undefined, { cookie });
  expect((await avance()).estado).toBe(401);
  expect((await otra.avance()).estado).toBe(200);
});
