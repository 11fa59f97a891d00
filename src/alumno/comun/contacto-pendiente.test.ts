import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { contactoPendiente, guardarContacto, sincronizarContactoPendiente } from './contacto-pendiente';
import { alumnoGuardado } from './perfil-guardado';

const VIEJO = { email: 'viejo@escuela.mx', telefono: '5500000000' };
const NUEVO = { email: 'nuevo@escuela.mx', telefono: '5512345678' };

const recibidos: unknown[] = [];
let contestar: () => Promise<Response> | Response;
let enLinea: boolean;

const entrar = (id: number) =>
  localStorage.setItem('tesmor_cached_student', JSON.stringify({ success: true, alumno: { id, ...VIEJO } }));
const aceptar = () => Response.json({ success: true });
const sinRed = () => Promise.reject(new TypeError('Failed to fetch'));
const rechazar = (estado: number) => () =>
  Response.json({ success: false, message: 'Ese correo ya tiene dueño.' }, { status: estado });

beforeEach(() => {
  abrirPagina('https://tesmor.example/alumnos/configuracion.html', { tesmor_tenant_id: 'orvic318' });
  entrar(7);
  recibidos.length = 0;
  contestar = aceptar;
  enLinea = true;
  vi.spyOn(navigator, 'onLine', 'get').mockImplementation(() => enLinea);
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    recibidos.push(JSON.parse(body));
    return contestar();
  });
});

test.each([
  ['no answer', sinRed],
  ['a server in trouble', rechazar(503)],
  ['an answer of another kind', () => new Response('<html>Portal de la red escolar</html>')],
])('%s keeps the change on the device, and it is sent later, once', async (_, falla) => {
  contestar = falla;
  expect(await guardarContacto(NUEVO)).toBe('sin respuesta');
  expect(contactoPendiente()).toEqual(NUEVO);
  expect(alumnoGuardado()).toMatchObject(NUEVO);
  contestar = aceptar;
  await sincronizarContactoPendiente();
  await sincronizarContactoPendiente();
  expect(recibidos).toEqual([NUEVO, NUEVO]);
});

test('a refused change is told and not kept', async () => {
  contestar = rechazar(409);
  await expect(guardarContacto(NUEVO)).rejects.toThrow('Ese correo ya tiene dueño.');
  expect(contactoPendiente()).toBeUndefined();
});

test.each([
  { estado: 409, queda: false, motivo: 'Ese correo ya tiene dueño.' },
  { estado: 200, queda: false, motivo: 'Ese correo ya tiene dueño.' },
  { estado: 401, queda: true, motivo: undefined },
  { estado: 500, queda: true, motivo: undefined },
])('a waiting change that is answered $estado stays: $queda', async ({ estado, queda, motivo }) => {
  enLinea = false;
  expect(await guardarContacto(NUEVO)).toBe('sin conexión');
  enLinea = true;
  contestar = rechazar(estado);
  expect(await sincronizarContactoPendiente()).toBe(motivo);
  expect(contactoPendiente() !== undefined).toBe(queda);
});

test('only its owner sends a change', async () => {
  enLinea = false;
  await guardarContacto(NUEVO);
  enLinea = true;
  entrar(8);
  await sincronizarContactoPendiente();
  expect([recibidos, contactoPendiente()]).toEqual([[], undefined]);
  entrar(7);
  await sincronizarContactoPendiente();
  expect(recibidos).toEqual([NUEVO]);
});

test('a change made while an older one is on its way is not lost with it', async () => {
  enLinea = false;
  await guardarContacto(VIEJO);
  enLinea = true;
  contestar = async () => {
    enLinea = false;
    await guardarContacto(NUEVO);
    return aceptar();
  };
  await sincronizarContactoPendiente();
  expect(contactoPendiente()).toEqual(NUEVO);
});

test('nobody is told that a change is safe when the device cannot keep it', async () => {
  localStorage.removeItem('tesmor_cached_student');
  enLinea = false;
  await expect(guardarContacto(NUEVO)).rejects.toThrow('no pudo guardar');
});
