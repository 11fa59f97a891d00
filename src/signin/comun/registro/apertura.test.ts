import { expect, test, vi } from 'vitest';
import { PeticionRechazada, SinRespuesta } from '../../../runtime/peticiones/contestacion';
import { prepararApertura } from './apertura';

const NEGADA = new PeticionRechazada('Esta cuenta ya se encuentra activada.', 409);

test.each<[string, sinRespuesta: string[], abierta: boolean, fin: unknown]>([
  ['who heard nothing the first time has opened it', ['55'], true, { telefono: '55' }],
  ['nobody knows which of two numbers opened it', ['55', '56'], true, undefined],
  ['somebody else has opened it', [], true, undefined],
  ['the server has a reason', ['55'], false, NEGADA],
])('a refused activation: %s', async (_, sinRespuesta, abierta, fin) => {
  const abrir = vi.fn();
  const activar = prepararApertura({ abrir, estaAbierta: async () => abierta });
  const intentar = (telefono: string, error: Error) => {
    abrir.mockRejectedValueOnce(error);
    return activar({ id: '7' }, { telefono }).catch((fallo) => fallo);
  };
  for (const telefono of sinRespuesta) await intentar(telefono, new SinRespuesta());
  expect(await intentar('57', NEGADA)).toEqual(fin);
});
