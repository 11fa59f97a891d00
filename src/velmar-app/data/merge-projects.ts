import { manualEntriesOf, type StoredProject } from '../engine/projects';
import { mergeAnswer, waitsToBeSent } from './merge-lists';
import type { VelmarRecords } from './records';

const projects = { entity: 'proyectos', idOf: ({ idProyecto }: StoredProject) => idProyecto } as const;

/** The server's logbook, after the entries that it doesn't have yet. */
function withOwnEntries(project: StoredProject, here: StoredProject | undefined): StoredProject {
  const known = manualEntriesOf(project);
  const isNew = ({ idEntrada }: { idEntrada: string }) => !known.some((entry) => entry.idEntrada === idEntrada);
  return here ? { ...project, bitacoraManual: [...manualEntriesOf(here).filter(isNew), ...known] } : project;
}

/** What this device knows after the server has sent all its projects. */
export function mergeServerProjects(
  { cachedProjects, outbox }: Pick<VelmarRecords, 'cachedProjects' | 'outbox'>,
  fromServer: readonly StoredProject[],
): StoredProject[] {
  const hasEntryWaiting = (id: number) =>
    outbox.some(({ type, targetId }) => type === 'BITACORA_PROYECTO' && targetId === id);
  const kept = cachedProjects.filter(({ idProyecto }) => waitsToBeSent(outbox, 'proyectos', idProyecto));
  return mergeAnswer(outbox, projects, kept, fromServer).map((project) =>
    hasEntryWaiting(project.idProyecto)
      ? withOwnEntries(
          project,
          cachedProjects.find(({ idProyecto }) => idProyecto === project.idProyecto),
        )
      : project,
  );
}
