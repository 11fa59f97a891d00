/*
 * Checks the staff accounts through their routes: who may hold, change or close them, and what
 * happens to sessions that are open. Each test opens its own server with abrirPrueba, so accounts
 * added in one don't show in another. Within a test the order of requests matters, since later
 * ones rely on what earlier ones changed.
 */
import { expect, test } from 'vitest';
import type { Profesor } from '../../modelo/tipos';
import { abrirPrueba } from '../../servidor-de-prueba';

const USUARIOS = '/api/config/usuarios';
/**
 * Has no idRol; the tests add the role that they need.
 */
const NUEVA = { nombreCompleto: 'Ana Ruiz Gil', nombreUsuario: 'ana.ruiz', password: 'Maestra12', correo: '' };

test('there is always somebody left who can give accounts, and a name opens one account', async () => {
  const admin = (await abrirPrueba()).como('admin', 'personal');
  const cuentas: { Id_Usuario: string; Nom_Usuario: string }[] = (await admin.pedir('GET', USUARIOS)).data;
  const propia = `${USUARIOS}/${cuentas.find(({ Nom_Usuario }) => Nom_Usuario === 'admin')?.Id_Usuario}`;
  // Closing the account and giving it another role are both refused while it is the last one with
  // role 1.
  expect(await admin.pedir('DELETE', propia)).toMatchObject({ estado: 409 });
  const comoPrefecto = { nombreCompleto: 'Yo', nombreUsuario: 'admin', idRol: '5' };
  expect(await admin.pedir('PUT', propia, comoPrefecto)).toMatchObject({ estado: 409 });
  expect(await admin.pedir('POST', USUARIOS, { ...NUEVA, idRol: '1' })).toMatchObject({ estado: 200 });
  // The same request that was refused before now passes, because the new account holds role 1.
  expect(await admin.pedir('PUT', propia, comoPrefecto)).toMatchObject({ estado: 200 });
  // The caller has just lost that role, so the refusal is about permission, 403, although the user
  // name is taken as well.
  expect(await admin.pedir('POST', USUARIOS, { ...NUEVA, idRol: '4' })).toMatchObject({ estado: 403 });
});

test('a new teacher signs in at the common door; once the account is closed nothing that was open goes on', async () => {
  const servidor = await abrirPrueba();
  const admin = servidor.como('admin', 'personal');
  await admin.pedir('POST', USUARIOS, { ...NUEVA, idRol: '4' });
  const entrar = () =>
    servidor.pedir('POST', '/api/v2/auth/personal', { identifier: 'ana.ruiz', password: 'Maestra12' });
  const { userType, accessToken, refreshToken, user } = await entrar();
  expect(userType).toBe('profesor');
  // Uses the token from the first sign-in again, so the later 401 shows that a session already
  // open ends, not just that new ones are refused.
  const verse = () => servidor.pedir('GET', '/api/user', undefined, { authorization: `Bearer ${accessToken}` });
  expect(await verse()).toMatchObject({ estado: 200 });
  expect(await admin.pedir('DELETE', `${USUARIOS}/${user.id}`)).toMatchObject({ estado: 200 });
  expect(await verse()).toMatchObject({ estado: 401 });
  expect(await servidor.pedir('POST', '/api/v2/auth/refresh', { refreshToken })).toMatchObject({ estado: 401 });
  expect(await entrar()).toMatchObject({ estado: 401 });
});

test('only an administrator works in the place of others, also while being in that of one', async () => {
  const servidor = await abrirPrueba();
  // The routes take the id without the portal's prefix that account ids carry.
  const idDe = (usuario: string) => servidor.como(usuario, 'personal').cuenta.id.replace('personal-', '');
  const ayudar = (usuario: string) => `${USUARIOS}/${idDe(usuario)}/ir-a-portal`;
  const como = (token: string) => ({ authorization: `Bearer ${token}` });
  expect(await servidor.como('direccion', 'personal').pedir('POST', ayudar('control'))).toMatchObject({ estado: 403 });
  const { token } = await servidor.como('admin', 'personal').pedir('POST', ayudar('prefectura'));
  // Asks with the token of the borrowed session, whose own role couldn't do this; the
  // administrator behind it is what counts.
  const { token: siguiente } = await servidor.pedir('POST', ayudar('control'), {}, como(token));
  expect(await servidor.pedir('GET', '/api/user', undefined, como(siguiente))).toMatchObject({ roleId: '2' });
  const vuelta = await servidor.pedir('POST', '/api/config/restaurar-sesion-maestra', {}, como(siguiente));
  // The session given back comes in a cookie, and role 1 proves that it is the administrator's own
  // after two changes of place.
  const propia = como(vuelta.galletas.tesmor_admin_token ?? '');
  expect(await servidor.pedir('GET', '/api/user', undefined, propia)).toMatchObject({ roleId: '1' });
});

test('who works in the office and also teaches has one e-mail for both accounts; a colleague’s is refused', async () => {
  const servidor = await abrirPrueba();
  const admin = servidor.como('admin', 'personal');
  const { persona } = servidor.como('docente', 'profesor').cuenta as { persona: Profesor };
  const suya = { ...NUEVA, nombreCompleto: persona.Nombre_Completo, correo: persona.Correo, idRol: '5' };
  // The e-mail is the teacher's but the name is another's, so it is taken for a different person.
  expect(await admin.pedir('POST', USUARIOS, { ...suya, nombreCompleto: 'Ana Ruiz Gil' })).toMatchObject({
    estado: 409,
  });
  expect(await admin.pedir('POST', USUARIOS, suya)).toMatchObject({ estado: 200 });
  // A title before the name doesn't make a different person, so the teacher's account can keep the
  // shared e-mail.
  const clases = { ...suya, nombreCompleto: `Lic. ${persona.Nombre_Completo}`, nombreUsuario: 'docente', idRol: '4' };
  expect(await admin.pedir('PUT', `${USUARIOS}/${persona.Id_Profesor}`, clases)).toMatchObject({ estado: 200 });
  // One office account already has this e-mail; sharing reaches across the two kinds of account,
  // not to a second of the same kind.
  const repetida = { ...suya, nombreUsuario: 'otra.vez' };
  expect(await admin.pedir('POST', USUARIOS, repetida)).toMatchObject({ estado: 409 });
});
