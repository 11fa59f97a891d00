import { beforeEach, expect, test, vi } from 'vitest';
import { CODIGO } from '../../inicio/textos-codigo';
import { pedir } from '../pedir';
import { prepararCodigo } from './codigo';
import { dialogoCodigo } from './marcado';

/** Answers each code in the server's place. */
const servidor = vi.fn();
const guardar = vi.fn();
const seguir = vi.fn();
const quien = { identifier: 'docente.nuevo', loginType: 'profesor', preAuthToken: 'tramite', guardar, seguir };

const ver = (id: string) => document.getElementById(id) as HTMLInputElement;

function escribir(codigo: string) {
  ver('login-otp').dispatchEvent(new Event('beforeinput', { bubbles: true }));
  ver('login-otp').value = codigo;
  ver('login-otp').dispatchEvent(new Event('input', { bubbles: true }));
}

const abrirCon = (reglas: Partial<typeof CODIGO> = {}) => {
  const marcado = dialogoCodigo(CODIGO).markup;
  document.body.replaceChildren(document.createRange().createContextualFragment(marcado));
  prepararCodigo({ ...CODIGO, ...reglas }, pedir)(quien);
};

beforeEach(() => {
  vi.resetAllMocks();
  localStorage.clear();
  vi.stubGlobal('fetch', async (direccion: string, { body }: { body: string }) =>
    Response.json(await servidor(direccion, JSON.parse(body))),
  );
});

test('sixth digit, Enter and button check a code once; a refused one can be corrected', async () => {
  abrirCon();
  servidor.mockResolvedValueOnce({ success: false });
  escribir('12345');
  expect(servidor).not.toHaveBeenCalled();
  escribir('123456');
  ver('otp-verify-btn').click();
  ver('login-otp').form?.requestSubmit();
  await vi.waitFor(() => expect(ver('otp-error').textContent).toBe('Código incorrecto o expirado.'));
  expect(servidor.mock.calls).toEqual([
    [
      '/api/login/unified/verify-otp',
      { identifier: 'docente.nuevo', otp: '123456', loginType: 'profesor', preAuthToken: 'tramite' },
    ],
  ]);
  expect(guardar).not.toHaveBeenCalled();

  const respuesta = { success: true, accessToken: 't' };
  servidor.mockResolvedValueOnce(respuesta);
  escribir('654321');
  await vi.waitFor(() => expect(seguir).toHaveBeenCalledExactlyOnceWith(respuesta));
  expect(guardar).toHaveBeenCalledExactlyOnceWith(respuesta);
  expect(ver('otp-modal').className).toContain('hidden');
});

test('a code copied with a blank in it is whole, and one digit too many does not send it again', async () => {
  abrirCon();
  servidor.mockResolvedValue({ success: false });
  escribir('123 456');
  await vi.waitFor(() => expect(ver('otp-verify-btn').disabled).toBe(false));
  escribir('1234567');
  expect(ver('login-otp').value).toBe('123456');
  expect(servidor).toHaveBeenCalledExactlyOnceWith(expect.anything(), expect.objectContaining({ otp: '123456' }));
});

test('a code accepted after the person gave up lets nobody in', async () => {
  abrirCon();
  let contestar = (_: object) => {};
  servidor.mockReturnValueOnce(new Promise((resolver) => (contestar = resolver)));
  escribir('123456');
  ver('otp-cancel-btn').click();
  contestar({ success: true });
  await vi.waitFor(() => expect(ver('otp-verify-btn').disabled).toBe(false));
  expect(guardar).not.toHaveBeenCalled();
  expect(seguir).not.toHaveBeenCalled();
});

test('a session that cannot be kept is said in the dialog', async () => {
  abrirCon();
  servidor.mockResolvedValueOnce({ success: true });
  guardar.mockRejectedValueOnce(new Error('Acceso restringido'));
  escribir('123456');
  await vi.waitFor(() => expect(ver('otp-error').textContent).toBe('Acceso restringido'));
  expect(seguir).not.toHaveBeenCalled();
});

test('pages that take digits only send nothing else, and nothing by themselves', () => {
  abrirCon({ forma: /^\d{6}$/, incompleto: 'Solo dígitos', alCompletar: false });
  for (const codigo of ['12345a', '123456']) escribir(codigo);
  expect(servidor).not.toHaveBeenCalled();
  escribir('12345a');
  ver('otp-verify-btn').click();
  expect(ver('otp-error').textContent).toBe('Solo dígitos');
  expect(servidor).not.toHaveBeenCalled();
});
