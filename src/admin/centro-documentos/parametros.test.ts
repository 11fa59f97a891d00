import { expect, test } from 'vitest';
import { campoPorId } from '../../runtime/elementos';
import { pantalla } from './marcado';
import { leerParametros, seleccionarAlumno } from './parametros';

const CONSTANCIA = {
  id: 'reporte',
  nombre: 'Reporte',
  descripcion: '',
  categoria: 'Asistencia',
  icono: 'file',
  parametros: [{ nombre: 'idAlumnado', opcional: true }],
};

test('who typed a name and chose nobody gets no paper about everybody', () => {
  document.body.innerHTML = pantalla.markup;
  expect(leerParametros(CONSTANCIA).falta).toBeUndefined();
  campoPorId('param-idAlumnado-search').value = 'Ana';
  expect(leerParametros(CONSTANCIA).falta).toBe('Alumno');
  seleccionarAlumno('7', 'Ana', '2301');
  expect(leerParametros(CONSTANCIA)).toEqual({ valores: { idAlumnado: '7' }, falta: undefined });
});
