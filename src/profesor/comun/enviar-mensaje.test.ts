import { beforeEach, expect, test, vi } from 'vitest';
import { leerMensajeDe } from '../../runtime/datos/mensajes';
import { listaDe } from '../../runtime/registro';
import type { Hilo } from './datos/mensajes';
import { enviarDesdeFuera, enviarMensajeUnaVez } from './enviar-mensaje';

const ESCRITO = { idTutor: '7', idAlumnado: '12', texto: 'Mañana no hay clase' };

/** What the guardian has, and what gets lost of the next requests: `ida`, they themselves; `vuelta`, the answer. */
let recibidos: object[];
let percances: (string | undefined)[];

beforeEach(() => {
  recibidos = [{ Remitente: 'Profesor', Mensaje: ESCRITO.texto }];
  const contestar = async (_: string, { body }: RequestInit) => {
    const percance = percances.shift();
    if (percance === 'ida') throw new TypeError('Failed to fetch');
    if (body) recibidos.push({ Remitente: 'Profesor', Mensaje: JSON.parse(String(body)).mensaje });
    if (percance === 'vuelta') throw new TypeError('Failed to fetch');
    return Response.json({ success: true, data: recibidos });
  };
  vi.stubGlobal('fetch', vi.fn(contestar));
});

test.each([
  ['everything arrives', [], 1],
  ['only the answer gets lost', [undefined, 'vuelta'], 1],
  ['the answer gets lost, and then the connection', [undefined, 'vuelta', 'ida'], 2],
  ['the message itself gets lost', [undefined, 'ida'], 2],
])('%s: the guardian has the message once more than before', async (_, suerte, intentos) => {
  percances = suerte;
  for (let intento = 1; intento < intentos; intento++) await expect(enviarMensajeUnaVez(ESCRITO)).rejects.toThrow();
  await enviarMensajeUnaVez(ESCRITO);
  expect(recibidos).toHaveLength(2);
  await enviarMensajeUnaVez(ESCRITO);
  expect(recibidos).toHaveLength(3);
});

test('the same words answer once more what the guardian has written since, although nobody knew whether they had arrived', async () => {
  const escrito = { ...ESCRITO, texto: 'Enterado' };
  const conversacion = () => listaDe(recibidos, leerMensajeDe('Profesor'));
  percances = ['vuelta', 'ida'];
  await expect(enviarMensajeUnaVez(escrito, { antes: conversacion() })).rejects.toThrow();
  recibidos.push({ Remitente: 'Tutor', Mensaje: '¿Y el viernes?' });
  await enviarMensajeUnaVez(escrito, { antes: conversacion() });
  expect(recibidos).toMatchObject([{}, {}, { Remitente: 'Tutor' }, { Mensaje: 'Enterado' }]);
});

test.each([
  ['what the guardian has just written stays unread', 1, ['POST']],
  ['what has been read tells whether a message arrived', 0, ['GET', 'POST']],
])('from outside the conversation: %s', async (_, sinLeer, esperadas) => {
  percances = [];
  await enviarDesdeFuera(ESCRITO, [{ ...ESCRITO, sinLeer } as unknown as Hilo]);
  expect(vi.mocked(fetch).mock.calls.map(([, envio]) => (envio?.body ? 'POST' : 'GET'))).toEqual(esperadas);
});
