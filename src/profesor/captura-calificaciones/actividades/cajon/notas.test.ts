// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { parecenSobreDiez } from '../../notas/escala';
import {
  apuntesDe,
  conApuntes,
  conGuardadas,
  conLoTecleado,
  conOtraGuardada,
  conValor,
  type Fila,
  notasPorEnviar,
  puntosDe,
  resumenDe,
  sinGuardar,
  situacionDe,
  traerFilas,
} from './notas';

const fila = (idAlumnado: string, escrita: Partial<Fila['escrita']>, guardada = {}): Fila => {
  const vacia = { valor: '', entregado: false, retroalimentacion: '' };
  return {
    idAlumnado,
    nombre: '',
    control: '',
    guardada: { ...vacia, ...guardada },
    escrita: { ...vacia, ...escrita },
  };
};

test.each([
  ['6', 10, 'passed'],
  ['59,9', 100, 'failed'],
  ['21', 35, 'passed'],
  ['0', 10, 'failed'],
  ['', 10, 'pending'],
  ['ocho', 10, 'pending'],
])('"%s" of %d is %s', (valor, maximo, situacion) => {
  expect(situacionDe(fila('1', { valor }), maximo)).toBe(situacion);
});

test.each([
  [['8', '', '9.5', '0'], 100, true],
  [['8', '85'], 100, false],
  [['8', '85', '7'], 100, true],
  [['0', ''], 100, false],
  [['8', '9'], 10, false],
  [['8', '9'], 20, false],
])('marks of %j in an activity of %d points look like grades up to 10: %s', (valores, maximo, parecen) => {
  const filas = valores.map((valor, lugar) => fila(String(lugar), { valor }));
  expect(parecenSobreDiez(puntosDe(filas), maximo)).toBe(parecen);
});

test('a mark means that something was handed in; taking it back leaves that as it was saved', () => {
  const calificada = fila('1', conValor(fila('1', {}), '0'));
  expect(calificada.escrita.entregado).toBe(true);
  expect(sinGuardar([{ ...calificada, escrita: conValor(calificada, '') }])).toEqual([]);
  const guardada = { valor: '7', entregado: true };
  expect(conValor(fila('1', guardada, guardada), '').entregado).toBe(true);
});

test('only what was written of a mark is sent, and what stays behind still counts as written', () => {
  const filas = [
    fila('1', { valor: ' 8,5 ', entregado: true, retroalimentacion: ' Bien ' }),
    fila('2', { retroalimentacion: 'Falta entregar' }),
    fila('3', { valor: '7', entregado: true }, { valor: '7', entregado: true }),
    fila('4', { entregado: true }, { valor: '9', entregado: true }),
    fila('5', { valor: '6', retroalimentacion: 'Mejoró' }, { valor: '6' }),
    fila('6', {}, { valor: '9', entregado: true }),
  ];
  const enviadas = notasPorEnviar(filas);
  expect(enviadas).toEqual([
    { idAlumnado: '1', valor: 8.5, entregado: true, retroalimentacion: 'Bien' },
    { idAlumnado: '4', valor: null },
    { idAlumnado: '5', retroalimentacion: 'Mejoró' },
    { idAlumnado: '6', valor: null, entregado: false },
  ]);
  const quedan = (de: Fila[]) => sinGuardar(de).map(({ idAlumnado }) => idAlumnado);
  expect(quedan(filas)).toEqual(['1', '2', '4', '5', '6']);
  const despues = conGuardadas(filas, enviadas);
  expect(quedan(despues)).toEqual(['2']);
});

test('marks left unsaved are doubtful once another device has saved different ones, and only then', () => {
  const ocho = { valor: '8', entregado: true };
  const apuntes = apuntesDe([
    fila('1', ocho),
    fila('2', ocho, { valor: '5' }),
    fila('3', { retroalimentacion: 'Bien' }),
  ]);
  const abiertas = (...guardadas: string[]) =>
    conApuntes(
      guardadas.map((valor, lugar) => fila(String(lugar + 1), { valor }, { valor })),
      apuntes,
    );
  const dudosas = (filas: Fila[]) => conOtraGuardada(filas).map(({ idAlumnado }) => idAlumnado);
  expect(dudosas(abiertas('', '5', '7'))).toEqual([]);
  expect(dudosas(abiertas('8', '8', '7'))).toEqual([]);
  const filas = abiertas('9', '6', '7');
  expect(dudosas(filas)).toEqual(['1', '2']);
  expect(dudosas(conApuntes(filas, apuntesDe(filas)))).toEqual(['1', '2']);
  const guardadas = conGuardadas(filas, notasPorEnviar(filas));
  expect(dudosas(guardadas.map((una) => ({ ...una, escrita: conValor(una, '10') })))).toEqual([]);
});

test('marks that another device has saved since the drawer opened are told from those typed here', () => {
  const abiertas = [
    fila('1', { valor: '7' }, { valor: '5' }),
    fila('2', { valor: '7' }),
    fila('3', { valor: '5' }, { valor: '5' }),
  ];
  const ahora = ['8', '6', '9'].map((valor, lugar) => fila(String(lugar + 1), { valor }, { valor }));
  const filas = conLoTecleado(ahora, abiertas);
  expect(filas.map(({ escrita }) => escrita.valor)).toEqual(['7', '7', '9']);
  expect(conOtraGuardada(filas).map(({ idAlumnado }) => idAlumnado)).toEqual(['1', '2']);
  expect(conOtraGuardada(conLoTecleado(abiertas, abiertas))).toEqual([]);
});

test('the average stays on the scale of the activity', () => {
  const filas = [fila('1', { valor: '45' }), fila('2', { valor: '80.1' }), fila('3', {})];
  expect(resumenDe(filas, 100)).toEqual({ calificados: '2 de 3', promedio: '62.6', aprobados: 1, reprobados: 1 });
});

test('what waits on the device is newer than what the server answers', async () => {
  const cola = [5, 9].map((valor) => ({
    tipo: 'ACTIVIDAD',
    payload: { idActividad: 4, calificaciones: [{ idAlumnado: '1', valor, entregado: false }] },
  }));
  const dicho = { idActividad: 4, calificaciones: [{ idAlumnado: '1', retroalimentacion: 'Bien' }] };
  const retirada = {
    tipo: 'ACTIVIDAD',
    payload: { idActividad: 4, calificaciones: [{ idAlumnado: '3', valor: null, entregado: false }] },
  };
  const otra = { tipo: 'ACTIVIDAD', payload: { idActividad: 5, calificaciones: [{ idAlumnado: '2', valor: 1 }] } };
  const DB = {
    obtenerColaCalificaciones: async () => [...cola, { tipo: 'ACTIVIDAD', payload: dicho }, retirada, otra],
  };
  vi.stubGlobal('TesmorOffline', { DB, Env: { isOnline: () => false } });
  const data = [
    { Id_Alumnado: 1, Calificacion: 3, Entregado: true },
    { Id_Alumnado: 2, Calificacion: 0, Entregado: null },
    { Id_Alumnado: 3, Calificacion: 7, Entregado: true },
  ];
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data }));
  expect((await traerFilas('4')).map(({ escrita }) => escrita)).toMatchObject([
    { valor: '9', entregado: false, retroalimentacion: 'Bien' },
    { valor: '0', entregado: true },
    { valor: '', entregado: false },
  ]);
});
