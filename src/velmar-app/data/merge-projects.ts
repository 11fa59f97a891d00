import { manualEntriesOf, type NewLogEntry, newLogEntry, type StoredProject, withLogEntry } from '../engine/projects';
import { mergeAnswer } from './merge-lists';
import { isWaiting } from './outbox';
import type { VelmarRecords } from './records';

type Known = Pick<VelmarRecords, 'cachedProjects' | 'outbox'>;

/** The data by which an entry is known again: its id is another one on the server. */
const SAID = ['titulo', 'detalle', 'minutosDedicados', 'fecha', 'hora'] as const;

/** Adds to the server's project the logbook entries that it still has to hear of. */
const withWaitingEntries = (project: StoredProject, outbox: VelmarRecords['outbox']): StoredProject =>
  outbox
    .filter(({ type, targetId }) => type === 'BITACORA_PROYECTO' && targetId === project.idProyecto)
    .reduce((known, { payload, createdAt }) => {
      const said = payload as NewLogEntry;
      const made = new Date(createdAt);
      const entry = newLogEntry(said, made);
      // An entry whose answer was lost is there already.
      const isThere = manualEntriesOf(known).some((one) => SAID.every((name) => one[name] === entry[name]));
      return isThere ? known : withLogEntry(known, entry, said.etapa, made);
    }, project);

/** Gives the projects that this device knows after the server has sent all of its own. */
export function mergeServerProjects(
  { cachedProjects, outbox }: Known,
  fromServer: readonly StoredProject[],
): StoredProject[] {
  const kept = cachedProjects.filter(({ idProyecto }) => isWaiting(outbox, { entity: 'proyectos', id: idProyecto }));
  const answered = fromServer.map((project) => withWaitingEntries(project, outbox));
  return mergeAnswer(outbox, 'proyectos', kept, answered);
}

/** Gives the projects that this device knows after the server's answer about a single one: a new one comes first. */
export function withServerProject({ cachedProjects, outbox }: Known, project: StoredProject): StoredProject[] {
  const isIt = ({ idProyecto }: StoredProject) => idProyecto === project.idProyecto;
  const answered = withWaitingEntries(project, outbox);
  const known = cachedProjects.some(isIt)
    ? cachedProjects.map((one) => (isIt(one) ? answered : one))
    : [answered, ...cachedProjects];
  return mergeAnswer(outbox, 'proyectos', [], known);
}
