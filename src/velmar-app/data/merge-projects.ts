import { manualEntriesOf, type StoredProject } from '../engine/projects';
import { mergeAnswer } from './merge-lists';
import { isWaiting } from './outbox';
import type { VelmarRecords } from './records';

/** The server's logbook, after the entries that it doesn't have yet. */
function withOwnEntries(project: StoredProject, here: StoredProject | undefined): StoredProject {
  const known = manualEntriesOf(project);
  const isNew = ({ idEntrada }: { idEntrada: string }) => !known.some((entry) => entry.idEntrada === idEntrada);
  return here ? { ...project, bitacoraManual: [...manualEntriesOf(here).filter(isNew), ...known] } : project;
}

type Known = Pick<VelmarRecords, 'cachedProjects' | 'outbox'>;

/** What this device knows after the server has sent all its projects. */
export function mergeServerProjects(
  { cachedProjects, outbox }: Known,
  fromServer: readonly StoredProject[],
): StoredProject[] {
  const hasEntryWaiting = (id: number) =>
    outbox.some(({ type, targetId }) => type === 'BITACORA_PROYECTO' && targetId === id);
  const kept = cachedProjects.filter(({ idProyecto }) => isWaiting(outbox, { entity: 'proyectos', id: idProyecto }));
  return mergeAnswer(outbox, 'proyectos', kept, fromServer).map((project) =>
    hasEntryWaiting(project.idProyecto)
      ? withOwnEntries(
          project,
          cachedProjects.find(({ idProyecto }) => idProyecto === project.idProyecto),
        )
      : project,
  );
}

/** The same after its answer about a single project: a new one comes first. */
export function withServerProject(records: Known, project: StoredProject): StoredProject[] {
  const { cachedProjects } = records;
  const isIt = ({ idProyecto }: StoredProject) => idProyecto === project.idProyecto;
  const known = cachedProjects.some(isIt)
    ? cachedProjects.map((one) => (isIt(one) ? project : one))
    : [project, ...cachedProjects];
  return mergeServerProjects(records, known);
}
