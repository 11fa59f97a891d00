import { expect, test } from 'vitest';
import { EXPEDIENTES_SANDBOX } from './expedientes';
import { type Filtros, filtrar, SIN_FILTROS } from './filtros';
import { bandaDe, puntajeDe } from './puntaje';

const hasta = (primero: number, ultimo: number) =>
  Array.from({ length: ultimo - primero + 1 }, (_, lugar) => primero + lugar);

test.each<[Partial<Filtros>, number[] | number]>([
  [{}, 30],
  [{ semaforo: 'ROJO' }, hasta(1, 5)],
  [{ semaforo: 'NARANJA' }, hasta(6, 10)],
  [{ semaforo: 'AMARILLO' }, hasta(11, 20)],
  [{ semaforo: 'VERDE' }, hasta(21, 30)],
  [{ patron: 'STEM' }, [1, 4, 6, 7, 10, 19]],
  [{ patron: 'RACHA' }, [1, 3, 4, 5, 8]],
  [{ patron: 'MULTIDIMENSIONAL' }, [5]],
  [{ semaforo: 'ROJO', patron: 'STEM' }, [1, 4]],
  [{ semaforo: 'NARANJA', patron: 'RACHA' }, [8]],
  [{ semaforo: 'VERDE', patron: 'RACHA' }, []],
  [{ busqueda: 'prog' }, 8],
  [{ busqueda: 'ninguna' }, hasta(21, 30)],
  [{ busqueda: 'álgebra' }, 9],
  [{ busqueda: ' ALGEBRA ' }, 9],
  [{ busqueda: 'prog', semaforo: 'ROJO' }, [1]],
])('%j keeps %j of the files', (filtros, esperados) => {
  const ids = filtrar(EXPEDIENTES_SANDBOX, { ...SIN_FILTROS, ...filtros }).map(({ id }) => id);
  expect(typeof esperados === 'number' ? ids.length : ids).toEqual(esperados);
});

test.each([
  [[0, 0, 0, 0, 0], 0, 'VERDE'],
  [[15, 3, 1, 2, 1], 31, 'AMARILLO'],
  [[6, 10, 0, 0, 0], 30, 'AMARILLO'],
  [[12, 10, 4, 0, 0], 59, 'AMARILLO'],
  [[13, 10, 4, 0, 0], 60, 'NARANJA'],
  [[0, 10, 4, 7, 3], 70, 'NARANJA'],
  [[16, 9, 4, 7, 3], 80, 'ROJO'],
  [[40, 10, 4, 7, 3], 100, 'ROJO'],
  [[100, 10, 4, 7, 3], 100, 'ROJO'],
  [[60, 0, 0, 0, 0], 45, 'AMARILLO'],
  [[40, 14, 5, 9, 4], 100, 'ROJO'],
  [[0, 14, 5, 9, 4], 70, 'NARANJA'],
])(
  '%j makes %i points, %s',
  ([inasistencia = 0, faltasSTEM = 0, reprobadas = 0, diasConsecutivos = 0, conducta = 0], puntos, semaforo) => {
    const puntaje = puntajeDe({ inasistencia, faltasSTEM, reprobadas, diasConsecutivos, conducta });
    expect([puntaje, bandaDe(puntaje).semaforo]).toEqual([puntos, semaforo]);
  },
);
