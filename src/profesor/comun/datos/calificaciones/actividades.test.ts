import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../../../runtime/pagina-de-prueba';
import type { Registro } from '../../../../runtime/registro';
import { empezarOtro } from '../../../../runtime/una-vez/crear';
import { type Actividad, guardarActividad, leerActividad, pedirActividades } from './actividades';

/** Activities at the server. */
let escritas: Registro[];
/** Requests that the network loses on their way there. */
let sePierden: number;

const PARTICIPACION = { Nombre: 'Participación', Id_Criterio: 3, Fecha_Entrega: '2026-10-14' };

beforeEach(() => {
  abrirPagina('https://tesmor.example/profesor/captura-calificaciones.html');
  escritas = [{ ...PARTICIPACION, Id_Actividad: 1, Id_Grupo: 'B', Fecha_Entrega: '2026-10-14T06:00:00.000Z' }];
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', async (direccion: URL | string, { method = 'GET', body }: RequestInit = {}) => {
    if (method !== 'GET' && sePierden-- > 0) throw new TypeError('Failed to fetch');
    const { nombre, idCriterio, fechaEntrega, idGrupo } = JSON.parse(`${body ?? '{}'}`);
    const escrita = { Nombre: nombre, Id_Criterio: idCriterio, Fecha_Entrega: fechaEntrega, Id_Grupo: idGrupo };
    const url = new URL(direccion, location.origin);
    if (method === 'POST') escritas.push({ ...escrita, Id_Actividad: escritas.length + 1 });
    if (method === 'PUT')
      Object.assign(escritas.find((una) => url.pathname.endsWith(`/${una.Id_Actividad}`)) ?? {}, escrita);
    return Response.json({ success: true, data: escritas });
  });
});

const crear = (idGrupo: string, cambios: Registro = {}, actividades: Actividad[] = []) =>
  guardarActividad(
    undefined,
    leerActividad({ ...PARTICIPACION, ...cambios }),
    { idPeriodo: '2', idMateria: 'MAT', idGrado: '3', idGrupo, actividades },
    '7',
  );

test('an activity that did not arrive for one group changes none of the same name in another', async () => {
  sePierden = 1;
  await expect(crear('A')).rejects.toThrow();
  empezarOtro();
  await crear('B', {}, escritas.map(leerActividad));
  expect(escritas).toHaveLength(2);
});

test("an activity that does not arrive leaves last week's alone, which another device has added", async () => {
  sePierden = 1;
  await expect(crear('B', { Fecha_Entrega: '2026-10-21' })).rejects.toThrow();
  expect(escritas).toMatchObject([{ Fecha_Entrega: '2026-10-14T06:00:00.000Z' }]);
});

test("a server that goes by subject and teacher alone: a group's activities stand without the others'", async () => {
  escritas = [
    { Id_Actividad: 1, Id_Grado: 3, Id_Grupo: 'A' },
    { Id_Actividad: 2, Id_Grado: 3, Id_Grupo: 'B ' },
    { Id_Actividad: 3, Id_Grado: 2, Id_Grupo: 'B' },
    { Id_Actividad: 4 },
  ];
  const suyas = await pedirActividades({ idPeriodo: '2', idMateria: 'MAT', idGrado: '3', idGrupo: 'B' }, '7');
  expect(suyas.map(({ id }) => id)).toEqual(['2', '4']);
});
