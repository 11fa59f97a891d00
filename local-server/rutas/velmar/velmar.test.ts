import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { DEMOSTRACION } from '../../tienda/velmar/demostracion';
import { GALLETA_VELMAR } from './ruta';

const ALTA = {
  nombre: 'Bruno Díaz',
  email: 'bruno@velmar.example',
  password: 'abcd',
  edad: 16,
  ocupacion: 'Estudiante',
  aceptoTerminos: true,
  versionTerminos: '1.0',
};

type Metodo = 'GET' | 'POST' | 'PUT' | 'DELETE';

async function abrir() {
  const servidor = await abrirPrueba();
  const como = (token: string) => (metodo: Metodo, camino: string, cuerpo?: object) =>
    servidor.pedir(metodo, `/api/velmar${camino}`, cuerpo, { authorization: `Bearer ${token}` });
  const registrado = await servidor.pedir('POST', '/api/velmar/auth/registro', ALTA);
  const { token } = await servidor.pedir('POST', '/api/velmar/auth/login', {
    email: DEMOSTRACION.email,
    password: servidor.clave,
  });
  return { servidor, como, registrado, bruno: como(registrado.token), valeria: como(token) };
}

test('a new account has its token, its cookie and its own record of acceptance, which nobody else reads', async () => {
  const { servidor, registrado, bruno, como } = await abrir();
  expect(registrado.data).toMatchObject({ nombre: 'Bruno Díaz', edad: 16, aceptoTerminos: true });
  expect(registrado.data).not.toHaveProperty('password');
  expect(registrado.galletas[GALLETA_VELMAR]).toBe(registrado.token);
  const aceptacion = { correo: ALTA.email, fechaAceptacion: '2026-10-13', direccionIp: '127.0.0.1' };
  expect((await bruno('GET', '/terminos/estado')).data.ultimaAceptacion).toMatchObject(aceptacion);
  const deOtro = await servidor.pedir('GET', `/api/velmar/terminos/estado?email=${ALTA.email}`);
  expect(deOtro.data).toMatchObject({ ultimaAceptacion: null, historial: [], ipActual: '127.0.0.1' });

  expect((await servidor.pedir('POST', '/api/velmar/auth/registro', ALTA)).estado).toBe(409);
  const { tienda, cuenta } = servidor.como('alumno', 'alumno');
  const delPortal = servidor.sesiones.abrir(tienda.escuela.id, cuenta).accessToken;
  expect((await como(delPortal)('GET', '/perfil')).estado).toBe(401);
});

test('the demo account has a month around today, and a day in the middle of it', async () => {
  const { valeria } = await abrir();
  const mes = (await valeria('GET', '/tareas?mes=10&anio=2026')).data;
  expect(new Set(mes.map(({ fechaProgramada }: { fechaProgramada: string }) => fechaProgramada)).size).toBe(31);
  const hoy = (await valeria('GET', '/tareas?fecha=2026-10-13')).data;
  const { kpis } = (await valeria('GET', '/dashboard')).data;
  expect(kpis).toMatchObject({ hoyTotal: hoy.length, hoyCompletadas: 0, minutosEnfoqueHoy: 0 });
  expect(kpis.minutosEnfoqueTotal).toBeGreaterThan(600);
});

test('a new task is open whatever the request says, and gains what its session has gained', async () => {
  const { bruno, valeria } = await abrir();
  const creada = await bruno('POST', '/tareas', { idTarea: -17, titulo: 'Leer', estado: 'COMPLETADA' });
  const { idTarea } = creada.data;
  expect(idTarea).toBeGreaterThan(0);
  expect(creada.data).toMatchObject({ titulo: 'Leer', estado: 'PENDIENTE', fechaProgramada: '2026-10-13' });
  expect((await bruno('POST', '/tareas', { fechaProgramada: '2026-02-30' })).estado).toBe(422);

  const { idSesion } = (await bruno('POST', '/sesiones', { idTarea })).data;
  const informar = (segundosTotalesInvertidos: number, completarTarea?: boolean) =>
    bruno('PUT', `/sesiones/${idSesion}`, { segundosTotalesInvertidos, completarTarea });
  await informar(600);
  await informar(600);
  await informar(900, true);
  const [tarea] = (await bruno('GET', '/tareas')).data;
  expect(tarea).toMatchObject({ minutosRealesAcumulados: 15, estado: 'COMPLETADA' });

  expect((await valeria('PUT', `/tareas/${idTarea}`, { titulo: 'Ajena' })).estado).toBe(404);
  expect((await valeria('DELETE', `/tareas/${idTarea}`)).estado).toBe(404);
});

test('who deletes the account leaves nothing, and may begin anew', async () => {
  const { servidor, bruno } = await abrir();
  await bruno('POST', '/tareas', { titulo: 'Leer' });
  await bruno('DELETE', '/perfil');
  expect((await bruno('GET', '/perfil')).estado).toBe(401);
  const { token } = await servidor.pedir('POST', '/api/velmar/auth/registro', ALTA);
  const nueva = await servidor.pedir('GET', '/api/velmar/tareas', undefined, { authorization: `Bearer ${token}` });
  expect(nueva.data).toEqual([]);
});
