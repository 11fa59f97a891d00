import { changedInboxItem, type InboxCaptureRequest, newInboxItem } from '../../../src/velmar-app/engine/inbox';
import type { InboxItem, TaskRecord } from '../../../src/velmar-app/engine/planning-records';
import type { TaskChanges } from '../../../src/velmar-app/engine/tasks';
import { enLugarDe, type Persona } from './persona';
import { agregarTarea } from './tareas';
import type { Velmar } from './velmar';

/** Gives the task that a thought has become. The first who asks for one decides what it is like. */
export function convertirPensamiento(velmar: Velmar, persona: Persona, id: unknown, pedida: TaskChanges): TaskRecord {
  const pendiente = persona.buzon.find(({ idPendiente }) => idPendiente === id);
  const hecha = persona.tareas.find(({ idTarea }) => idTarea === pendiente?.idTareaConvertida);
  if (hecha) return hecha;
  const tarea = agregarTarea(velmar, persona, pedida);
  const cambios = { estado: 'CONVERTIDO_TAREA', idTareaConvertida: tarea.idTarea } as const;
  if (pendiente)
    persona.buzon = enLugarDe(persona.buzon, pendiente, changedInboxItem(pendiente, cambios, velmar.reloj.ahora()));
  return tarea;
}

export function guardarPensamiento(velmar: Velmar, persona: Persona, dicho: InboxCaptureRequest): InboxItem {
  const ids = { idPendiente: velmar.nuevoId(), idUsuario: persona.perfil.idUsuario };
  const pendiente = newInboxItem(dicho, ids, velmar.reloj.ahora());
  persona.buzon.unshift(pendiente);
  return pendiente;
}
