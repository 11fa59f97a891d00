import { expect, test, vi } from 'vitest';
import { leerAsignacion, leerMateria, leerPeriodo } from '../../comun/datos/calificaciones/clases';
import { conGrado, conMateria, conSuPeriodo, primeraEleccion, terminadoSinSiguiente } from './eleccion';

const asignacion = (Id_Materia: string, Id_Grado: string, Id_Grupo: string) =>
  leerAsignacion({ Id_Materia, Id_Grado, Id_Grupo });

const catalogos = {
  periodos: ['CERRADO', 'ACTIVO', 'ACTIVO', 'EN_CAPTURA'].map((Estado, i) =>
    leerPeriodo({ Id_Periodo: i + 1, Estado }),
  ),
  tipos: [],
  materias: ['MAT', 'FIS', 'ART'].map((Id_Materia) => leerMateria({ Id_Materia })),
  asignaciones: [
    asignacion('MAT', '3', 'B'),
    asignacion('MAT', '3', 'A'),
    asignacion('MAT', '1', 'A'),
    asignacion('FIS', '5', 'C'),
  ],
};

test('the page opens with the last running period and the first class', () => {
  const primera = primeraEleccion(catalogos);
  expect(primera).toEqual({ idPeriodo: '3', idMateria: 'MAT', idGrado: '3', idGrupo: 'B' });
  expect(conGrado(catalogos.asignaciones, primera, '1')).toMatchObject({ idGrado: '1', idGrupo: 'A' });
  expect(conMateria(catalogos.asignaciones, primera, 'FIS')).toMatchObject({ idGrado: '5', idGrupo: 'C' });
});

test('where no period is set running, it is the one that has begun last', () => {
  vi.useFakeTimers({ now: new Date('2026-09-15T09:00:00') });
  const periodos = [
    { Id_Periodo: 1, Fecha_Inicio: '2026-05-01', Estado: 'CERRADO' },
    { Id_Periodo: 2, Fecha_Inicio: '2026-08-31T00:00:00', Estado: 'PLANIFICADO' },
    { Id_Periodo: 3, Fecha_Inicio: '2026-11-02', Estado: 'PLANIFICADO' },
  ].map(leerPeriodo);
  expect(primeraEleccion({ ...catalogos, periodos }).idPeriodo).toBe('2');
});

test.each([
  ['2026-07-15', undefined],
  ['2026-09-01', '2'],
])('on %s the last period that is over, with no other planned, is %s', (dia, id) => {
  vi.useFakeTimers({ now: new Date(`${dia}T09:00:00`) });
  const periodos = [
    { Id_Periodo: 2, Fecha_Inicio: '2026-05-01', Fecha_Fin: '2026-07-15' },
    { Id_Periodo: 1, Fecha_Inicio: '2026-02-01', Fecha_Fin: '2026-04-30' },
  ].map(leerPeriodo);
  expect(terminadoSinSiguiente({ ...catalogos, periodos })?.id).toBe(id);
  const planeado = leerPeriodo({ Id_Periodo: 3, Fecha_Inicio: '2026-10-01', Fecha_Fin: '2026-11-13' });
  expect(terminadoSinSiguiente({ ...catalogos, periodos: [...periodos, planeado] })).toBeUndefined();
});

test.each([
  ['a class of last semester’s opens in its last period', 'PRIMAVERA', '3', 'OTOÑO', '2'],
  ['from there the next class of today’s is back in this one', 'OTOÑO', '2', 'PRIMAVERA', '3'],
  ['a period chosen by hand stays for the next class', 'PRIMAVERA', '2', 'PRIMAVERA', '2'],
  ['also for one of that semester’s', 'PRIMAVERA', '1', 'OTOÑO', '1'],
  ['without a running period the teacher has to choose', 'PRIMAVERA', '', 'OTOÑO', ''],
])('%s', (_, cicloDeAntes, idPeriodo, ciclo, esperado) => {
  vi.useFakeTimers({ now: new Date('2027-02-16T09:00:00') });
  const periodos = [
    { Id_Periodo: 1, Id_Ciclo: 'OTOÑO', Fecha_Inicio: '2026-08-24', Estado: 'CERRADO' },
    { Id_Periodo: 2, Id_Ciclo: 'OTOÑO', Fecha_Inicio: '2026-11-23', Estado: 'CERRADO' },
    { Id_Periodo: 3, Id_Ciclo: 'PRIMAVERA', Fecha_Inicio: '2027-02-01', Estado: 'ACTIVO' },
    { Id_Periodo: 4, Id_Ciclo: 'PRIMAVERA', Fecha_Inicio: '2027-04-05', Estado: 'PLANIFICADO' },
  ].map(leerPeriodo);
  const asignaciones = [cicloDeAntes, ciclo].map((Id_Ciclo, lugar) =>
    leerAsignacion({ Id_Materia: 'MAT', Id_Grado: '3', Id_Grupo: `${lugar}`, Id_Ciclo }),
  );
  const [antes, clase] = ['0', '1'].map((idGrupo) => ({ idPeriodo, idMateria: 'MAT', idGrado: '3', idGrupo }));
  if (!antes || !clase) throw new Error('there are no classes');
  expect(conSuPeriodo({ ...catalogos, periodos, asignaciones }, antes, clase)).toEqual({
    ...clase,
    idPeriodo: esperado,
  });
});

test('a subject without a class keeps nothing of the one before it', () => {
  const sinClase = conMateria(catalogos.asignaciones, primeraEleccion(catalogos), 'ART');
  expect(sinClase).toEqual({ idPeriodo: '3', idMateria: 'ART', idGrado: '', idGrupo: '' });
});
