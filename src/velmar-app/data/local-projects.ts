// Changes projects on this device at once; the changes wait to be sent.
import {
  type NewLogEntry,
  type NewProject,
  newLogEntry,
  newProject,
  type ProjectMilestone,
  type StoredProject,
  withLogEntry,
  withoutProject,
} from '../engine/projects';
import { newTempId } from '../engine/temp-ids';
import { enqueue, type LostTry } from './outbox';
import { changeRecords, type VelmarRecords } from './records';

export const createProjectLocal = (input: NewProject, lost?: LostTry): Promise<StoredProject> =>
  changeRecords((records) => {
    const idProyecto = newTempId(records.cachedProjects.map((project) => project.idProyecto));
    const project = newProject(input, { idProyecto, idUsuario: records.cachedUser?.idUsuario ?? 1 });
    records.cachedProjects = [project, ...records.cachedProjects];
    const description = `Crear proyecto "${project.nombre}"`;
    enqueue(records, { type: 'CREATE_PROYECTO', tempId: idProyecto, payload: input, description }, lost);
    return project;
  });

const changeProject = (
  records: VelmarRecords,
  idProyecto: number,
  change: (project: StoredProject) => StoredProject,
): void => {
  records.cachedProjects = records.cachedProjects.map((project) =>
    project.idProyecto === idProyecto ? change(project) : project,
  );
};

export const updateProjectLocal = (idProyecto: number, changes: Partial<StoredProject>): Promise<void> =>
  changeRecords((records) => {
    const fechaActualizacion = new Date().toISOString();
    const before = records.cachedProjects.find((project) => project.idProyecto === idProyecto)?.hitos ?? [];
    const isMarked = ({ idHito, completado }: ProjectMilestone) =>
      before.find((milestone) => milestone.idHito === idHito)?.completado !== completado;
    changeProject(records, idProyecto, (project) => ({ ...project, ...changes, idProyecto, fechaActualizacion }));
    enqueue(records, {
      type: 'UPDATE_PROYECTO',
      targetId: idProyecto,
      payload: changes,
      touchedItems: changes.hitos?.filter(isMarked).map(({ idHito }) => idHito),
      description: `Actualizar proyecto #${idProyecto}`,
    });
  });

export const addProjectLogEntryLocal = (idProyecto: number, entry: NewLogEntry, lost?: LostTry): Promise<void> =>
  changeRecords((records) => {
    const made = newLogEntry(entry);
    changeProject(records, idProyecto, (project) => withLogEntry(project, made, entry.etapa));
    const payload = { ...entry, fecha: made.fecha, hora: made.hora };
    const description = 'Registrar avance en bitácora de proyecto';
    enqueue(records, { type: 'BITACORA_PROYECTO', targetId: idProyecto, payload, description }, lost);
  });

/** Removes a project. Its tasks stay, and may belong to another one by their texts. */
export function forgetProject(records: VelmarRecords, idProyecto: number): void {
  records.cachedProjects = records.cachedProjects.filter((project) => project.idProyecto !== idProyecto);
  records.cachedTasks = withoutProject(records.cachedTasks, [idProyecto]);
}

export const deleteProjectLocal = (idProyecto: number): Promise<void> =>
  changeRecords((records) => {
    enqueue(records, {
      type: 'DELETE_PROYECTO',
      targetId: idProyecto,
      description: `Eliminar proyecto #${idProyecto}`,
    });
    forgetProject(records, idProyecto);
  });
