import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina, enElTelefono } from '../../runtime/pagina-de-prueba';
import { mostrarQuienEs } from './verificar';

const GUARDADO = { tesmor_profesor_token: 'Bearer t', tesmor_cached_profesor: '{"Nombre_Completo":"Ana Ruiz"}' };
const SIN_RED = 0;

const alIrse = vi.fn();
const pedidos = vi.fn();

beforeEach(() => {
  alIrse.mockReset();
  pedidos.mockReset();
  for (const nivel of ['log', 'warn', 'error'] as const) vi.spyOn(console, nivel).mockReturnValue();
});

async function abrir(ruta: string, estado: number, cuerpo: object, guardado = {}) {
  abrirPagina(`https://tesmor.example${ruta}`, guardado);
  vi.spyOn(location, 'replace').mockImplementation(alIrse);
  vi.stubGlobal('fetch', async (direccion: string, { headers }: RequestInit) => {
    pedidos(direccion, headers);
    if (estado === SIN_RED) throw new TypeError('Failed to fetch');
    return Response.json(cuerpo, { status: estado });
  });
  document.body.innerHTML = '<span id="user-fullname">Cargando...</span><span id="user-role">Inicial</span>';
  await mostrarQuienEs();
  return `${document.getElementById('user-fullname')?.textContent} / ${document.getElementById('user-role')?.textContent}`;
}

test.each([
  ['/admin/x.html', 200, { success: true, user: { fullName: 'Luz', role: 'Dirección', roleId: 3 } }, 'Luz / Dirección'],
  ['/admin/x.html', 200, { success: true, user: { nombre: 'Leo', rol: 'x', idRol: ' 7 ' } }, 'Leo / Jefe de docentes'],
  ['/admin/x.html', 200, { success: true }, 'Usuario / Inicial'],
  ['/admin/x.html', 500, {}, 'Cargando... / Inicial'],
  ['/admin/x.html', SIN_RED, {}, 'Usuario / Inicial'],
  ['/profesor/x.html', 200, { profesor: { nombre: 'Eva' } }, 'Eva / Profesor'],
  ['/profesor/x.html', SIN_RED, {}, 'Ana Ruiz / Profesor'],
  ['/profesor/x.html', 401, {}, 'Ana Ruiz / Profesor'],
  ['/tutor/x.html', 200, { tutor: { nombre: 'Iván' } }, 'Iván / Tutor'],
  ['/alumnos/x.html', 401, {}, 'Cargando... / Inicial'],
])('%s, answered %i %o, shows "%s"', async (ruta, estado, cuerpo, escrito) => {
  expect(await abrir(ruta, estado, cuerpo, GUARDADO)).toBe(escrito);
  expect(alIrse).not.toHaveBeenCalled();
});

test.each([
  ['staff whose session has ended', '/admin/x.html', 403, GUARDADO, 1],
  ['nobody: the device keeps nothing of a teacher', '/profesor/x.html', 401, {}, 1],
  ['a teacher of whom only the profile is left', '/profesor/x.html', 401, { tesmor_cached_profesor: '{}' }, 0],
  ['nobody, without a network', '/profesor/x.html', SIN_RED, {}, 0],
])('the page of %s is left %4$i times', async (_, ruta, estado, guardado, veces) => {
  await abrir(ruta, estado, {}, guardado);
  expect(alIrse.mock.calls).toEqual(Array(veces).fill(['/index.html']));
});

test('who works in the office and also teaches reads there how to get to the classes', async () => {
  document.body.className = '';
  await abrir('/profesor/x.html', 403, {}, { tesmor_token: 'de la oficina' });
  expect([alIrse.mock.calls.length, document.body.className]).toEqual([0, 'sin-sesion']);
});

test('what the server answers about a teacher stays on the device, unless somebody signed out meanwhile', async () => {
  const guardado = () => localStorage.getItem('tesmor_cached_profesor');
  await abrir('/profesor/x.html', 200, { user: { Nombre: 'Eva' } }, GUARDADO);
  expect(guardado()).toBe('{"Nombre":"Eva"}');
  pedidos.mockImplementation(() => localStorage.setItem('tesmor_cambio_de_persona', '1'));
  await abrir('/profesor/x.html', 200, { user: { Nombre: 'Eva' } }, GUARDADO);
  expect(guardado()).toBe(GUARDADO.tesmor_cached_profesor);
});

test('a stored token is sent with one "Bearer"', async () => {
  await abrir('/profesor/x.html', 200, {}, GUARDADO);
  expect(pedidos).toHaveBeenCalledWith(
    '/api/auth-profesor/verify',
    expect.objectContaining({ Authorization: 'Bearer t' }),
  );
});

test.each([
  ['run out is renewed', true, 'nuevo'],
  ['ended is told to have', false, 'Bearer t'],
])('in the phone app a teacher’s session that has %s', async (_, renovada, token) => {
  abrirPagina('https://tesmor.example/profesor/x.html', GUARDADO);
  enElTelefono({ tesmor_refresh_token: 'r', tesmor_user_role: 'profesor' });
  vi.stubGlobal('fetch', async (direccion: string) => {
    const seAcepta = renovada && direccion.endsWith('/refresh');
    return Response.json({ success: seAcepta, accessToken: 'nuevo' }, { status: seAcepta ? 200 : 401 });
  });
  document.body.className = '';
  document.body.innerHTML = '<span id="user-fullname"></span>';
  await mostrarQuienEs();
  expect(document.body.classList.contains('sin-sesion')).toBe(!renovada);
  expect(localStorage.getItem('tesmor_profesor_token')).toBe(token);
});
