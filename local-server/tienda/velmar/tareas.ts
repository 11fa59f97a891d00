// Adds, changes and removes somebody's tasks, with all that follows.

import { reopened } from '../../../src/velmar-app/engine/inbox';
import type { TaskRecord } from '../../../src/velmar-app/engine/planning-records';
import { changeTask, newTask, type TaskChanges } from '../../../src/velmar-app/engine/tasks';
import { enLugarDe, entornoDe, type Persona } from './persona';
import type { Velmar } from './velmar';

/** Adds a task, always an open one: who has finished it offline says so in a second request. */
export function agregarTarea(velmar: Velmar, persona: Persona, pedida: TaskChanges): TaskRecord {
  const ids = { idTarea: velmar.nuevoId(), idUsuario: persona.perfil.idUsuario };
  const abierta: TaskChanges = { ...pedida, estado: 'PENDIENTE', fechaCompletada: null };
  const tarea = newTask(abierta, ids, entornoDe(persona), velmar.reloj.ahora());
  persona.tareas.push(tarea);
  return tarea;
}

export function cambiarTarea(velmar: Velmar, persona: Persona, antes: TaskRecord, cambios: TaskChanges): TaskRecord {
  const { task } = changeTask(antes, cambios, entornoDe(persona), velmar.reloj.ahora());
  persona.tareas = enLugarDe(persona.tareas, antes, task);
  return task;
}

export function quitarTarea(persona: Persona, tarea: TaskRecord) {
  persona.tareas = persona.tareas.filter((una) => una !== tarea);
  persona.buzon = persona.buzon.map((pendiente) =>
    pendiente.idTareaConvertida === tarea.idTarea ? reopened(pendiente) : pendiente,
  );
}
