import { expect, test, vi } from 'vitest';
import { type CoachChatRequest, coachTurn } from './coach';
import { defaultLifeProfile, type LifeProfile } from './life-profile';
import type { TaskRecord } from './planning-records';
import { routineFor } from './routine';

const now = new Date(2026, 9, 14, 10, 30);
const bundle = (fields: Partial<LifeProfile> = {}) => {
  const { perfil, ...rest } = defaultLifeProfile();
  const nothing = { trabaja: false, estudia: false, haceEjercicio: false };
  return { ...rest, perfil: { ...perfil, ...nothing, objetivosCortoPlazo: 'Graduarme', ...fields } };
};
const makeRoutine = vi.fn((profile: LifeProfile, fechaProgramada: string) => {
  const tareasCreadas = routineFor(profile, fechaProgramada, [], now) as TaskRecord[];
  return { fechaProgramada, totalCreadas: tareasCreadas.length, tareasCreadas };
});
const turn = (request: CoachChatRequest | string, profile?: Partial<LifeProfile>) =>
  coachTurn(bundle(profile), typeof request === 'string' ? { mensaje: request } : request, makeRoutine, now);

test.each([
  ['Trabajo en una oficina y entreno por la tarde', ['Trabaja', 'Pico de energía: Tarde'], true],
  ['Estudio de mañana y de noche', ['Estudia', 'Pico de energía: Mañana'], true],
  ['Trabajo mucho', ['Trabaja'], true],
  ['Trabajo duro', ['Trabaja'], false],
  ['¿Cómo organizo mi trabajo?', [], false],
  ['Ayúdame a estructurar mis metas de trabajo', [], false],
  ['Quiero levantarme a las 5 am para mi trabajo', [], false],
])('of "%s" the coach notes %o', (message, tags, isGoal) => {
  const { perfil, etiquetasDetectadas } = turn(message).answer;
  expect(etiquetasDetectadas).toEqual(tags);
  expect(perfil.objetivosCortoPlazo).toBe(isGoal ? message : 'Graduarme');
  expect([perfil.trabaja, perfil.estudia]).toEqual([tags.includes('Trabaja'), tags.includes('Estudia')]);
});

test.each([
  ['Quiero levantarme a las 5  AM', 'CLUB_5AM_SMART_OFFLINE', '20/20/20'],
  ['Quiero metas SMART', 'PLANIFICACION_OFFLINE', '20/20/20'],
  ['¿Y ahora?', 'PLANIFICACION_OFFLINE', 'con pico de energía en la mañana. Cada tarea'],
])('"%s" is answered with what helps', (message, stage, text) => {
  const { respuesta } = turn(message).answer;
  expect(respuesta.metadatos?.etapa).toBe(stage);
  expect(respuesta.mensaje).toContain(text);
});

test.each([
  ['Genera una rutina para hoy', { trabaja: true }, ['TRABAJO']],
  ['Genérame mi rutina de tareas Fijas y Flex para hoy', {}, ['PERSONAL']],
  ['Armar mi día', { estudia: true, trabaja: true, haceEjercicio: true }, ['ESTUDIO', 'TRABAJO', 'BIENESTAR']],
])('"%s" puts tasks into the agenda', (message, profile, categories) => {
  const { rutinaGenerada, respuesta, perfil } = turn(message, profile).answer;
  expect(rutinaGenerada?.tareasCreadas.map(({ categoria }) => categoria)).toEqual(categories);
  expect(rutinaGenerada?.tareasCreadas[0]?.fechaProgramada).toBe('2026-10-14');
  expect(respuesta.mensaje).toContain(`Además, creé ${categories.length} misión(es) en tu calendario para hoy. `);
  expect(perfil.objetivosCortoPlazo).toBe('Graduarme');
});

test('the button makes a routine without a word; what was made offline is not made twice', () => {
  const { answer, bundle: after } = turn({ generarRutina: true, fechaReferencia: '2026-10-20' });
  expect(answer.rutinaGenerada?.fechaProgramada).toBe('2026-10-20');
  const late = turn({ generarRutina: true, fechaReferencia: '2026-10-02' }).answer;
  expect(late.rutinaGenerada?.fechaProgramada).toBe('2026-10-14');
  expect(after.mensajesChat.map(({ rol }) => rol)).toEqual(['ASSISTANT', 'ASSISTANT']);
  expect(turn({ mensaje: 'Genera una rutina', skipRutinaSync: true }).answer.rutinaGenerada).toBeNull();
});

const lesson = (horaInicio: string, horaFin: string, fechaProgramada = '2026-10-14') =>
  ({ fechaProgramada, tipoTarea: 'FIJA', horaInicio, horaFin }) as TaskRecord;

test.each<[string, LifeProfile['horarioPicoEnergia'], string, TaskRecord[], string | undefined]>([
  ['by the time of most energy', 'MANANA', '06:10', [], '09:00'],
  ['in the afternoon for everybody else', 'NOCHE', '06:10', [], '16:00'],
  ['still to come', 'MANANA', '18:45', [], '19:00'],
  ['that is free', 'TARDE', '06:10', [lesson('16:00', '17:20'), lesson('18:00', '19:00')], '19:00'],
  ['whatever another day holds', 'TARDE', '06:10', [lesson('16:00', '17:00', '2026-10-15')], '16:00'],
  ['before the usual one when the evening is full', 'TARDE', '06:10', [lesson('15:30', '23:00')], '14:30'],
  ['or none when the day is over', 'TARDE', '22:10', [], undefined],
])('study has an hour %s', (_, horarioPicoEnergia, time, tasks, start) => {
  const { perfil } = bundle({ estudia: true, horarioPicoEnergia });
  const [study] = routineFor(perfil, '2026-10-14', tasks, new Date(`2026-10-14T${time}`));
  expect(study).toMatchObject({ tipoTarea: start ? 'FIJA' : 'FLEX' });
  expect(study?.horaInicio).toBe(start);
});
