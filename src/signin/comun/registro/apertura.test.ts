import { expect, test, vi } from 'vitest';
import { PeticionRechazada, SinRespuesta } from '../../../runtime/peticiones/contestacion';
import { prepararApertura } from './apertura';

const ANA = { id: '7' };
const NEGADA = new PeticionRechazada('Esta cuenta ya se encuentra activada.', 409);
const PERDIDA = new SinRespuesta();

test.each<[string, [telefono: string, error: Error][], abierta: boolean, unknown]>([
  ['who heard nothing the first time has opened it', [['55', PERDIDA]], true, { telefono: '55' }],
  ['whose number is another account’s is told so', [['55', PERDIDA]], false, NEGADA],
  ['somebody else has opened it', [], true, undefined],
  [
    'nobody knows which of two numbers opened it',
    [
      ['55', PERDIDA],
      ['56', PERDIDA],
    ],
    true,
    undefined,
  ],
  ['a refusal is no lost answer', [['55', NEGADA]], true, undefined],
])('a refused activation: %s', async (_, antes, abierta, fin) => {
  const abrir = vi.fn();
  const activar = prepararApertura({ abrir, estaAbierta: async () => abierta });
  const intentar = (telefono: string, error: Error) => {
    abrir.mockRejectedValueOnce(error);
    return activar(ANA, { telefono }).catch((fallo) => fallo);
  };
  for (const [telefono, error] of antes) await intentar(telefono, error);
  expect(await intentar('57', NEGADA)).toEqual(fin);
});
