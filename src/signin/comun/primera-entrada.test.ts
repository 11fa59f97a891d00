import { beforeEach, expect, test, vi } from 'vitest';
import { PeticionRechazada, SinRespuesta } from '../../runtime/peticiones/contestacion';
import { prepararPrimeraEntrada } from './primera-entrada';
import type { RespuestaAcceso } from './respuesta';

const NEGADA = new PeticionRechazada('Código incorrecto.', 400);
const ANA = { alumno: '7', usuario: 'ana@correo.mx', clave: 'AAAA' };

beforeEach(() => {
  vi.stubGlobal('fetch', async () => Response.json({ success: true }));
});

test.each([
  ['whoever heard nothing the first time is in', ANA, { usuario: ANA.usuario }],
  [
    'whoever comes after them on the same phone is not',
    { alumno: '8', usuario: 'beto@correo.mx', clave: 'BBBB' },
    NEGADA,
  ],
])('a refused activation: %s', async (_, cuenta, fin) => {
  const entrar = prepararPrimeraEntrada('alumno');
  const intentar = (suya: typeof ANA, error: Error) =>
    entrar(suya, () => Promise.reject<RespuestaAcceso>(error)).catch((fallo) => fallo);
  await intentar(ANA, new SinRespuesta());
  expect(await intentar(cuenta, NEGADA)).toMatchObject(fin);
});

test('of several tries without an answer, the one that arrived opens the portal', async () => {
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    const dentro = JSON.parse(String(body)).identifier === ANA.usuario;
    return Response.json({ success: dentro }, { status: dentro ? 200 : 401 });
  });
  const entrar = prepararPrimeraEntrada('tutor');
  const corregida = { ...ANA, usuario: 'ana.ruiz@correo.mx' };
  for (const cuenta of [ANA, corregida])
    await expect(entrar(cuenta, () => Promise.reject(new SinRespuesta()))).rejects.toThrow();
  expect(await entrar(corregida, () => Promise.reject(NEGADA))).toMatchObject({ usuario: ANA.usuario });
});
