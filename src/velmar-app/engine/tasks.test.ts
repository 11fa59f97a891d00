import { expect, test } from 'vitest';
import { defaultLifeProfile } from './life-profile';
import type { FocusSessionRecord, SessionUpdateRequest, TaskRecord } from './planning-records';
import type { StoredProject } from './projects';
import { changeSession, changeTask, creationPayload, creditTask, newSession, newTask, type TaskChanges } from './tasks';

const surroundings = { profile: defaultLifeProfile().perfil, projects: [] };
const create = (draft: TaskChanges, projects: StoredProject[] = []) =>
  newTask(draft, { idTarea: -1 }, { ...surroundings, projects });

test.each<[TaskChanges, [string | null, string | null, number]]>([
  [{ tipoTarea: 'FIJA' }, ['09:00', '09:35', 35]],
  [{ tipoTarea: 'FIJA', horaInicio: '23:30', minutosEstimados: 60 }, ['23:30', '23:59', 60]],
  [{ tipoTarea: 'FIJA', horaInicio: '22:00', horaFin: '01:00' }, ['22:00', '01:00', 180]],
  [{ tipoTarea: 'FIJA', horaInicio: '10:00', horaFin: '10:03' }, ['10:00', '10:03', 35]],
  [{ tipoTarea: 'FIJA', horaInicio: 'pronto' }, ['pronto', '10:00', 35]],
  [{ tipoTarea: 'FLEX', horaInicio: '10:00', horaFin: '11:00' }, [null, null, 35]],
])('%o gets its times', (draft, times) => {
  const { horaInicio, horaFin, minutosEstimados } = create(draft);
  expect([horaInicio, horaFin, minutosEstimados]).toEqual(times);
});

test('the server is told the draft and the length that followed, not the other defaults', () => {
  const draft: TaskChanges = { titulo: ' Leer ', tipoTarea: 'FIJA' };
  const task = create(draft);
  expect(task).toMatchObject({ titulo: 'Leer', descripcion: '', minutosDescansoSugerido: 7, estado: 'PENDIENTE' });
  expect(creationPayload(draft, task)).toEqual({ ...draft, minutosEstimados: 35, horaFin: '09:35' });
});

const shop = { idProyecto: 4, nombre: 'Panadería Luna', tipo: 'EMPRESA' } as StoredProject;

test('a task is linked to the project that it speaks of, when it is made and when it is renamed', () => {
  const linked = { idProyecto: 4, metaVinculada: 'Empresa: Panadería Luna' };
  expect(create({ titulo: 'Llamar a panadería Luna' }, [shop])).toMatchObject(linked);

  const renamed = { titulo: 'Hornos de panadería Luna' };
  const { task, payload } = changeTask(create({ titulo: 'Leer' }), renamed, { ...surroundings, projects: [shop] });
  expect(task).toMatchObject(linked);
  expect(payload).toEqual({ ...renamed, idProyecto: 4 });
});

const lesson = create({ tipoTarea: 'FIJA', horaInicio: '09:00', horaFin: '10:30' });

test.each<[TaskChanges, TaskChanges]>([
  [{ horaInicio: '11:00' }, { horaInicio: '11:00', horaFin: '12:30', minutosEstimados: 90 }],
  [{ horaFin: '10:00' }, { horaFin: '10:00', minutosEstimados: 60 }],
  [{ minutosEstimados: 30 }, { minutosEstimados: 30, horaFin: '09:30' }],
  [{ fechaProgramada: '2026-10-14' }, { fechaProgramada: '2026-10-14' }],
])('a fixed task from 9:00 to 10:30 with %o', (changes, payload) => {
  const changed = changeTask(lesson, changes, surroundings);
  expect(changed.payload).toEqual(payload);
  expect(changed.task).toEqual({ ...lesson, ...payload });
});

test('a task is dated when it is completed, and no longer when it is opened again', () => {
  const complete = (task: TaskRecord, estado: TaskRecord['estado']) => changeTask(task, { estado }, surroundings).task;
  const done = complete(lesson, 'COMPLETADA');
  expect(done.fechaCompletada).not.toBeNull();
  expect(complete(done, 'EN_PROGRESO').fechaCompletada).toBe(done.fechaCompletada);
  expect(complete(done, 'PENDIENTE').fechaCompletada).toBeNull();
});

test('repeated reports of one session add to its task only what is new', () => {
  let task = lesson;
  let session: FocusSessionRecord = newSession({ idTarea: lesson.idTarea }, -2);
  const minutesAfter = (report: Partial<SessionUpdateRequest>) => {
    const update = { segundosTotalesInvertidos: 0, numeroExtensiones: 0, resultadoAlarma: 'FLUJO_CONTINUO', ...report };
    task = creditTask(task, session, update as SessionUpdateRequest, [session]);
    session = changeSession(session, update as SessionUpdateRequest);
    return task.minutosRealesAcumulados;
  };
  expect(minutesAfter({ segundosTotalesInvertidos: 90 })).toBe(2);
  expect(minutesAfter({ segundosTotalesInvertidos: 600 })).toBe(10);
  expect(minutesAfter({ segundosTotalesInvertidos: 600, numeroExtensiones: 1 })).toBe(10);
  expect(session.fechaFin).toBeNull();
  minutesAfter({ segundosTotalesInvertidos: 600, numeroExtensiones: 1, completarTarea: true });
  expect(task).toMatchObject({ extensionesTiempo: 1, estado: 'COMPLETADA' });
  expect(session.fechaFin).not.toBeNull();
});
