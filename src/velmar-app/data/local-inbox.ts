// Changes thoughts on this device at once; the changes wait to be sent.
import {
  changedInboxItem,
  type InboxCaptureRequest,
  type InboxConversion,
  isClosing,
  newInboxItem,
  taskOfInboxItem,
  unknownInboxItem,
} from '../engine/inbox';
import type { InboxItem, TaskRecord } from '../engine/planning-records';
import { newTempId } from '../engine/temp-ids';
import { addTask } from './local-tasks';
import { enqueue, type LostTry } from './outbox';
import { changeRecords, type VelmarRecords } from './records';

export interface Converted {
  pendiente: InboxItem;
  tareaCreada: TaskRecord;
}

const ownerOf = ({ cachedUser }: VelmarRecords) => cachedUser?.idUsuario ?? 1;

/** Keeps a new thought. The server gets only what was said, and works out the rest by itself. */
export const createInboxItemLocal = (request: InboxCaptureRequest, lost?: LostTry): Promise<InboxItem> =>
  changeRecords((records) => {
    const idPendiente = newTempId(records.cachedInbox.map((item) => item.idPendiente));
    const item = newInboxItem(request, { idPendiente, idUsuario: ownerOf(records) });
    records.cachedInbox = [item, ...records.cachedInbox];
    const description = `Guardar en Buzón: "${item.pensamiento.slice(0, 40)}"`;
    enqueue(records, { type: 'CREATE_BUZON', tempId: idPendiente, payload: request, description }, lost);
    return item;
  });

function changeItem(records: VelmarRecords, idPendiente: number, changes: Partial<InboxItem>): InboxItem {
  const before = records.cachedInbox.find((item) => item.idPendiente === idPendiente);
  const changed = before
    ? changedInboxItem(before, changes)
    : unknownInboxItem(changes, { idPendiente, idUsuario: ownerOf(records) });
  if (before) records.cachedInbox = records.cachedInbox.map((item) => (item === before ? changed : item));
  enqueue(records, {
    type: 'UPDATE_BUZON',
    targetId: idPendiente,
    payload: isClosing(changes) ? { ...changes, fechaResolucion: changed.fechaResolucion } : changes,
    description: `Actualizar pendiente del Buzón #${idPendiente}`,
  });
  return changed;
}

export const updateInboxItemLocal = (idPendiente: number, changes: Partial<InboxItem>): Promise<InboxItem> =>
  changeRecords((records) => changeItem(records, idPendiente, changes));

export const convertInboxItemLocal = (
  idPendiente: number,
  conversion: InboxConversion,
  lost?: LostTry,
): Promise<Converted> =>
  changeRecords((records) => {
    const item = records.cachedInbox.find((one) => one.idPendiente === idPendiente);
    const tareaCreada = addTask(records, taskOfInboxItem(item, conversion), lost);
    const changes = { estado: 'CONVERTIDO_TAREA', idTareaConvertida: tareaCreada.idTarea } as const;
    return { pendiente: changeItem(records, idPendiente, changes), tareaCreada };
  });

export function forgetInboxItem(records: VelmarRecords, idPendiente: number): void {
  records.cachedInbox = records.cachedInbox.filter((item) => item.idPendiente !== idPendiente);
}

export const deleteInboxItemLocal = (idPendiente: number): Promise<void> =>
  changeRecords((records) => {
    enqueue(records, {
      type: 'DELETE_BUZON',
      targetId: idPendiente,
      description: `Eliminar pendiente del Buzón #${idPendiente}`,
    });
    forgetInboxItem(records, idPendiente);
  });
