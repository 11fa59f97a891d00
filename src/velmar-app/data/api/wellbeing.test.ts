import { beforeEach, expect, test, vi } from 'vitest';
import { readBalance } from '../../engine/balance';
import { todayIsoDate } from '../../engine/clock';
import type { InboxItem, MoodEntry, TaskRecord } from '../../engine/planning-records';
import { changeRecords, emptyRecords, type VelmarRecords } from '../records';
import { girarRuletaActividades, obtenerSemaforoEquilibrio, recomendarPorAnimo } from './wellbeing';

const today = todayIsoDate();
const task = (idTarea: number, fechaProgramada: string) =>
  ({ idTarea, fechaProgramada, titulo: 'Leer', estado: 'PENDIENTE', minutosEstimados: 30 }) as TaskRecord;
const felt = (claveAnimo: MoodEntry['claveAnimo']) =>
  ({ claveAnimo, fechaRegistro: new Date().toISOString() }) as MoodEntry;

const answerWith = (data: unknown) => vi.stubGlobal('fetch', async () => Response.json({ success: true, data }));
const goOffline = () => vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);

const know = (records: Partial<VelmarRecords>) => changeRecords((all) => Object.assign(all, emptyRecords(), records));

const allHere: Partial<VelmarRecords> = {
  cachedMonths: [today.slice(0, 7)],
  wholeLists: ['cachedInbox'],
  cachedTasks: [task(1, today)],
};

beforeEach(() => know({}));

test.each(['server', 'device'])(
  'the light reads the same with and without a network after a check-in that the %s answered',
  async (whoAnswered) => {
    const isServers = whoAnswered === 'server';
    const moods = [felt('ABRUMADO')];
    await know({
      ...allHere,
      moodHistory: isServers ? [] : moods,
      cachedDashboard: { estadosAnimoRecientes: isServers ? moods : [] } as never,
    });
    const tasks = [task(1, today), task(2, '2026-01-05'), task(3, '2026-01-06'), task(4, '2026-01-07')];
    answerWith(readBalance({ tasks, inbox: [], moods: isServers ? moods : [] }, today));
    const online = await obtenerSemaforoEquilibrio(today);
    expect(online).toMatchObject({ color: 'ROJO', metricas: { tareasVencidas: 3, ultimoAnimo: 'ABRUMADO' } });
    goOffline();
    expect(await obtenerSemaforoEquilibrio(today)).toEqual(online);
  },
);

test('a device that never got the lists doesn’t say that there is nothing to do', async () => {
  goOffline();
  await expect(girarRuletaActividades()).rejects.toThrow('aún no han llegado');
  expect((await recomendarPorAnimo({ claveAnimo: 'CALMA' })).missing).toContain('aún no han llegado');
  await know({ ...allHere, cachedTasks: [], cachedDashboard: { estadosAnimoRecientes: [] } as never });
  expect((await girarRuletaActividades()).mensajeRuleta).toContain('No tienes actividades pendientes');
  expect((await recomendarPorAnimo({ claveAnimo: 'CALMA' })).missing).toBeUndefined();
  await know({ cachedInbox: [{ idPendiente: 1, estado: 'ACTIVO', pensamiento: 'Llamar' } as InboxItem] });
  expect((await girarRuletaActividades()).seleccion).toMatchObject({ titulo: 'Llamar' });
});
