import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';

test('a mother whose first child has left the school opens her page with the one who still comes', async () => {
  const tutor = (await abrirPrueba()).como('tutor', 'tutor');
  const pedirHijos = async () => (await tutor.pedir('GET', '/api/tutor/alumnos')).alumnos;
  const [primero, segundo] = await pedirHijos();
  const panelDe = ({ id }: { id: number }) => tutor.pedir('GET', `/api/tutor/dashboard?idAlumnado=${id}`);
  expect(await panelDe(primero)).toMatchObject({ sinClases: null });
  Object.assign(tutor.tienda.alumnos.get(primero.id) ?? {}, { Estado_Alu: 'Inactivo' });
  const despues = await pedirHijos();
  expect(despues[0].id).toBe(segundo.id);
  expect(await tutor.pedir('GET', '/api/tutor/dashboard')).toEqual(await panelDe(segundo));
  expect(await panelDe(primero)).toMatchObject({ sinClases: 'ya no está inscrito' });
});
