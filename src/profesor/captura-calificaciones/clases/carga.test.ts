import { expect, test, vi } from 'vitest';
import { notificaciones } from '../../../runtime/pagina-de-prueba';
import { leerAsignacion } from '../../comun/datos/calificaciones/clases';
import { anotarAceptada } from '../sin-guardar/pendientes';
import { cargarDatosDeGrupo } from './carga';
import { claseCargada, claveDe, ponerClase } from './clase-cargada';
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

test.each([1, 2])(
  'a grade that the school accepts as the new rows are put together isn’t covered by the old one (%i)',
  async (cuando) => {
    const elegida = clase([]);
    let lecturas = Number.NaN; // of the device's queue, since the rows came
    const obtenerColaCalificaciones = async () => {
      const payload = { ...elegida, calificaciones: [{ idAlumnado: 1, calificacionFinal: 10 }] };
      if (++lecturas === cuando) anotarAceptada({ tipo: 'PARCIAL', payload });
      return [];
    };
    const sinCopia = async () => null;
    const DB = { obtenerColaCalificaciones, obtenerGradebookGrupo: sinCopia, guardarGradebookGrupo: sinCopia };
    vi.stubGlobal('TesmorOffline', { DB, Env: { isOnline: () => true } });
    vi.stubGlobal('fetch', async () => {
      lecturas = 0;
      return Response.json({ success: true, data: [{ Id_Alumnado: 1, Calificacion_Final: 6 }] });
    });
    eleccion.filtros = elegida;
    await cargarDatosDeGrupo();
    expect(claseCargada()?.alumnos[0]?.final).toBe(10);
  },
);

test.each([
  ['the only one of its letter', 'A', 1],
  ['one of two shifts, whose students lay there together', 'A Vespertino', undefined],
])('without a network, a copy that lies under the group’s letter is that of %s', async (_, Grupo, alumnos) => {
  const elegida = clase([], { idGrupo: '3-A-VES' });
  const deAntes = claveDe({ ...elegida, idGrupo: 'A' });
  const obtenerGradebookGrupo = async (clave: string) =>
    clave === deAntes ? { gradebookData: [{ Id_Alumnado: 1 }] } : null;
  const DB = { obtenerGradebookGrupo, obtenerColaCalificaciones: async () => [] };
  vi.stubGlobal('TesmorOffline', { DB, Env: { isOnline: () => false } });
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('sin red')));
  eleccion.catalogos.asignaciones = [leerAsignacion({ Id_Grado: '3', Id_Grupo: '3-A-VES', Grupo })];
  eleccion.filtros = elegida;
  await cargarDatosDeGrupo();
  expect(claseCargada()?.alumnos.length).toBe(alumnos);
});
