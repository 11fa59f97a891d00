import { describe, expect, test } from 'vitest';
import {
  canBeSent,
  dismissRefusal,
  enqueue,
  type OutboxChange,
  type OutboxEntry,
  tidy,
  waitingFor,
  waitingToBeSent,
} from './outbox';
import { emptyRecords } from './records';

const change = (type: OutboxChange['type'], rest: Partial<OutboxChange> = {}): OutboxChange => ({
  type,
  description: type,
  ...rest,
});

const createTask = (tempId: number, payload: object = {}) => change('CREATE_TAREA', { tempId, payload });
const updateTask = (targetId: number, payload: object = {}, description = 'Actualizar') =>
  change('UPDATE_TAREA', { targetId, payload, description });
const deleteTask = (targetId: number) => change('DELETE_TAREA', { targetId });

function queueOf(changes: OutboxChange[], meanwhile: (records: { outbox: readonly OutboxEntry[] }) => void = () => {}) {
  const records = emptyRecords();
  for (const made of changes) {
    enqueue(records, made);
    meanwhile(records);
  }
  return records.outbox;
}

const short = ({ type, targetId, tempId, payload }: OutboxEntry) =>
  [type, targetId ?? tempId, payload && JSON.stringify(payload)].filter((part) => part !== undefined).join(' ');

describe('what the server gets of several changes', () => {
  test.each<[string, OutboxChange[], string[]]>([
    [
      'edits of one task are one',
      [updateTask(7, { titulo: 'a' }), updateTask(8), updateTask(7, { titulo: 'b', prioridad: 'ALTA' })],
      ['UPDATE_TAREA 7 {"titulo":"b","prioridad":"ALTA"}', 'UPDATE_TAREA 8 {}'],
    ],
    [
      'a new task carries its edits',
      [createTask(-1, { titulo: 'a' }), updateTask(-1, { estado: 'COMPLETADA' })],
      ['CREATE_TAREA -1 {"titulo":"a","estado":"COMPLETADA"}'],
    ],
    [
      'a task made and deleted here leaves nothing, nor do its sessions; its thought forgets it',
      [
        createTask(-1),
        change('START_SESION', { targetId: -1, tempId: -2 }),
        change('FINISH_SESION', { targetId: -2 }),
        change('UPDATE_BUZON', { targetId: 4, payload: { estado: 'CONVERTIDO_TAREA', idTareaConvertida: -1 } }),
        deleteTask(-1),
      ],
      ['UPDATE_BUZON 4 {"estado":"CONVERTIDO_TAREA"}'],
    ],
    [
      "a deletion replaces the edits of the server's task",
      [updateTask(7, { titulo: 'a' }), updateTask(8), deleteTask(7)],
      ['UPDATE_TAREA 8 {}', 'DELETE_TAREA 7'],
    ],
    [
      'a deleted project is no longer named',
      [
        createTask(-1, { idProyecto: 3 }),
        change('BITACORA_PROYECTO', { targetId: 3 }),
        change('DELETE_PROYECTO', { targetId: 3 }),
      ],
      ['CREATE_TAREA -1 {}', 'DELETE_PROYECTO 3'],
    ],
    [
      'a project ends at the stage that was chosen last',
      [
        change('CREATE_PROYECTO', { tempId: -9, payload: {} }),
        change('BITACORA_PROYECTO', { targetId: -9, payload: { etapa: 'IDEA' } }),
        change('UPDATE_PROYECTO', { targetId: -9, payload: { etapa: 'OPERACION' } }),
        change('UPDATE_PROYECTO', { targetId: -9, payload: { metaHorasSemanal: 5 } }),
      ],
      [
        'CREATE_PROYECTO -9 {}',
        'BITACORA_PROYECTO -9 {"etapa":"IDEA"}',
        'UPDATE_PROYECTO -9 {"etapa":"OPERACION","metaHorasSemanal":5}',
      ],
    ],
    [
      "a session's reports are one, and don't join its start",
      [
        change('START_SESION', { targetId: 7, tempId: -2 }),
        change('FINISH_SESION', { targetId: -2, payload: { segundos: 60 } }),
        change('FINISH_SESION', { targetId: -2, payload: { segundos: 90 } }),
      ],
      ['START_SESION 7', 'FINISH_SESION -2 {"segundos":90}'],
    ],
    [
      'a thought does not wait for the task that it became',
      [
        change('CREATE_BUZON', { tempId: -3, payload: {} }),
        change('UPDATE_BUZON', { targetId: -3, payload: { idTareaConvertida: -1 } }),
      ],
      ['CREATE_BUZON -3 {}', 'UPDATE_BUZON -3 {"idTareaConvertida":-1}'],
    ],
    [
      'reminders are read once',
      [change('LEER_RECORDATORIOS'), change('LEER_RECORDATORIOS')],
      ['LEER_RECORDATORIOS {}'],
    ],
    ['each message to the coach counts', [change('CHAT_IA'), change('CHAT_IA')], ['CHAT_IA', 'CHAT_IA']],
  ])('%s', (_, changes, sent) => {
    expect(queueOf(changes).map(short)).toEqual(sent);
  });
});

describe('a task is in the end what was done with it last', () => {
  const done = { estado: 'COMPLETADA' };
  const open = { estado: 'PENDIENTE' };
  const report = (completarTarea: boolean) => change('FINISH_SESION', { targetId: 5, payload: { completarTarea } });
  const task = { entity: 'tareas', id: 7 } as const;

  function queueWithClock(changes: OutboxChange[]) {
    const records = { ...emptyRecords(), cachedSessions: [{ idSesion: 5, idTarea: 7 } as never] };
    for (const made of changes) enqueue(records, made);
    return records.outbox;
  }

  test.each<[string, OutboxChange[], string | undefined, string[]]>([
    ['renamed', [updateTask(7, { titulo: 'a' })], undefined, ['UPDATE_TAREA']],
    ['worked on', [report(false)], undefined, ['FINISH_SESION']],
    ['finished with the clock', [report(true)], 'COMPLETADA', ['FINISH_SESION']],
    [
      'finished with the clock and reopened',
      [updateTask(7, { titulo: 'a' }), report(true), updateTask(7, open)],
      'PENDIENTE',
      ['UPDATE_TAREA', 'FINISH_SESION', 'UPDATE_TAREA'],
    ],
    [
      'reopened and finished with the clock that ran before',
      [report(false), updateTask(7, open), report(true)],
      'COMPLETADA',
      ['FINISH_SESION', 'UPDATE_TAREA', 'FINISH_SESION'],
    ],
    ['finished and worked on', [report(true), report(false)], 'COMPLETADA', ['FINISH_SESION', 'FINISH_SESION']],
    [
      'finished and renamed',
      [updateTask(7, open), report(true), updateTask(7, { titulo: 'a' })],
      'COMPLETADA',
      ['UPDATE_TAREA', 'FINISH_SESION'],
    ],
    [
      'ticked off twice',
      [updateTask(7, done), updateTask(7, open), updateTask(7, done)],
      'COMPLETADA',
      ['UPDATE_TAREA'],
    ],
  ])('%s', (_, changes, state, sent) => {
    const queue = queueWithClock(changes);
    expect(waitingFor(queue, task).fields.estado).toBe(state);
    expect(queue.map(({ type }) => type)).toEqual(sent);
  });

  test('nothing more is said of a deleted one', () => {
    const queue = queueWithClock([updateTask(7, done), deleteTask(7), updateTask(7, open), deleteTask(7)]);
    expect(queue.map(short)).toEqual(['DELETE_TAREA 7']);
    expect(waitingFor(queue, task).isDeleted).toBe(true);
  });

  test("a clock's report doesn't overtake an earlier edit", () => {
    const queue = queueWithClock([updateTask(7, open), updateTask(8), report(true)]);
    expect(queue.filter((entry) => canBeSent(queue, entry)).map(short)).toEqual([
      'UPDATE_TAREA 7 {"estado":"PENDIENTE"}',
      'UPDATE_TAREA 8 {}',
    ]);
  });
});

test('a change of the person counts, also where it joins one that only follows from another', () => {
  const queue = queueOf([{ ...updateTask(7, { estado: 'COMPLETADA' }), correction: true }, updateTask(7)]);
  expect(queue).toHaveLength(1);
  expect(queue[0]?.correction).toBeUndefined();
});

describe('while a change is on its way', () => {
  const onItsWay = (records: { outbox: readonly OutboxEntry[] }) => {
    records.outbox = records.outbox.map((entry, index) => (index === 0 ? { ...entry, sending: true } : entry));
  };

  test('an edit queues behind it, and a second one joins the first', () => {
    const queue = queueOf(
      [createTask(-1, { titulo: 'a' }), updateTask(-1, { titulo: 'b' }), updateTask(-1, { titulo: 'c' })],
      onItsWay,
    );
    expect(queue.map(short)).toEqual(['CREATE_TAREA -1 {"titulo":"a"}', 'UPDATE_TAREA -1 {"titulo":"c"}']);
  });

  test('a deletion follows it to the server', () => {
    expect(queueOf([createTask(-1), updateTask(-1), deleteTask(-1)], onItsWay).map(short)).toEqual([
      'CREATE_TAREA -1 {}',
      'DELETE_TAREA -1',
    ]);
  });
});

test('a change that names a record by an id of this device goes under the one that the server gave meanwhile', () => {
  const records = emptyRecords();
  records.tempIdMapRecord = { ...records.tempIdMapRecord, tareas: { '-1': 41 } };
  enqueue(records, updateTask(-1, {}, 'Actualizar tarea #-1'));
  expect(records.outbox).toMatchObject([{ targetId: 41, description: 'Actualizar tarea #41' }]);
});

describe('what the server has refused for good', () => {
  const refused = () => {
    const records = emptyRecords();
    enqueue(records, createTask(-1, { fechaProgramada: '2026-02-31' }));
    enqueue(records, change('START_SESION', { targetId: -1, tempId: -2 }));
    enqueue(records, updateTask(7));
    records.outbox = records.outbox.map((entry, index) => (index ? entry : { ...entry, retries: 3, refusal: 'No' }));
    return records;
  };

  test('no longer counts as waiting, with what hangs on it', () => {
    expect(waitingToBeSent(refused().outbox).map(short)).toEqual(['UPDATE_TAREA 7 {}']);
  });

  test('is sent again once it is corrected', () => {
    const records = refused();
    enqueue(records, updateTask(-1, { fechaProgramada: '2026-02-28' }));
    expect(waitingToBeSent(records.outbox)).toHaveLength(3);
    expect(records.outbox[0]).toMatchObject({ retries: 0, payload: { fechaProgramada: '2026-02-28' } });
  });

  test('goes when the person has read why', () => {
    const records = refused();
    dismissRefusal(records, records.outbox[0]?.id ?? '');
    expect(records.outbox.map(short)).toEqual(['UPDATE_TAREA 7 {}']);
    expect(tidy(records.outbox)).toHaveLength(1);
  });
});
