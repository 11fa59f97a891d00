import { beforeEach, expect, test, vi } from 'vitest';
import type { Pedir } from '../pedir';
import { crearLlave } from './ceremonia';
import { type Vinculacion, vincularLlave } from './vincular';

vi.mock('./ceremonia');

const fallaDelAparato = (name: string, mensaje = name) => Object.assign(new Error(mensaje), { name });
const VINCULACION: Vinculacion = { motivo: 'Vincula', token: 't', rechazada: 'No', seRecuerda: true };
const REGISTRADA = { tesmor_webauthn_registered: 'true' };

/** Answers each step of the enrolment, and keeps what was asked. */
function servidor(respuestas: Record<string, object>) {
  const pedidos: [string, unknown, unknown][] = [];
  const pedir = (async (ruta, cuerpo, cabeceras) => {
    const paso = ruta.split('/').at(-1) ?? '';
    pedidos.push([paso, cuerpo, cabeceras]);
    return { ok: true, datos: { success: true, ...respuestas[paso] } };
  }) as Pedir;
  return { pedir, pedidos };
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
  const { pedir, pedidos } = servidor({ opciones: { options: {} }, ...respuestas });
  expect(await vincularLlave(pedir, VINCULACION)).toMatchObject(resultado);
  expect({ ...localStorage }).toEqual(recordado);
  expect(pedidos[0]).toEqual(['opciones', undefined, { Authorization: 'Bearer t' }]);
});

test('in the phone app the phone asks for the finger, and the server learns of the phone', async () => {
  const promptNativeAuth = vi.fn().mockResolvedValue(true);
  window.TesmorBiometrics = { isNative: () => true, promptNativeAuth } as never;
  const { pedir, pedidos } = servidor({});
  expect(await vincularLlave(pedir, VINCULACION)).toMatchObject({ desenlace: 'telefono' });
  expect(promptNativeAuth).toHaveBeenCalledWith('Vincula');
  expect(pedidos).toEqual([
    ['nativo', { nombre: 'Teléfono Móvil Oficial', os: 'Android', sessionId: null }, { Authorization: 'Bearer t' }],
  ]);
  expect({ ...localStorage }).toEqual({ ...REGISTRADA, tesmor_webauthn_credential_id: 'native_device' });

  promptNativeAuth.mockRejectedValue(new Error('Autenticación biométrica rechazada.'));
  expect(await vincularLlave(pedir, VINCULACION)).toEqual({
    desenlace: 'fallo',
    mensaje: 'Autenticación biométrica rechazada.',
  });
  expect(pedidos).toHaveLength(1);
});
