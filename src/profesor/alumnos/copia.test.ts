import { IDBFactory } from 'fake-indexeddb';
import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { leerGrupos } from '../comun/datos/grupos';
import { OfflineDB } from '../offline/almacen/offline-db';
import { alumnosGuardados, gruposGuardados } from './copia';
import { claveDeCopia } from './grupos';

const clase = (id_horario_clase: number, grado: string, nombre_materia: string) => ({
  id_horario_clase,
  grado,
  grupo: 'A',
  nombre_materia,
  dia_semana: 'Lunes',
  hora_inicio: '08:00',
});
const alumno = (Id_Alumnado: number, Numero_Lista: number) => ({ Id_Alumnado, Numero_Lista });

beforeEach(() => {
  vi.stubGlobal('indexedDB', new IDBFactory());
  abrirPagina('https://secundaria7.tesmor.example/profesor/alumnos.html');
});

test('a phone that has the week knows each group’s students, though the page was never opened there', async () => {
  const DB = new OfflineDB();
  Object.assign(window, { TesmorOffline: { DB } });
  await DB.guardarPaqueteOffline({
    horario_semanal: [clase(1, '3', 'Física'), clase(2, '3', 'Química'), clase(3, '1', 'Física')],
    alumnos_por_clase: { 1: [alumno(12, 2), alumno(11, 1)], 2: [alumno(11, 1), alumno(13, 3)], 3: [alumno(21, 1)] },
    alumnos_por_grupo: { A: [alumno(11, 1), alumno(21, 1)] },
  });
  const grupos = leerGrupos((await gruposGuardados()) ?? []);
  expect(grupos).toMatchObject([{ nombre: '3 - A', materias: ['Física', 'Química'] }, { nombre: '1 - A' }]);
  const listas = await Promise.all(grupos.map((grupo) => alumnosGuardados(grupo, claveDeCopia(grupo, grupos))));
  expect(listas.map((lista) => lista?.map(({ Id_Alumnado }) => Number(Id_Alumnado)))).toEqual([[11, 12, 13], [21]]);
});
