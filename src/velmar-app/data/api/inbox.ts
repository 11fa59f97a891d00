import {
  evaluateInboxItem,
  type InboxCaptureRequest,
  type InboxConversion,
  type InboxEvaluation,
  type InboxList,
  type InboxQuery,
  listInbox,
} from '../../engine/inbox';
import type { InboxItem } from '../../engine/planning-records';
import { foldDoubles } from '../arrived';
import {
  type Converted,
  convertInboxItemLocal,
  createInboxItemLocal,
  deleteInboxItemLocal,
  forgetInboxItem,
  updateInboxItemLocal,
} from '../local-inbox';
import { mergeServerInbox, withServerItem } from '../merge-inbox';
import { noteWhole } from '../merge-lists';
import { withServerTask } from '../merge-tasks';
import type { LostTry } from '../outbox';
import { putTasks } from '../put-tasks';
import { keepCopy, readRecords, type VelmarRecords } from '../records';
import { recordOwn } from '../server-ids';
import { resolveInboxId } from '../sync-state';
import { ask, askToDelete, create, mayHaveArrived, newTry, unlessOnline, unlessReached, waitsHere } from './ask';

export interface InboxAnswer extends InboxList {
  /** Why thoughts may be missing: they never reached this device. Figures of them would be wrong. */
  missing: string | null;
}

const NEVER_CAME = 'Sin conexión: los pensamientos de tu buzón aún no han llegado a este dispositivo.';

export async function listarBuzonLocal(query: InboxQuery = {}): Promise<InboxAnswer> {
  const { cachedInbox, wholeLists } = await readRecords();
  return { ...listInbox(cachedInbox, query), missing: wholeLists.includes('cachedInbox') ? null : NEVER_CAME };
}

export async function listarBuzon(query: InboxQuery = {}): Promise<InboxAnswer> {
  const path = query.estado ? `/buzon?estado=${query.estado}` : '/buzon';
  return ask<{ items?: InboxItem[] }>('GET', path).then(
    ({ items = [] }) =>
      keepCopy((records) => {
        foldDoubles(records, 'buzon', items);
        records.cachedInbox = mergeServerInbox(records, items, query);
        if (!query.estado) noteWhole(records, 'cachedInbox');
        return { ...listInbox(records.cachedInbox, query), missing: null };
      }),
    unlessReached(() => listarBuzonLocal(query)),
  );
}

export const evaluarPendienteBuzon = (request: InboxCaptureRequest): Promise<InboxEvaluation> =>
  ask<InboxEvaluation>('POST', '/buzon/evaluar', request).catch(unlessReached(() => evaluateInboxItem(request)));

function takeItem(records: VelmarRecords, item: InboxItem): InboxItem {
  records.cachedInbox = withServerItem(records, item);
  return item;
}

const keepItem = (item: InboxItem) => keepCopy((records) => takeItem(records, item));

export const crearPendienteBuzon = (request: InboxCaptureRequest): Promise<InboxItem> =>
  create(
    { type: 'CREATE_BUZON', payload: request },
    { keep: takeItem, here: (lost) => createInboxItemLocal(request, lost) },
  );

export async function actualizarPendienteBuzon(id: number, changes: Partial<InboxItem>): Promise<InboxItem> {
  const idPendiente = resolveInboxId(id);
  const here = () => updateInboxItemLocal(idPendiente, changes);
  if (await waitsHere('buzon', idPendiente)) return here();
  return ask<InboxItem>('PUT', `/buzon/${idPendiente}`, changes).then(keepItem, unlessOnline(here));
}

export async function convertirPendienteBuzon(id: number, conversion: InboxConversion): Promise<Converted> {
  const idPendiente = resolveInboxId(id);
  const here = (lost?: LostTry) => convertInboxItemLocal(idPendiente, conversion, lost);
  if (await waitsHere('buzon', idPendiente)) return here();
  const { id: key, ...attempt } = newTry();
  return ask<Converted>('POST', `/buzon/${idPendiente}/convertir`, conversion, { key, keepalive: true }).then(
    (converted) =>
      keepCopy((records) => {
        recordOwn(records, { type: 'CREATE_TAREA' }, converted.tareaCreada);
        putTasks(records, withServerTask(records, converted.tareaCreada));
        records.cachedInbox = withServerItem(records, converted.pendiente);
        return converted;
      }),
    unlessOnline((error) => here(mayHaveArrived(error) ? attempt : undefined)),
  );
}

export async function eliminarPendienteBuzon(id: number): Promise<void> {
  const idPendiente = resolveInboxId(id);
  const here = () => deleteInboxItemLocal(idPendiente);
  if (await waitsHere('buzon', idPendiente)) return here();
  const forget = () => keepCopy((records) => forgetInboxItem(records, idPendiente));
  return askToDelete(`/buzon/${idPendiente}`).then(forget, unlessOnline(here));
}
