import { expect, test, vi } from 'vitest';
import { PeticionRechazada, SinRespuesta } from '../../runtime/peticiones/contestacion';
import { enviarODejar } from './enviar-o-dejar';

const conEstado = (estado: number) => new PeticionRechazada('No se puede.', estado);

test.each([200, 400, 403, 404, 409, 422])(
  'what is refused with %i is told at once, and waits for nothing',
  async (estado) => {
    const dejar = vi.fn();
    await expect(enviarODejar(() => Promise.reject(conEstado(estado)), dejar)).rejects.toThrow('No se puede.');
    expect(dejar).not.toHaveBeenCalled();
  },
);

test.each([
  ['a server in trouble', conEstado(500), 'sin respuesta'],
  ['too many requests', conEstado(429), 'sin respuesta'],
  ['no answer', new SinRespuesta(), 'sin respuesta'],
  ['an expired session', conEstado(401), 'sin sesión'],
])('with %s it waits on the device; where that has no room, its author reads why', async (_, error, espera) => {
  vi.spyOn(console, 'error').mockReturnValue();
  const enviar = () => Promise.reject(error);
  expect(await enviarODejar(enviar, async () => ({ id: 'a' }))).toEqual({ espera });
  await expect(enviarODejar(enviar, () => Promise.reject(new Error('QuotaExceeded')))).rejects.toBe(error);
});
