import { expect, test, vi } from 'vitest';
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
