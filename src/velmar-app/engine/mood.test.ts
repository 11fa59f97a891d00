import { expect, test } from 'vitest';
import { type MoodRequest, type MoodSource, recommendByMood } from './mood';
import { moodPatterns, timeBandOf } from './mood-patterns';
import type { InboxItem, MoodEntry, MoodKey, TaskRecord } from './planning-records';

const now = new Date(2026, 9, 14, 10, 30);
const task = (fields: Partial<TaskRecord>) =>
  ({ idTarea: 1, tipoTarea: 'FLEX', estado: 'PENDIENTE', fechaProgramada: '2026-10-14', ...fields }) as TaskRecord;
const recommend = (request: MoodRequest, source: Partial<MoodSource> = {}) =>
  recommendByMood({ tasks: [], inbox: [], history: [], recent: [], ...source }, request, now);

test.each([
  ['05:59', 'MADRUGADA', '05:59'],
  ['06:00', 'MANANA', '06:00'],
  ['12:00', 'MEDIODIA', '12:00'],
  ['16:00', 'TARDE', '16:00'],
  ['24:10', 'NOCHE', '23:10'],
  ['27:75', 'NOCHE', '23:59'],
  ['7:30', 'MANANA', '10:30'],
])('%s belongs to %s and reads %s', (time, band, exact) => {
  expect(timeBandOf(time, now)).toMatchObject({ franjaHoraria: band, horaExacta: exact });
});

test.each([
  [undefined, 'NUBLADA', 'BAJA', 'ABRUMADO', 2],
  [undefined, 'NUBLADA', 'MEDIA', 'ANSIOSO', 2],
  [undefined, 'ESTABLE', 'BAJA', 'CANSADO', 2],
  [undefined, 'DESPEJADA', 'ALTA', 'ENFOCADO', 5],
  [undefined, 'DESPEJADA', 'MEDIA', 'CREATIVO', 4],
  [undefined, undefined, undefined, 'CALMA', 3],
  ['CALMA', 'DESPEJADA', 'MEDIA', 'CALMA', 4],
  ['ALEGRE', 'ESTABLE', 'BAJA', 'ALEGRE', 2],
] as const)('mood %s, mind %s, body %s: %s at level %s', (claveAnimo, claridadMental, energiaFisica, mood, level) => {
  const { estadoAnimo } = recommend({
    claveAnimo,
    respuestasPreguntas: { claridadMental, energiaFisica },
  }).recommendation;
  expect([estadoAnimo.clave, estadoAnimo.nivelEnergia]).toEqual([mood, level]);
});

test.each([
  [
    'a deep task for a clear head',
    'ENFOCADO',
    'RETO_PROFUNDO',
    { energiaRequerida: 'ALTA', prioridad: 'ALTA' },
    99,
    45,
    10,
  ],
  [
    'a long task for tired people',
    'CANSADO',
    'RETO_PROFUNDO',
    { energiaRequerida: 'ALTA', minutosEstimados: 90 },
    65,
    20,
    5,
  ],
  [
    'a long task for calm people',
    'CALMA',
    'RETO_PROFUNDO',
    { energiaRequerida: 'MEDIA', minutosEstimados: 90 },
    83,
    90,
    20,
  ],
  ['a soft task for sad people', 'TRISTE', 'DESAHOGO_MENTAL', { energiaRequerida: 'SUAVE' }, 99, 20, 5],
  ['a short task to get going', 'CALMA', 'FLUJO_LIGERO', { energiaRequerida: 'ALTA', minutosEstimados: 25 }, 77, 25, 6],
] as const)('%s', (_, claveAnimo, intencionAvance, fields, score, minutes, rest) => {
  const request = { claveAnimo, respuestasPreguntas: { intencionAvance } };
  const { tareaRecomendada } = recommend(request, { tasks: [task(fields as Partial<TaskRecord>)] }).recommendation;
  expect(tareaRecomendada).toMatchObject({
    compatibilidadScore: score,
    minutosRecomendadosAnimo: minutes,
    descansoRecomendadoAnimo: rest,
  });
});

test('flexible tasks of the day are suggested, else overdue ones: neither fixed ones nor those of later days', () => {
  const all = [
    task({ idTarea: 1, tipoTarea: 'FIJA' }),
    task({ idTarea: 5, fechaProgramada: '2026-10-15' }),
    task({ idTarea: 2, fechaProgramada: '2026-10-12' }),
    task({ idTarea: 3 }),
    task({ idTarea: 4, estado: 'COMPLETADA' }),
  ];
  const idsFrom = (tasks: TaskRecord[]) => {
    const { tareaRecomendada, alternativasFlex } = recommend({}, { tasks }).recommendation;
    return [tareaRecomendada, ...alternativasFlex].map((suggested) => suggested?.idTarea);
  };
  expect(idsFrom(all)).toEqual([3]);
  expect(idsFrom(all.slice(0, 3))).toEqual([2]);
  expect(idsFrom(all.slice(0, 2))).toEqual([undefined]);
});

test.each([
  ['TRISTE', 'FLUJO_LIGERO', ['BAJA', 'MEDIA', 'ALTA'], [93, 79, 65]],
  ['CALMA', 'FLUJO_LIGERO', ['ALTA', 'BAJA', 'MEDIA'], [83, 83, 83]],
  ['ENFOCADO', 'FLUJO_LIGERO', ['ALTA', 'MEDIA', 'BAJA'], [91, 81, 65]],
] as const)('thoughts for somebody %s', (claveAnimo, intencionAvance, levels, scores) => {
  const inbox = ['ALTA', 'BAJA', 'MEDIA'].map((level) => ({ complejidadNivel: level, estado: 'ACTIVO' }) as InboxItem);
  const { pendienteBuzonRecomendado, alternativasBuzon } = recommend(
    { claveAnimo, respuestasPreguntas: { intencionAvance } },
    { inbox },
  ).recommendation;
  const found = [pendienteBuzonRecomendado, ...alternativasBuzon];
  expect(found.map((item) => item?.complejidadNivel)).toEqual(levels);
  expect(found.map((item) => item?.compatibilidadScore)).toEqual(scores);
});

test('the device keeps its 120 newest check-ins', () => {
  const history = Array.from({ length: 120 }, (_, index) => ({ idEstadoAnimo: index }) as MoodEntry);
  const kept = recommend({ claveAnimo: 'ALEGRE' }, { history }).history;
  expect(kept).toHaveLength(120);
  expect([kept[0]?.claveAnimo, kept.at(-1)?.idEstadoAnimo]).toEqual(['ALEGRE', 118]);
});

const checkIn = (horaSeleccion: string, claveAnimo: MoodKey, nivelEnergia: number) => ({
  horaSeleccion,
  claveAnimo,
  nivelEnergia,
});

test('patterns name the hours with most and least energy', () => {
  const patterns = moodPatterns(
    [
      ...Array(3).fill(checkIn('13:00', 'CALMA', 4)),
      checkIn('07:00', 'CREATIVO', 3),
      checkIn('08:00', 'ALEGRE', 4),
      checkIn('09:00', 'ALEGRE', 4),
      ...Array(3).fill({ claveAnimo: 'TRISTE', franjaHoraria: 'NOCHE' }),
      checkIn('17:00', 'ENFOCADO', 5),
    ],
    '21:00',
  );
  expect(patterns.mejorFranjaHoraria).toMatchObject({ franja: 'MEDIODIA', energiaPromedio: 4 });
  expect(patterns.franjaMenorEnergia).toMatchObject({ franja: 'NOCHE', energiaPromedio: 3 });
  expect(patterns.resumenPorFranja[1]).toEqual({
    franja: 'MANANA',
    totalRegistros: 3,
    energiaPromedio: 3.7,
    estadoDominante: 'ALEGRE',
  });
  expect(patterns.patronDetectadoResumen).toContain('Mediodía (energía promedio 4/5, ánimo frecuente: CALMA)');
});

test.each([
  ['no check-ins', []],
  ['a single one', ['13:00']],
  ['one and the same hour', ['13:00', '13:00', '13:00', '13:00']],
  ['one at each hour', ['07:00', '13:00', '17:00', '21:00']],
])('%s: there is no pattern yet, only advice for the hour', (_, times) => {
  const none = moodPatterns(
    times.map((time) => checkIn(time, 'CALMA', 3)),
    '21:00',
  );
  expect([none.mejorFranjaHoraria, none.franjaMenorEnergia]).toEqual([null, null]);
  expect(none.patronDetectadoResumen).not.toContain('Patrón');
  expect(none.consejoProductividadPersonalizado).toContain('Fase nocturna');
});

test('among equals the earlier band counts', () => {
  const equal = moodPatterns(['21:00', '13:00'].flatMap((time) => Array(3).fill(checkIn(time, 'CALMA', 3))));
  expect([equal.mejorFranjaHoraria?.franja, equal.franjaMenorEnergia?.franja]).toEqual(['MEDIODIA', 'MEDIODIA']);
});
