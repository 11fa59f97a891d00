import { expect, test } from 'vitest';
import { PeticionRechazada, SinRespuesta } from '../peticiones/contestacion';
import { unaVez } from './una-vez';

const hallado = async () => 'estaba';

test.each([
  [
    'a refusal is an answer, whatever stands there since',
    new PeticionRechazada('Ya está pagado.', 409),
    hallado,
    false,
  ],
  ['what was done although its answer got lost is found', new SinRespuesta(), hallado, true],
  ['so is what a server did before it broke down', new PeticionRechazada('Error interno', 500), hallado, true],
  ['what was not done failed', new SinRespuesta(), async () => undefined, false],
  ['so did what nobody can look for', new SinRespuesta(), () => Promise.reject(new SinRespuesta(503)), false],
])('%s', async (_, error, buscar, seHizo) => {
  const hecho = unaVez(Promise.reject(error), buscar);
  await (seHizo ? expect(hecho).resolves.toBe('estaba') : expect(hecho).rejects.toBe(error));
});
