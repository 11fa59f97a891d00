import { expect, test } from 'vitest';
import { leerAlumnos } from '../comun/datos/alumnos';
import type { EstadoMarcado } from '../comun/datos/pase-lista';
import { abrirHoja, asentar, contar, type Hoja, loteDe, marcarTodos } from './estado';

function abrir(idClase: string, estados: (EstadoMarcado | null)[]): Hoja {
  const hoja = abrirHoja({ idClase, fecha: '2026-10-13' });
  const alumnos = leerAlumnos(estados.map((_, lugar) => ({ Id_Alumnado: lugar + 1 })));
  hoja.renglones = alumnos.map((alumno, lugar) => ({ alumno, estado: estados[lugar] ?? null }));
  return hoja;
}

const veces = <Estado>(cuantas: number, estado: Estado) => Array<Estado>(cuantas).fill(estado);

test.each([
  [
    [...veces(20, 'PRESENTE'), ...veces(4, 'RETARDO'), ...veces(3, 'AUSENTE'), ...veces(3, null)],
    [24, 3, 0, 80],
  ],
  [[], [0, 0, 0, 0]],
  [
    ['TEMPORAL', 'EN_PAUSA', 'JUSTIFICADO'],
    [0, 0, 1, 0],
  ],
] as [(EstadoMarcado | null)[], number[]][])('the figures count who came: case %#', (estados, cifras) => {
  expect(Object.values(contar(abrir('cifras', estados)))).toEqual(cifras);
});

test('marks are saved with their own class, with their remarks, and those changed meanwhile once more', () => {
  const una = abrir('1', [null, null]);
  marcarTodos(una, 'AUSENTE');
  const otra = abrir('2', ['PRESENTE', null]);
  otra.marcas.set('2', 'RETARDO');
  otra.observaciones.set('1', 'Trajo la tarea').set('2', ' Tráfico ');
  const lote = loteDe(otra);
  expect(lote).toEqual({
    id_horario_clase: '2',
    fecha: '2026-10-13',
    asistencias: [{ id_alumnado: '2', estado: 'RETARDO', observaciones: 'Tráfico' }],
  });
  otra.marcas.set('1', 'AUSENTE');
  asentar(otra, lote);
  expect([[...otra.marcas.keys()], contar(otra).presentes, una.marcas.size]).toEqual([['1'], 1, 2]);
  expect(abrirHoja(una)).toBe(una);
});
