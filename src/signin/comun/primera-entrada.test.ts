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
