import { expect, test } from 'vitest';
import type { Portal } from './modelo/tipos';
import { admite } from './servidor';
import { abrirPrueba } from './servidor-de-prueba';
import { DEMOSTRACION } from './tienda/velmar/demostracion';

const servidor = await abrirPrueba();
const { sesiones, curso, clave } = servidor;
const rutas = servidor.direcciones();

/** Addresses for signing in, and for what people see, send or accept before they do. */
const ABIERTAS =
  /\/api\/(v2\/auth|auth\/(recover|webauthn\/login)|auth-\w+|login|logout|tutor-registro|tenants|leads|app-version)\b|\/api\/(velmar\/(auth|terminos)|curso\/auth\/log\w+|notifications\/vapid-public-key)\b|^GET \/(version.json|descargas\/|verificar-certificado$|v1\/create-qr-code\/$)/;

/** Lists the addresses that answer a request with anything but this refusal. */
async function sinNegar(estado: number, cuales: typeof rutas, token = '') {
  const headers = { authorization: `Bearer ${token}` };
  const contestan: string[] = [];
  for (const { direccion, metodo, camino } of cuales) {
    const respuesta = await servidor.pedir(metodo, camino.replace(/:\w+/g, '1'), undefined, headers);
    if (respuesta.estado !== estado) contestan.push(direccion);
  }
  return contestan;
}

const reservadas = rutas.filter(({ direccion, quienPuede }) => quienPuede !== 'publico' || !ABIERTAS.test(direccion));
const entrar = (usuario: string, portal: Portal) => sesiones.abrir('orvic318', servidor.como(usuario, portal).cuenta);

test.each([
  ['whoever is not signed in', () => ''],
  [
    'a session that was closed',
    () => {
      const { accessToken, sessionId } = entrar('admin', 'personal');
      sesiones.cerrar(sessionId);
      return accessToken;
    },
  ],
  [
    'a session that ran out',
    () => {
      const { duracion } = sesiones;
      sesiones.duracion = 0;
      const { accessToken } = entrar('admin', 'personal');
      sesiones.duracion = duracion;
      return accessToken;
    },
  ],
  ['what only renews a session', () => entrar('admin', 'personal').refreshToken],
])('every address but those of signing in refuses %s', async (_, abrir) => {
  expect(await sinNegar(401, reservadas, abrir())).toEqual([]);
});

test.each([
  ['admin', 'personal'],
  ['docente', 'profesor'],
  ['alumno', 'alumno'],
  ['tutor', 'tutor'],
] as const)(
  '%s is refused everywhere once the account is out of use, and does not get in again',
  async (usuario, portal) => {
    const { tienda, cuenta } = servidor.como(usuario, portal, 'tolmera');
    const { accessToken, refreshToken } = sesiones.abrir('tolmera', cuenta);
    Object.assign(cuenta.persona, { Activo: false, Estado_Prof: 'Inactivo', Estado_Alu: 'Inactivo' });
    expect(await sinNegar(401, reservadas, accessToken)).toEqual([]);

    const entrada = { identifier: usuario, loginType: portal, password: clave, terminosAceptados: true, refreshToken };
    const pedir = async (url: string) =>
      (await servidor.pedir('POST', url, entrada, { 'x-tenant-id': tienda.escuela.id })).estado;
    expect([
      await pedir('/api/login/unified'),
      await pedir('/api/v2/auth/refresh'),
      await pedir('/api/auth/recover/solicitar'),
    ]).toEqual([401, 401, 404]);
  },
);

/** Velmar and the course have accounts of their own. */
async function entrarAparte(donde: 'velmar' | 'curso', { email } = { email: '' }): Promise<string> {
  const { token } = await servidor.pedir('POST', `/api/${donde}/auth/login`, { email, password: clave });
  expect(token).toBeTruthy();
  return token;
}

test.each([
  ['a portal', /^\S+ (?!\/api\/(velmar|curso)\/)/, () => entrar('admin', 'personal').accessToken],
  ['Velmar', /\/api\/velmar\//, () => entrarAparte('velmar', DEMOSTRACION)],
  ['the course', /\/api\/curso\//, () => entrarAparte('curso', [...curso.participantes.values()][0])],
])('who is signed in to %s is a stranger to the others', async (_, propias, abrir) => {
  const ajenas = reservadas.filter(({ direccion }) => !propias.test(direccion));
  expect(await sinNegar(401, ajenas, await abrir())).toEqual([]);
});

test.each([
  ['prefectura', 'personal'],
  ['docente', 'profesor'],
  ['alumno', 'alumno'],
  ['tutor', 'tutor'],
] as const)('%s is refused what the account has no right to', async (usuario, portal) => {
  const { cuenta } = servidor.como(usuario, portal);
  const vedadas = rutas.filter(({ quienPuede }) => !admite(quienPuede, cuenta));
  expect(vedadas.length).toBeGreaterThan(0);
  expect(await sinNegar(403, vedadas, entrar(usuario, portal).accessToken)).toEqual([]);
});
