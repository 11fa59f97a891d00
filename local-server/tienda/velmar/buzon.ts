import { type InboxCaptureRequest, newInboxItem } from '../../../src/velmar-app/engine/inbox';
import type { InboxItem, TaskRecord } from '../../../src/velmar-app/engine/planning-records';
import type { Persona } from './persona';
import type { Velmar } from './velmar';

/** Finds the task that a thought has become already. */
export function tareaDePensamiento({ buzon, tareas }: Persona, id: unknown): TaskRecord | undefined {
  const pendiente = buzon.find(({ idPendiente }) => idPendiente === id);
  return tareas.find(({ idTarea }) => idTarea === pendiente?.idTareaConvertida);
}

export function guardarPensamiento(velmar: Velmar, persona: Persona, dicho: InboxCaptureRequest): InboxItem {
  const ids = { idPendiente: velmar.nuevoId(), idUsuario: persona.perfil.idUsuario };
  const pendiente = newInboxItem(dicho, ids, velmar.reloj.ahora());
  persona.buzon.unshift(pendiente);
  return pendiente;
}
