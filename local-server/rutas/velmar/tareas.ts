import type { SessionStartRequest, SessionUpdateRequest } from '../../../src/velmar-app/engine/planning-records';
import { filterTasks } from '../../../src/velmar-app/engine/task-query';
import { changeSession, creditTask, newSession, type TaskChanges } from '../../../src/velmar-app/engine/tasks';
import type { Escuela } from '../../area';
import { datos, exito } from '../../respuestas';
import { convertirPensamiento } from '../../tienda/velmar/buzon';
import { enLugarDe, type Persona } from '../../tienda/velmar/persona';
import { cambiarTarea, quitarTarea } from '../../tienda/velmar/tareas';
import { esDia, esHora, imposible } from '../leer';
import { leerPropio, rutasPropias } from './ruta';

/** Reads what a request says of a task. Its id and owner don't come from there. */
function leerTarea({ idTarea, idUsuario, ...cambios }: TaskChanges): TaskChanges {
  const { fechaProgramada, horaInicio, horaFin } = cambios;
  if (fechaProgramada !== undefined && !esDia(String(fechaProgramada)))
    throw imposible('La fecha de la tarea no es válida.');
  if ([horaInicio, horaFin].some((hora) => hora && !esHora(hora))) throw imposible('La hora de la tarea no es válida.');
  return cambios;
}

const leerSuya = ({ tareas }: Persona, id: unknown) => leerPropio(tareas, 'idTarea', id, 'La tarea');

export function tareasVelmar(escuela: Escuela) {
  const { velmar, reloj } = escuela;
  const propia = rutasPropias(escuela);

  propia('GET', '/tareas', ({ persona, consulta: { mes, anio, idProyecto, ...dias } }) =>
    datos(
      filterTasks(persona.tareas, {
        ...dias,
        mes: Number(mes) || undefined,
        anio: Number(anio) || undefined,
        idProyecto: Number(idProyecto) || undefined,
      }),
    ),
  );

  propia('POST', '/tareas', ({ persona, cuerpo }) =>
    datos(convertirPensamiento(velmar, persona, cuerpo.idPendienteOrigen, leerTarea(cuerpo))),
  );

  propia('PUT', '/tareas/:id', ({ persona, params, cuerpo }) =>
    datos(cambiarTarea(velmar, persona, leerSuya(persona, params.id), leerTarea(cuerpo))),
  );

  propia('DELETE', '/tareas/:id', ({ persona, params }) => {
    quitarTarea(persona, leerSuya(persona, params.id));
    return exito('Tarea eliminada.');
  });

  propia('POST', '/sesiones', ({ persona, cuerpo }) => {
    const { idTarea } = leerSuya(persona, cuerpo.idTarea);
    const pedida: SessionStartRequest = { ...cuerpo, idTarea };
    const sesion = newSession(pedida, velmar.nuevoId(), reloj.ahora());
    persona.sesiones.unshift(sesion);
    return datos(sesion);
  });

  /** Changes a session; its task gains the same minutes. */
  propia('PUT', '/sesiones/:id', ({ persona, params, cuerpo }) => {
    const antes = leerPropio(persona.sesiones, 'idSesion', params.id, 'La sesión');
    const cambios = cuerpo as unknown as SessionUpdateRequest;
    const sesion = changeSession(antes, cambios, reloj.ahora());
    persona.sesiones = enLugarDe(persona.sesiones, antes, sesion);
    persona.tareas = persona.tareas.map((tarea) =>
      tarea.idTarea === sesion.idTarea ? creditTask(tarea, antes, cambios, persona.sesiones, reloj.ahora()) : tarea,
    );
    return datos(sesion);
  });
}
