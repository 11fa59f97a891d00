import { startRegistration } from '@simplewebauthn/browser';
import { beforeEach, expect, test, vi } from 'vitest';
import { crearLlave } from './ceremonia';

vi.mock('@simplewebauthn/browser');

const fallar = (name: string, mensaje: string) =>
  vi.mocked(startRegistration).mockRejectedValue(Object.assign(new Error(mensaje), { name }));

beforeEach(() => vi.stubGlobal('PublicKeyCredential', class {}));

test('whose phone has no screen lock reads what to do, in Spanish', async () => {
  fallar('NotSupportedError', 'No available authenticator supported any of the algorithms');
  await expect(crearLlave({} as never)).rejects.toThrow(/Activa su bloqueo de pantalla/);
});

test('pages still know who has changed their mind', async () => {
  fallar('NotAllowedError', 'The operation was not allowed');
  await expect(crearLlave({} as never)).rejects.toMatchObject({ name: 'NotAllowedError' });
});

test('a browser without keys says so', async () => {
  vi.stubGlobal('PublicKeyCredential', undefined);
  await expect(crearLlave({} as never)).rejects.toThrow('Este dispositivo no soporta');
});
