import {
  listProjects,
  type NewLogEntry,
  type NewProject,
  type ProjectListResult,
  type StoredProject,
} from '../../engine/projects';
import { foldDoubles } from '../arrived';
import {
  addProjectLogEntryLocal,
  createProjectLocal,
  deleteProjectLocal,
  forgetProject,
  updateProjectLocal,
} from '../local-projects';
import { noteWhole } from '../merge-lists';
import { mergeServerProjects, withServerProject } from '../merge-projects';
import { withProjectTasks } from '../merge-tasks';
import type { LostTry } from '../outbox';
import { keepCopy, readRecords, type VelmarRecords } from '../records';
import { resolveProjectId } from '../sync-state';
import { ask, askToDelete, create, unlessOnline, unlessReached, waitsHere } from './ask';

interface ProjectsAnswer extends ProjectListResult {
  /** Why projects may be missing: they never reached this device. Figures of them would be wrong. */
  missing: string | null;
}

const NEVER_CAME = 'Sin conexión: tus proyectos aún no han llegado a este dispositivo.';

export async function listProjectsLocal(): Promise<ProjectsAnswer> {
  const { cachedProjects, cachedTasks, cachedSessions, wholeLists } = await readRecords();
  return {
    ...listProjects({ projects: cachedProjects, tasks: cachedTasks, sessions: cachedSessions }),
    missing: wholeLists.includes('cachedProjects') ? null : NEVER_CAME,
  };
}

/** Lists projects with their figures; the device works these out while changes that they count wait to be sent. */
export async function listarProyectosEmpresa(): Promise<ProjectsAnswer> {
  const { data, isBehind } = await ask<ProjectListResult>('GET', '/proyectos').then(
    (answer) =>
      keepCopy((records) => {
        foldDoubles(records, 'proyectos', answer.proyectos);
        records.cachedProjects = mergeServerProjects(records, answer.proyectos);
        noteWhole(records, 'cachedProjects');
        const tasks = answer.proyectos.map(({ tareasReconocidas }) => tareasReconocidas);
        if (tasks.every(Array.isArray)) records.cachedTasks = withProjectTasks(records, tasks.flat());
        return { data: answer, isBehind: records.outbox.some(({ type }) => /_(PROYECTO|TAREA|SESION)$/.test(type)) };
      }),
    unlessReached(() => ({ data: null, isBehind: true })),
  );
  return data && !isBehind ? { ...data, missing: null } : listProjectsLocal();
}

interface ProjectAnswer {
  proyecto: StoredProject;
}

function takeProject(records: VelmarRecords, { proyecto }: ProjectAnswer): StoredProject {
  records.cachedProjects = withServerProject(records, proyecto);
  return proyecto;
}

const keepProject = (answer: ProjectAnswer) => keepCopy((records) => takeProject(records, answer));

export const crearProyectoEmpresa = (project: NewProject): Promise<StoredProject> =>
  create(
    { type: 'CREATE_PROYECTO', payload: project },
    { keep: takeProject, here: (lost) => createProjectLocal(project, lost) },
  );

export async function actualizarProyectoEmpresa(id: number, changes: Partial<StoredProject>): Promise<unknown> {
  const idProyecto = resolveProjectId(id);
  const here = () => updateProjectLocal(idProyecto, changes);
  if (await waitsHere('proyectos', idProyecto)) return here();
  return ask<ProjectAnswer>('PUT', `/proyectos/${idProyecto}`, changes).then(keepProject, unlessOnline(here));
}

export async function registrarBitacoraProyecto(id: number, entry: NewLogEntry): Promise<unknown> {
  const idProyecto = resolveProjectId(id);
  const here = (lost?: LostTry) => addProjectLogEntryLocal(idProyecto, entry, lost);
  if (await waitsHere('proyectos', idProyecto)) return here();
  const creation = { type: 'BITACORA_PROYECTO', targetId: idProyecto, payload: entry } as const;
  return create<ProjectAnswer, unknown>(creation, { keep: takeProject, here });
}

export async function eliminarProyectoEmpresa(id: number): Promise<void> {
  const idProyecto = resolveProjectId(id);
  const here = () => deleteProjectLocal(idProyecto);
  if (await waitsHere('proyectos', idProyecto)) return here();
  const forget = () => keepCopy((records) => forgetProject(records, idProyecto));
  return askToDelete(`/proyectos/${idProyecto}`).then(forget, unlessOnline(here));
}
