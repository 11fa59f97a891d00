import { expect, test } from 'vitest';
import { leerClaseDeHoy } from '../comun/datos/clases-de-hoy';
import {
  avanceDelDia,
  claseParaSalir,
  clasesDeAhora,
  clasesSinTerminar,
  dejaSalir,
  type Inicio,
  proximaClase,
  sinLasSuspendidas,
} from './estado';

const alas = (hora: string) => new Date(`2026-10-13T${hora}:00`);
const clase = (id: number, horaInicio: string, horaFin: string, estadoClase = '') =>
  leerClaseDeHoy({ idHorarioClase: id, horaInicio, horaFin, estadoClase });

const CLASES = [clase(1, '07:00', '07:50', 'ACTIVA'), clase(2, '08:00', '08:50'), clase(3, '10:00', '10:50')];
const CERRADA = clase(2, '08:00', '08:50', 'FINALIZADA');
const DEL_SERVIDOR = { clases: 4, dictadas: 0, proxima: clase(9, '08:00', '08:50') };

test.each<[string, string, Inicio, number | null | undefined, (number | undefined)[]]>([
  ['nobody has said anything', '08:10', {}, undefined, [undefined, undefined]],
  ['the server has just said so', '08:10', { cifras: DEL_SERVIDOR, clases: CLASES }, 9, [0, 4]],
  ['its next class is over by now', '08:50', { cifras: DEL_SERVIDOR, clases: CLASES }, 3, [2, 3]],
  ['it knows of no class left', '08:10', { cifras: { ...DEL_SERVIDOR, proxima: null }, clases: CLASES }, null, [0, 4]],
  ['only the device remembers the day', '07:30', { cifras: { promedio: 90 }, clases: CLASES }, 1, [0, 3]],
  [
    'the teacher has closed this hour’s class early',
    '08:40',
    { cifras: { clases: 3, dictadas: 2, proxima: CERRADA }, clases: CLASES.with(1, CERRADA) },
    3,
    [2, 3],
  ],
  [
    'he has closed the last one early',
    '10:40',
    { clases: CLASES.with(2, clase(3, '10:00', '10:50', 'FINALIZADA')) },
    null,
    [3, 3],
  ],
  ['the day is over', '11:00', { clases: CLASES }, null, [3, 3]],
])('%s: the next class and those given', (_, hora, inicio, proxima, [dictadas, total]) => {
  const siguiente = proximaClase(inicio, alas(hora));
  expect(siguiente ? siguiente.id : siguiente).toBe(proxima);
  expect(avanceDelDia(inicio, alas(hora))).toEqual({ dictadas, total });
});

test.each([
  ['a copy', undefined, '07:54', 'ACTIVA'],
  ['a copy', undefined, '07:55', 'FINALIZADA'],
  ['a list that came while it was on', '07:30', '09:00', 'FINALIZADA'],
  ['a list that came after its end: it was opened late', '08:30', '09:00', 'ACTIVA'],
])('a class that was open by %s', (_, preguntadas, ahora, estado) => {
  const inicio = { clases: CLASES, preguntadas: preguntadas ? alas(preguntadas) : undefined };
  expect(clasesDeAhora(inicio, alas(ahora))?.[0]?.estado).toBe(estado);
});

test.each([
  ['while it is on', '08:30', '', [2, 3]],
  ['once it has closed by itself', '08:55', '', [3]],
  ['once the teacher has closed it', '08:30', 'FINALIZADA', [3]],
  ['where he has opened it after its end', '09:30', 'ACTIVA', [2, 3]],
])('students may be out of a class %s', (_, hora, estado, quedan) => {
  const clases = CLASES.with(0, clase(1, '07:00', '07:50')).with(1, clase(2, '08:00', '08:50', estado));
  const inicio = { clases, preguntadas: alas(hora) };
  expect(clasesSinTerminar(inicio, alas(hora))?.map(({ id }) => id)).toEqual(quedan);
});

test.each([
  ['the whole school stays at home', { Fecha_Inicio: '2026-10-12', Fecha_Fin: '2026-10-13T00:00:00' }, [], 'Puente'],
  ['a grade of his is away', { Fecha_Inicio: '2026-10-13', Id_Grado: '3' }, [2], undefined],
  ['it was yesterday', { Fecha_Inicio: '2026-10-12' }, [1, 2], undefined],
  ['there are exams, and classes', { Fecha_Inicio: '2026-10-13', Tipo_Evento: 'EXAMEN' }, [1, 2], undefined],
])('on a day when %s only the other classes are given', (_, evento, dadas, sinClases) => {
  const clases = [1, 2].map((id) => leerClaseDeHoy({ id, Id_Grado: id === 1 ? '3 ' : '1' }));
  const calendario = [{ Titulo: 'Puente', Tipo_Evento: 'FESTIVO', ...evento }];
  const dia = sinLasSuspendidas({ cifras: DEL_SERVIDOR, clases, calendario }, alas('08:10'));
  expect([dia.clases?.map(({ id }) => id), dia.sinClases]).toEqual([dadas, sinClases]);
  if (sinClases) expect([proximaClase(dia, alas('08:10')), avanceDelDia(dia, alas('08:10')).total]).toEqual([null, 0]);
});

test.each<[string, string, string, string | undefined]>([
  ['between two school years', '2026-10-19', '', 'vacaciones'],
  ['between two school years, where the teacher begins early', '2026-10-19', 'ACTIVA', undefined],
  ['on the first day', '2026-10-13', '', undefined],
])('%s the home names the holidays, and no class', (_, Inicio_Ciclo, estadoClase, sinClases) => {
  const clases = ['', estadoClase].map((estado, id) =>
    leerClaseDeHoy({ id, horaInicio: '08:00', horaFin: '08:50', Inicio_Ciclo, estadoClase: estado }),
  );
  const cifras = { ...DEL_SERVIDOR, proxima: clases[1] };
  for (const sabido of [{ cifras, clases }, { cifras }]) {
    const dia = sinLasSuspendidas(sabido, alas('08:10'));
    expect([dia.sinClases, proximaClase(dia, alas('08:10')) === null]).toEqual([sinClases, sinClases !== undefined]);
  }
});

test.each([
  ['07:10', 'ACTIVA', 'PENDIENTE', 1, true],
  ['07:55', 'FINALIZADA', 'PENDIENTE', 2, false], // between two classes
  ['07:55', 'FINALIZADA', 'ACTIVA', 2, true],
  ['08:10', 'ACTIVA', 'PENDIENTE', 2, false], // the first one was opened late, to take its roll
  ['08:52', 'FINALIZADA', 'ACTIVA', 2, true],
  ['08:55', 'FINALIZADA', 'FINALIZADA', 3, false],
  ['11:00', 'FINALIZADA', 'FINALIZADA', 3, false],
])('at %s, with the classes %s and %s, a pass is for the class that is on or comes next', (hora, una, otra, id, da) => {
  const clases = [clase(1, '07:00', '07:50', una), clase(2, '08:00', '08:50', otra), clase(3, '10:00', '10:50')];
  const elegida = claseParaSalir(clases, alas(hora)) ?? expect.fail();
  expect([elegida.id, dejaSalir(elegida, alas(hora))]).toEqual([id, da]);
});

test('a class whose state is old lets students out at its hour', () => {
  const da = ['07:55', '08:00', '08:49', '08:50'].map((hora) =>
    dejaSalir(clase(2, '08:00', '08:50'), alas(hora), true),
  );
  expect(da).toEqual([false, true, true, false]);
  expect(dejaSalir(CERRADA, alas('08:10'), true)).toBe(false);
});
