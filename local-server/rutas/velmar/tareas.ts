import { filterTasks } from '../../../src/velmar-app/data/merge-tasks';
import type {
  FocusSessionRecord,
  SessionStartRequest,
  SessionUpdateRequest,
  TaskRecord,
} from '../../../src/velmar-app/data/planning-records';
import {
  changeSession,
  changeTask,
  creditTask,
  newSession,
  newTask,
  type TaskChanges,
} from '../../../src/velmar-app/engine/tasks';
import type { Escuela } from '../../area';
import { dia, fechaDe } from '../../reloj';
import { datos, exito, Rechazo } from '../../respuestas';
import { entornoDe, type Persona } from '../../tienda/velmar/persona';
import { esHora, idDe, imposible } from '../leer';
import { rutasPropias } from './ruta';

const esDia = (valor: unknown) =>
  typeof valor === 'string' && /^\d{4}-\d\d-\d\d$/.test(valor) && dia(fechaDe(valor)) === valor;

/** What a request says of a task. Whose it is and which one stands elsewhere. */
function leerTarea({ idTarea, idUsuario, ...cambios }: TaskChanges): TaskChanges {
  const { fechaProgramada, horaInicio, horaFin } = cambios;
  if (fechaProgramada !== undefined && !esDia(fechaProgramada)) throw imposible('La fecha de la tarea no es válida.');
  if ([horaInicio, horaFin].some((hora) => hora && !esHora(hora))) throw imposible('La hora de la tarea no es válida.');
  return cambios;
}

const noEsta = (que: string) => new Rechazo('NO_ENCONTRADO', `${que} ya no existe.`);

function leerSuya({ tareas }: Persona, id: unknown): TaskRecord {
  const tarea = tareas.find(({ idTarea }) => idTarea === idDe(id));
  if (!tarea) throw noEsta('La tarea');
  return tarea;
}

function leerSesion({ sesiones }: Persona, id: unknown): FocusSessionRecord {
  const sesion = sesiones.find(({ idSesion }) => idSesion === idDe(id));
  if (!sesion) throw noEsta('La sesión de enfoque');
  return sesion;
}

const enLugarDe = <Uno>(lista: Uno[], antes: Uno, ahora: Uno) => lista.map((uno) => (uno === antes ? ahora : uno));

/** A thought that had become the task is open again. */
function reabrirPensamiento(persona: Persona, tarea: TaskRecord) {
  persona.buzon = persona.buzon.map((pendiente) =>
    pendiente.idTareaConvertida === tarea.idTarea
      ? { ...pendiente, idTareaConvertida: null, estado: 'ACTIVO' }
      : pendiente,
  );
}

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

  /** Every new task is open: who has finished it offline says so in a second request. */
  propia('POST', '/tareas', ({ persona, cuerpo }) => {
    const ids = { idTarea: velmar.nuevoId(), idUsuario: persona.perfil.idUsuario };
    const pedida: TaskChanges = { ...leerTarea(cuerpo), estado: 'PENDIENTE', fechaCompletada: null };
    const tarea = newTask(pedida, ids, entornoDe(persona), reloj.ahora());
    persona.tareas.push(tarea);
    return datos(tarea);
  });

  propia('PUT', '/tareas/:id', ({ persona, params, cuerpo }) => {
    const antes = leerSuya(persona, params.id);
    const { task } = changeTask(antes, leerTarea(cuerpo), entornoDe(persona), reloj.ahora());
    persona.tareas = enLugarDe(persona.tareas, antes, task);
    return datos(task);
  });

  propia('DELETE', '/tareas/:id', ({ persona, params }) => {
    const tarea = leerSuya(persona, params.id);
    persona.tareas = persona.tareas.filter((una) => una !== tarea);
    reabrirPensamiento(persona, tarea);
    return exito('Tarea eliminada.');
  });

  propia('POST', '/sesiones', ({ persona, cuerpo }) => {
    const { idTarea } = leerSuya(persona, cuerpo.idTarea);
    const pedida: SessionStartRequest = { ...cuerpo, idTarea };
    const sesion = newSession(pedida, velmar.nuevoId(), reloj.ahora());
    persona.sesiones.unshift(sesion);
    return datos(sesion);
  });

  /** The task gains what the session has gained. */
  propia('PUT', '/sesiones/:id', ({ persona, params, cuerpo }) => {
    const antes = leerSesion(persona, params.id);
    const cambios = cuerpo as unknown as SessionUpdateRequest;
    const sesion = changeSession(antes, cambios, reloj.ahora());
    persona.sesiones = enLugarDe(persona.sesiones, antes, sesion);
    persona.tareas = persona.tareas.map((tarea) =>
      tarea.idTarea === sesion.idTarea ? creditTask(tarea, antes, cambios, reloj.ahora()) : tarea,
    );
    return datos(sesion);
  });
}
