import { expect, test } from 'vitest';
import type { ReactivoDeBanco } from '../../../src/brivanta/comun/banco';
import { BANCO_REACTIVOS_MODULO1 } from '../../../src/brivanta/modulo1/banco';
import { BANCO_REACTIVOS_MODULO2 } from '../../../src/brivanta/modulo2/banco';
import { BANCO_REACTIVOS_MODULO4 } from '../../../src/brivanta/modulo4/banco';
import { BANCO_REACTIVOS_MODULO5 } from '../../../src/brivanta/modulo5/banco';
import { abrirPrueba } from '../../servidor-de-prueba';

const servidor = await abrirPrueba();
const { pedir, clave } = servidor;

/** Gives the page's answers to an exam, so many of them right. */
const responder = (banco: ReactivoDeBanco[], aciertos: number) =>
  banco.slice(5, 25).map(({ id, pregunta, opciones }, lugar) => ({
    idOriginal: id,
    pregunta,
    respuestaTexto: opciones.find(({ correcta = false }) => correcta === lugar < aciertos)?.texto,
  }));

async function entrar(email: string) {
  const { token, galletas } = await pedir('POST', '/api/curso/auth/login', { email, password: clave });
  const conToken = { authorization: `Bearer ${token}` };
  return {
    galletas,
    avance: () => pedir('GET', '/api/curso/auth/progreso', undefined, conToken),
    acreditar: (modulo: number, respuestasDetalle?: object[]) =>
      pedir('POST', '/api/curso/auth/progreso', { modulo, score: 100, respuestasDetalle }, conToken),
  };
}

test('modules are credited in order, from 80 per cent on, and once', async () => {
  const { avance, acreditar } = await entrar(' CURSO@tesmor.example ');
  const [delPrimero, delSegundo] = [BANCO_REACTIVOS_MODULO1, BANCO_REACTIVOS_MODULO2];
  expect(await acreditar(2, responder(delSegundo, 18))).toMatchObject({
    estado: 409,
    message: 'Acredita primero el Módulo 1.',
  });
  expect(await acreditar(1, responder(delPrimero, 15))).toMatchObject({ estado: 409, success: false });
  const primera = await acreditar(1, responder(delPrimero, 18));
  expect(primera).toMatchObject({ success: true, porcentajeAvance: 20, moduloSiguiente: 2 });
  expect(await acreditar(1, responder(delPrimero, 20))).toEqual(primera);
  expect((await avance()).progreso).toMatchObject({ M1_Completado: true, M2_Completado: false, ScorePromedio: 90 });
});

test('a score without the answers that it comes from credits nothing', async () => {
  const { avance, acreditar } = await entrar('publico@tesmor.example');
  const buenas = responder(BANCO_REACTIVOS_MODULO1, 20);
  for (const respuestas of [
    undefined,
    [],
    buenas.slice(1),
    Array(20).fill(buenas[0]),
    responder(BANCO_REACTIVOS_MODULO2, 20),
  ])
    expect(await acreditar(1, respuestas)).toMatchObject({ estado: 400, success: false });
  expect((await avance()).progreso).toMatchObject({ M1_Completado: false, PorcentajeAvance: 0 });
});

test('the fifth module brings the certificate', async () => {
  const { avance, acreditar } = await entrar('avance@tesmor.example');
  expect((await avance()).progreso).toMatchObject({ ScorePromedio: 92.5, FolioCertificado: null });
  await acreditar(4, responder(BANCO_REACTIVOS_MODULO4, 16));
  const { folioCertificado, estadoCertificado } = await acreditar(5, responder(BANCO_REACTIVOS_MODULO5, 16));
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
