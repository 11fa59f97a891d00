/*
 * Checks how the academic catalogues treat codes with trailing blanks, and what happens to records
 * in use when they are deleted. The first test needs the school "marcas", whose first group code
 * ends in a blank. Both tests change the data step by step, so their order matters.
 */
import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';

const abrirControl = async (escuela?: string) => (await abrirPrueba()).como('control', 'personal', escuela);

test('a code names one record, blanks or not, and goes only when nobody is placed by it', async () => {
  const { pedir, tienda } = await abrirControl('marcas');
  const grupos = '/api/gestion-academica/grupos';
  const [usado] = tienda.grupos.keys();
  // Guards the premise: without the blank at the end, the steps below would prove nothing.
  expect(usado).toMatch(/ $/);
  expect(await pedir('POST', grupos, { Id_Grupo: 'A', Grupo: 'Otro' })).toMatchObject({ estado: 409 });
  await pedir('PUT', `${grupos}/A`, { Id_Grupo: 'A', Grupo: 'Grupo azul' });
  // The name is new, but the code keeps its blank although the request came without it.
  expect(tienda.grupos.get(usado ?? '')).toEqual({ Id_Grupo: usado, Grupo: 'Grupo azul' });
  const negada = await pedir('DELETE', `${grupos}/${encodeURIComponent(usado ?? '')}`);
  expect(negada).toMatchObject({ estado: 409, message: expect.stringContaining('tiene alumnos') });

  await pedir('POST', grupos, { Id_Grupo: 'Z', Grupo: 'Grupo Z' });
  // The reverse case: the code is stored as "Z" and asked for as "Z" with a blank.
  expect(await pedir('DELETE', `${grupos}/Z%20`)).toMatchObject({ success: true });
  expect(tienda.grupos.has('Z')).toBe(false);
});

test('a kind of period that is in use only rests, and saving it wakes it up', async () => {
  const { pedir, tienda } = await abrirControl();
  const tipos = '/api/gestion-academica/tipos-periodo';
  await pedir('DELETE', `${tipos}/1`);
  await pedir('DELETE', `${tipos}/2`);
  // Type 1 is in use and rests, type 2 is gone, and the remaining one was not touched.
  expect([...tienda.tiposPeriodo.values()].map(({ Estado }) => Estado)).toEqual(['INACTIVO', 'ACTIVO']);
  const cuerpo = { nombre: 'Parcial', cantidad_por_ciclo: '3', duracion_meses: '', estado: 'ACTIVO' };
  await pedir('PUT', `${tipos}/1`, cuerpo);
  expect(tienda.tiposPeriodo.get(1)).toMatchObject({ Estado: 'ACTIVO', Cantidad_Por_Ciclo: 3, Duracion_Meses: null });
});
