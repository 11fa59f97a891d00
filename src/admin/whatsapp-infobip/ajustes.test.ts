import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { prepararAjustes } from './ajustes';
import { pantalla } from './marcado';

const esperar = (prueba: () => void) => vi.waitFor(prueba, 10_000);
const lugar = <Elemento extends HTMLElement>(id: string) => document.getElementById(id) as Elemento;
const poner = (id: string, valor: string) => {
  lugar<HTMLInputElement>(id).value = valor;
};
const guardar = () => lugar<HTMLFormElement>('ajustes').requestSubmit();

let guardadas: object | undefined;
let enviado: Record<string, unknown> | undefined;
let estado: number;
/** Does what the person does while the save is on its way. */
let mientras: () => void;

beforeEach(() => {
  abrirPagina('https://tesmor.example/admin/whatsapp-infobip.html');
  document.body.innerHTML = pantalla.markup;
  enviado = undefined;
  estado = 200;
  mientras = () => {};
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', async (_: string, { body }: { body?: string }) => {
    if (body) {
      enviado = JSON.parse(body);
      mientras();
    }
    return Response.json({ success: estado === 200, data: guardadas }, { status: estado });
  });
});

test('a school without an account starts with the usual values, and needs a key', async () => {
  guardadas = undefined;
  await prepararAjustes();
  poner('ajustes-base', 'https://cuenta.example');
  poner('ajustes-numero', '5215512345678');
  poner('ajustes-plantilla', 'entrada');
  guardar();
  expect(lugar('ajustes-clave-error').textContent).toBe('Falta este dato.');
  poner('ajustes-clave', 'nueva');
  guardar();
  await esperar(() =>
    expect(enviado).toEqual({
      ApiKey: 'nueva',
      BaseUrl: 'https://cuenta.example',
      FromNumber: '5215512345678',
      TemplateName: 'entrada',
      DefaultLanguage: 'es',
      TimeoutMs: 30000,
      Enabled: false,
    }),
  );
});

test('what nobody touched goes out as a colleague has left it, and the key not at all', async () => {
  const antes = { ApiKey: '***', BaseUrl: 'https://a.example', FromNumber: '5215512345678', DefaultLanguage: 'pt' };
  guardadas = { ...antes, TemplateName: 'entrada', TimeoutMs: 0, Enabled: true };
  await prepararAjustes();
  expect(lugar<HTMLInputElement>('ajustes-timeout').value).toBe('30000');
  poner('ajustes-plantilla', 'salida');
  poner('ajustes-timeout', '');
  guardadas = { ...guardadas, TemplateName: 'otra', BaseUrl: 'https://b.example', Enabled: false };
  mientras = () => poner('ajustes-numero', '5215587654321');
  guardar();
  const { ApiKey: _, ...resto } = { ...antes, BaseUrl: 'https://b.example', Enabled: false };
  await esperar(() => expect(enviado).toEqual({ ...resto, TemplateName: 'salida', TimeoutMs: 10000 }));
  await esperar(() => expect(lugar('stat-waba-pro').textContent).toBe('Pasarela en pausa'));
  expect(lugar<HTMLInputElement>('ajustes-numero').value).toBe('5215587654321');
  expect(lugar<HTMLInputElement>('ajustes-timeout').value).toBe('10000');
});

test('settings that could not be read cannot be saved, by key either', async () => {
  estado = 500;
  await prepararAjustes();
  expect(lugar('ajustes').classList).toContain('hidden');
  expect(lugar('stat-waba-pro').textContent).toBe('—');
  document.dispatchEvent(new KeyboardEvent('keydown', { key: 's', ctrlKey: true }));
  expect(enviado).toBeUndefined();
});
