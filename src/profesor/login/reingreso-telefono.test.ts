import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina, enElTelefono } from '../../runtime/pagina-de-prueba';
import { reingresarConTelefono } from './reingreso-telefono';

const EXPIRADA = 'Sesión biométrica expirada. Ingresa tu contraseña una vez para reactivarla.';
const DE_DOCENTE = {
  tesmor_user_role: 'profesor',
  tesmor_last_profesor_user: 'docente',
  tesmor_token: 'de-docente',
  tesmor_refresh_token: 'renovable',
};

/** What the server answers at each address; nothing where it is down. */
let servidor: Record<string, object | undefined>;
let pedidas: string[];

function enTelefonoDe(username: string, recuerdo: Record<string, string>) {
  abrirPagina('https://orvic318.tesmor.example/profesor/login.html');
  enElTelefono(recuerdo);
  const get = async () => (username ? { username, secret: 'protegido' } : {});
  Object.assign(globalThis.TesmorTelefono?.Plugins ?? {}, { TesmorCredentials: { get } });
}

const entrar = (quien: string) => reingresarConTelefono(quien, () => {});

beforeEach(() => {
  pedidas = [];
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', async (direccion: string, { headers }: { headers: Record<string, string> }) => {
    const camino = direccion.slice(direccion.lastIndexOf('/') + 1);
    pedidas.push([camino, headers.Authorization].filter(Boolean).join(' '));
    const respuesta = servidor[camino];
    if (!respuesta) throw new TypeError('Failed to fetch');
    return Response.json(respuesta);
  });
});

test('the token that the finger releases comes first, and only its owner gets it', async () => {
  servidor = { verify: { success: true, profesor: { id: 3 } } };
  enTelefonoDe('Docente', {});
  expect((await entrar('docente')).respuesta).toMatchObject({ accessToken: 'protegido', profesor: { id: 3 } });
  await expect(entrar('colega')).rejects.toThrow(EXPIRADA);
  expect(pedidas).toEqual(['verify Bearer protegido']);
});

test('what is left of a session serves the teacher whose it is, and is renewed', async () => {
  servidor = { verify: { success: false }, refresh: { success: true, accessToken: 'nuevo', refreshToken: 'otro' } };
  enTelefonoDe('colega', DE_DOCENTE);
  expect((await entrar('docente')).respuesta).toMatchObject({ accessToken: 'nuevo', refreshToken: 'otro' });

  pedidas = [];
  enTelefonoDe('docente', { ...DE_DOCENTE, tesmor_user_role: 'alumno' });
  await expect(entrar('docente')).rejects.toThrow(EXPIRADA);
  expect(pedidas).toEqual(['verify Bearer protegido']);
});

test('nobody enters unconfirmed once the server has said no', async () => {
  enTelefonoDe('docente', DE_DOCENTE);
  servidor = {};
  expect(await entrar('docente')).toMatchObject({ sinConexion: true, respuesta: { accessToken: 'protegido' } });
  servidor = { verify: { success: false } };
  await expect(entrar('docente')).rejects.toThrow('No hay conexión con el servidor.');
});
