import { expect, test } from 'vitest';
import { escrito, motivoDelLote, reconocerFilas } from '../comun/horarios/importar/borrador';
import { contarEstados, IMPORTACION } from './importacion';

const campos = IMPORTACION.columnas.flatMap((columna) => columna.campos);
const campo = (nombre: string) =>
  campos.find((uno) => uno.nombre === nombre) ?? { nombre, etiqueta: '', tipo: 'texto' as const };

const catalogos = {
  materias: [{ id: '7', nombre: 'Álgebra' }],
  profesores: [{ id: 'P1', nombre: 'Ana' }],
  grupos: [{ id: '3-A-MAT', nombre: '3°A Matutino' }],
};
const leida = {
  dia: 'MIERCOLES',
  idMateria: 7,
  idProfesor: 'P1  ',
  idGrupo: 'otro',
  horaInicio: '07:00:00',
  horaFin: '2:00',
  estadoValidacion: 'conflicto',
  advertencias: ['El docente tiene otra clase.'],
  confianza: 0.4,
};

test('fields show what the school knows of the file; the rest is left to choose and holds the batch back', () => {
  const [fila = {}] = reconocerFilas({ catalogos, filas: [leida] }, campos);
  expect(fila).toEqual({
    ...leida,
    dia: 'Miércoles',
    idMateria: '7',
    idProfesor: 'P1',
    idGrupo: '',
    horaInicio: '07:00',
    horaFin: '14:00',
  });
  expect(motivoDelLote([fila], campos)).toMatch(/^Hay 1 fila\(s\) sin grupo asignado/);
  expect(motivoDelLote([{ ...fila, idGrupo: '3-A-MAT' }], campos)).toBe('');
  expect(motivoDelLote([{ ...fila, idGrupo: '3-A-MAT', horaFin: '25:10' }], campos)).toContain(
    'una hora que no existe',
  );
  expect(
    motivoDelLote(
      [
        { ...fila, idMateria: '' },
        { ...fila, idMateria: '' },
      ],
      campos,
    ),
  ).toBe('Hay 2 fila(s) sin materia asignada. Por favor selecciónala o descarta la fila.');
});

test.each([
  ['2', '14:00', '2'], // typed it has most often replaced all of "14:30", and not its end
  ['2:00', '14:00', '14:00'],
  ['25:10 ', '25:10', '25:10'],
])('a time %j in the file is %j, typed it is %j', (horaFin, leido, tecleado) => {
  expect(reconocerFilas({ catalogos, filas: [{ horaFin }] }, campos)).toEqual([{ horaFin: leido }]);
  expect(escrito(horaFin, campo('horaFin'))).toBe(tecleado);
});

test('a chosen subject or teacher replaces what the server said of the row; a group does not', () => {
  const corregir = (cambio: object, nombre: string, elegido?: string) =>
    IMPORTACION.alCorregir?.({ ...leida, ...cambio }, campo(nombre), elegido);
  expect(corregir({}, 'idProfesor', 'Ana')).toMatchObject({
    estadoValidacion: 'valido',
    advertencias: [],
    profesorNombre: 'Ana',
    confianza: 0.4,
  });
  expect(corregir({ idMateria: '' }, 'idMateria')).toMatchObject({
    estadoValidacion: 'conflicto',
    advertencias: ['Materia pendiente de selección'],
  });
  expect(corregir({ idProfesor: '' }, 'idProfesor')).toMatchObject({ estadoValidacion: 'advertencia' });
  expect(corregir({}, 'idGrupo', '3°A Matutino')).toMatchObject({
    estadoValidacion: 'conflicto',
    grupoNombre: '3°A Matutino',
  });
});

test('a row of which nobody says how it stands is in conflict', () => {
  const filas = [{ estadoValidacion: 'valido' }, { estadoValidacion: 'advertencia' }, {}];
  expect(contarEstados(filas)).toEqual(['3 detectados', '1 válidos', '1 advertencias', '1 conflictos']);
});
