// Completes lists that the server replaces whole: another device may have changed them since they changed here.
import type { LifeProfileBundle } from '../engine/life-profile';
import type { ProjectListResult } from '../engine/projects';
import type { Row } from './kinds';
import type { OutboxEntry } from './outbox';
import { isRefusal, type requestApi } from './request-api';

type Send = typeof requestApi;

interface WholeList {
  field: string;
  /** The field that tells the list's items apart. */
  id: string;
  ask(send: Send, change: OutboxEntry): Promise<object | undefined>;
}

const LISTS: Partial<Record<OutboxEntry['type'], WholeList>> = {
  UPDATE_PROYECTO: {
    field: 'hitos',
    id: 'idHito',
    ask: async (send, { targetId }) =>
      (await send<ProjectListResult>('/proyectos')).data.proyectos.find(({ idProyecto }) => idProyecto === targetId),
  },
  SAVE_PERFIL_VIDA: {
    field: 'pilares5am',
    id: 'clave',
    ask: async (send) => (await send<LifeProfileBundle>('/personalizacion/perfil')).data.perfil,
  },
};

async function newestItems({ field, ask }: WholeList, change: OutboxEntry, send: Send): Promise<Row[]> {
  try {
    const record: Row = { ...(await ask(send, change)) };
    return Array.isArray(record[field]) ? record[field] : [];
  } catch (error) {
    if (isRefusal(error)) return [];
    throw error;
  }
}

/** Gives a change whose list has the server's newest items in the place of those that nobody has touched here. */
export async function withNewestItems(change: OutboxEntry, send: Send): Promise<OutboxEntry> {
  const list = LISTS[change.type];
  const { touchedItems } = change;
  if (!list || !touchedItems) return change;
  const { field, id } = list;
  const payload: Row = { ...change.payload };
  const newest = await newestItems(list, change, send);
  const complete = (payload[field] as Row[]).map((item) =>
    touchedItems.includes(String(item[id])) ? item : (newest.find((one) => one[id] === item[id]) ?? item),
  );
  const added = newest.filter((one) => !complete.some((item) => item[id] === one[id]));
  return { ...change, payload: { ...payload, [field]: [...complete, ...added] } };
}
