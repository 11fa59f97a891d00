import { expect, test, vi } from 'vitest';
import { notificaciones } from '../../../runtime/pagina-de-prueba';
import { cargarDatosDeGrupo } from './carga';
import { claseCargada, ponerClase } from './clase-cargada';
import { clase } from './clase-de-prueba';
import { eleccion } from './eleccion';

test('a class that comes anew without being asked for stays when the server fails', async () => {
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('sin red')));
  const abierta = clase([{ Id_Alumnado: 1 }]);
  eleccion.filtros = abierta;
  ponerClase(abierta);
  await cargarDatosDeGrupo({ enSilencio: true });
  expect(claseCargada()).toBe(abierta);
  await cargarDatosDeGrupo();
  expect(claseCargada()).toBeUndefined();
});

test('a class that is opened speaks for itself; loaded again, it says so', async () => {
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data: [{ Id_Alumnado: 1 }] }));
  eleccion.filtros = clase([]);
  ponerClase();
  await cargarDatosDeGrupo();
  expect(claseCargada()?.alumnos).toHaveLength(1);
  expect(notificaciones()).not.toContain('Cargados 1 alumnos');
  await cargarDatosDeGrupo();
  expect(notificaciones()).toContain('Cargados 1 alumnos');
});
