import { beforeEach, expect, test, vi } from 'vitest';
import { activityLogMonth } from '../engine/activity-log';
import { todayIsoDate } from '../engine/clock';
import { dashboardOf } from '../engine/dashboard';
import { changedInboxItem, listInbox, newInboxItem } from '../engine/inbox';
import type { FocusSessionRecord, MoodEntry, SessionUpdateRequest } from '../engine/planning-records';
import { evaluateReminders } from '../engine/reminders';
import { filterTasks } from '../engine/task-query';
import { changeSession, creditTask, newSession, newTask } from '../engine/tasks';
import { obtenerDashboard } from './api/account';
import { actualizarPendienteBuzon, listarBuzon } from './api/inbox';
import { evaluarRecordatorios } from './api/reminders';
import { actualizarSesion, iniciarSesion, listarTareas } from './api/tasks';
import { obtenerBitacoraCalendario } from './api/wellbeing';
import { flushOutboxNow } from './flush';
import { readRecord } from './records';

const today = todayIsoDate();
const month = today.slice(0, 7);

/** A server that takes as many changes as `patience` says, and then is busy. */
const server = {
  patience: 0,
  tasks: [
    newTask({ titulo: 'Leer', fechaProgramada: today }, { idTarea: 1 }),
    newTask(
      { titulo: 'Antes', fechaProgramada: '2020-02-03', estado: 'COMPLETADA', minutosRealesAcumulados: 100 },
      { idTarea: 2 },
    ),
  ],
  inbox: [newInboxItem({ pensamiento: 'Llamar al banco' }, { idPendiente: 3, idUsuario: 1 })],
  sessions: [] as FocusSessionRecord[],
  moods: [] as MoodEntry[],

  read(path: string): unknown {
    const { tasks, inbox, sessions, moods } = this;
    if (path.startsWith('/tareas')) return filterTasks(tasks, { anio: Number(month.slice(0, 4)) });
    if (path.startsWith('/buzon')) return listInbox(inbox);
    if (path.startsWith('/bitacora')) return activityLogMonth({ tasks, inbox, moods }, month);
    if (path === '/recordatorios') return evaluateReminders({ tasks, inbox, stored: null }).evaluation;
    return dashboardOf({ tasks, inbox, sessions }, { estadosAnimoRecientes: moods.slice(0, 1) });
  },

  write(path: string, change: never): unknown {
    if (path.startsWith('/buzon')) {
      this.inbox = this.inbox.map((item) => changedInboxItem(item, change));
      return this.inbox[0];
    }
    if (path === '/sesiones') {
      this.sessions = [newSession(change, 4)];
      return this.sessions[0];
    }
    const [before] = this.sessions as [FocusSessionRecord];
    this.tasks = this.tasks.map((task) =>
      task.idTarea === before.idTarea ? creditTask(task, before, change, this.sessions) : task,
    );
    this.sessions = [changeSession(before, change)];
    return this.sessions[0];
  },
};

async function figures() {
  const { kpis } = await obtenerDashboard();
  const { resumenMes } = await obtenerBitacoraCalendario(month);
  const { resumenHoy } = await evaluarRecordatorios();
  return {
    everDone: kpis.completadasTotal,
    everFocused: kpis.minutosEnfoqueTotal,
    doneInMonth: resumenMes.tareasCompletadas,
    focusedInMonth: resumenMes.minutosEnfocadosTotales,
    resolvedInMonth: resumenMes.pendientesBuzonResueltos,
    thoughtsLeft: [kpis.buzonActivos, resumenHoy.buzonPendientes],
    tasksLeft: resumenHoy.flexPendientes,
  };
}

beforeEach(() => {
  vi.stubGlobal('fetch', async (address: string, { method = 'GET', body }: RequestInit) => {
    const path = address.replace('/api/velmar', '');
    if (method === 'GET') return Response.json({ success: true, data: server.read(path) });
    if (!server.patience) return Response.json({ success: false }, { status: 503 });
    server.patience--;
    return Response.json({ success: true, data: server.write(path, JSON.parse(String(body)) as never) });
  });
});

const load = () =>
  Promise.all([listarTareas({ anio: Number(month.slice(0, 4)), mes: Number(month.slice(5)) }), listarBuzon()]);

test('what was done without a network counts once: before, while and after it is sent', async () => {
  const isOnline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true);
  await load();
  expect(await figures()).toMatchObject({ everDone: 1, everFocused: 100, doneInMonth: 0, thoughtsLeft: [1, 1] });

  isOnline.mockReturnValue(false);
  const { idSesion } = await iniciarSesion({ idTarea: 1 });
  const report: SessionUpdateRequest = {
    segundosTotalesInvertidos: 1500,
    numeroExtensiones: 0,
    resultadoAlarma: 'COMPLETADA_A_TIEMPO',
    completarTarea: true,
  };
  await actualizarSesion(idSesion, report);
  await actualizarPendienteBuzon(3, { estado: 'RESUELTO' });
  const done = {
    everDone: 2,
    everFocused: 125,
    doneInMonth: 1,
    focusedInMonth: 25,
    resolvedInMonth: 1,
    thoughtsLeft: [0, 0],
    tasksLeft: 0,
  };
  expect(await figures()).toEqual(done);
  for (const patience of [0, 1, 1, 1]) {
    isOnline.mockReturnValue(true);
    server.patience = patience;
    await flushOutboxNow();
    expect(await figures()).toEqual(done);
    await load();
    expect(await figures()).toEqual(done);
    isOnline.mockReturnValue(false);
    expect(await figures()).toEqual(done);
  }
  expect(await readRecord('outbox')).toEqual([]);
});

test('while something waits, the log still has what only the server knows', async () => {
  const isOnline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true);
  await load();
  await obtenerDashboard();
  isOnline.mockReturnValue(false);
  await actualizarPendienteBuzon(3, { estado: 'ACTIVO' });
  isOnline.mockReturnValue(true);
  server.patience = 0;
  const done = { titulo: 'En otro equipo', fechaProgramada: today, estado: 'COMPLETADA' } as const;
  server.tasks = [...server.tasks, newTask(done, { idTarea: 5 })];
  const mood = { claveAnimo: 'CALMA', nivelEnergia: 3, horaSeleccion: '09:00', fechaRegistro: today };
  server.moods = [1, 2, 3].map((idEstadoAnimo) => ({ ...mood, idEstadoAnimo }) as MoodEntry);
  const { resumenMes, patronesAnimo24x7, dias } = await obtenerBitacoraCalendario(month);
  expect(resumenMes).toMatchObject({ tareasCompletadas: 2, pendientesBuzonResueltos: 0 });
  expect(patronesAnimo24x7.totalCheckinsAnalizados).toBe(3);
  expect(dias.find(({ fecha }) => fecha === today)?.registrosAnimo).toHaveLength(3);
});
