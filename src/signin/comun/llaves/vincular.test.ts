import { beforeEach, expect, test, vi } from 'vitest';
import type { Cabeceras } from '../../../runtime/peticiones/cabeceras';
import { pedir } from '../pedir';
import { crearLlave } from './ceremonia';
import { type Vinculacion, vincularLlave } from './vincular';

vi.mock('./ceremonia');

const fallaDelAparato = (name: string, mensaje = name) => Object.assign(new Error(mensaje), { name });
const VINCULACION: Vinculacion = { motivo: 'Vincula', token: 't', rechazada: 'No', seRecuerda: true };
const REGISTRADA = { tesmor_webauthn_registered: 'true' };

/** Makes a server that answers each step of the enrolment, and keeps what was asked. */
function servidor(respuestas: Record<string, object>) {
  const pedidos: [paso: string, cuerpo: unknown, autorizacion: string][] = [];
  vi.stubGlobal('fetch', async (direccion: string, { body, headers }: { body?: string; headers: Cabeceras }) => {
    const paso = direccion.split('/').at(-1) ?? '';
    pedidos.push([paso, body && JSON.parse(body), headers.Authorization ?? '']);
    return Response.json({ success: true, ...respuestas[paso] });
  });
  return pedidos;
}

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  localStorage.clear();
  window.TesmorBiometrics = undefined;
  vi.mocked(crearLlave)
    .mockReset()
    .mockResolvedValue({ id: 'nueva' } as never);
});

test.each<[string, Record<string, object>, Error | undefined, object, object]>([
  [
    'a new key',
    {},
    undefined,
    { desenlace: 'llave' },
    {
      ...REGISTRADA,
      tesmor_webauthn_credential_id: 'nueva',
      tesmor_webauthn_allow_credentials: '[{"id":"nueva","type":"public-key","transports":["internal"]}]',
    },
  ],
  [
    'one device after another',
    { opciones: { success: false, cooldown: true, message: 'Mañana' } },
    undefined,
    { desenlace: 'espera', mensaje: 'Mañana' },
    {},
  ],
  [
    'a key that the device has already',
    {},
    fallaDelAparato('InvalidStateError'),
    { desenlace: 'repetida' },
    REGISTRADA,
  ],
  ['somebody who changes their mind', {}, fallaDelAparato('NotAllowedError'), { desenlace: 'cancelada' }, {}],
  [
    'a key that the server refuses',
    { verificar: { success: false } },
    undefined,
    { desenlace: 'fallo', mensaje: 'No' },
    {},
  ],
])('%s', async (_, respuestas, falla, resultado, recordado) => {
  if (falla) vi.mocked(crearLlave).mockRejectedValue(falla);
  const pedidos = servidor({ opciones: { options: {} }, ...respuestas });
  expect(await vincularLlave(pedir, VINCULACION)).toMatchObject(resultado);
  expect({ ...localStorage }).toEqual(recordado);
  expect(pedidos[0]).toEqual(['opciones', undefined, 'Bearer t']);
});

test('in the phone app the phone asks for the finger, and the server learns of the phone', async () => {
  const promptNativeAuth = vi.fn().mockResolvedValue(true);
  window.TesmorBiometrics = { isNative: () => true, promptNativeAuth } as never;
  const pedidos = servidor({});
  expect(await vincularLlave(pedir, VINCULACION)).toMatchObject({ desenlace: 'telefono' });
  expect(promptNativeAuth).toHaveBeenCalledWith('Vincula');
  expect(pedidos).toEqual([
    ['nativo', { nombre: 'Teléfono Móvil Oficial', os: 'Android', sessionId: null }, 'Bearer t'],
  ]);
  expect({ ...localStorage }).toEqual({ ...REGISTRADA, tesmor_webauthn_credential_id: 'native_device' });

  promptNativeAuth.mockRejectedValue(new Error('Autenticación biométrica rechazada.'));
  expect(await vincularLlave(pedir, VINCULACION)).toEqual({
    desenlace: 'fallo',
    mensaje: 'Autenticación biométrica rechazada.',
  });
  expect(pedidos).toHaveLength(1);
});
