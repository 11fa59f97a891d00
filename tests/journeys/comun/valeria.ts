import type { ServidorLocal } from '../../../local-server/arranque';
import { DEMOSTRACION } from '../../../local-server/tienda/velmar/demostracion';
import type { Persona } from '../../../local-server/tienda/velmar/persona';
import { newTask, type TaskChanges } from '../../../src/velmar-app/engine/tasks';

/** Gives Velmar's demo account these tasks alone, today's unless they say otherwise, and no thoughts. */
export function valeriaCon({ velmar, reloj }: ServidorLocal, ...drafts: TaskChanges[]): Persona {
  const persona = velmar.conCorreo(DEMOSTRACION.email) as Persona;
  const around = { profile: persona.vida.perfil, projects: [] };
  persona.tareas = drafts.map((draft) =>
    newTask({ fechaProgramada: reloj.hoy(), ...draft }, { idTarea: velmar.nuevoId() }, around),
  );
  persona.buzon = [];
  return persona;
}
