import { expect, test, vi } from 'vitest';
import { botonDelDialogo } from '../../runtime/pagina-de-prueba';
import type { Expediente } from '../comun/datos/alumnos';
import { confirmarTurno } from './otro-turno';

const B_VESPERTINO = { grado: '5', grupo: 'B', turno: 'VES' };
const suyo = (Id_Alumnado: number, Turno: string) => ({
  Id_Alumnado,
  Id_Turno: Turno.slice(0, 3).toUpperCase(),
  Turno,
});

test.each([
  ['finds the group in another shift', [suyo(1, 'Matutino')], undefined, 'ya tiene 1 alumno', 'MAT'],
  ['wants to be the first', [suyo(1, 'Matutino')], undefined, 'será el primero', 'VES'],
  ['finds only himself there', [suyo(1, 'Matutino'), suyo(7, 'Vespertino')], 'A', 'Cancelar', undefined],
  ['finds others there', [suyo(1, 'Matutino'), suyo(2, 'Vespertino')], undefined, '', 'VES'],
  ['is the first of a new group', [], undefined, '', 'VES'],
  ['stays in his class', [suyo(1, 'Matutino')], 'B', '', 'VES'],
])('who %s', async (_, delGrupo, antes, respuesta, turno) => {
  vi.stubGlobal('fetch', async (direccion: string) =>
    Response.json({ success: true, data: direccion.includes('/alumnos') ? delGrupo : [] }),
  );
  const clase = { grado: { id: '5' }, grupo: { id: antes }, turno: { id: 'VES' } };
  const confirmado = confirmarTurno(B_VESPERTINO, antes ? ({ id: '7', ...clase } as Expediente) : undefined);
  if (respuesta) (await vi.waitUntil(() => botonDelDialogo(respuesta))).click();
  expect(await confirmado).toBe(turno);
});
