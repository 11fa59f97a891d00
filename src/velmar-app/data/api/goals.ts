// Reads and saves what somebody wants to achieve, and talks to the coach about it.
import type { CoachChatAnswer, CoachChatRequest } from '../../engine/coach';
import type { LifeProfile, LifeProfileBundle } from '../../engine/life-profile';
import { changedLifeProfile } from '../../engine/pillars';
import { coachChatLocal, knownGoals, mergeServerGoals, saveLifeProfileLocal } from '../local-goals';
import { noteWhole } from '../merge-lists';
import { withServerTask } from '../merge-tasks';
import { putTasks } from '../put-tasks';
import { keepCopy, readRecords, type VelmarRecords } from '../records';
import { anyWaitsHere, ask, unlessOnline, unlessReached } from './ask';

interface Goals extends LifeProfileBundle {
  /** Why goals may be missing: they never reached this device. Nothing may be shown in their place. */
  missing: string | null;
}

const NEVER_CAME = 'Sin conexión: tus metas aún no han llegado a este dispositivo.';

/** Gives the goals that this device knows, without asking. */
export async function leerPerfilVidaLocal(): Promise<Goals> {
  const records = await readRecords();
  const isWhole = records.wholeLists.includes('cachedLifeProfile');
  return { ...knownGoals(records), missing: isWhole ? null : NEVER_CAME };
}

function keepGoals(records: VelmarRecords, server: Partial<LifeProfileBundle>): Goals {
  const { perfil, mensajesChat, guiaEstructuraMetas } = server;
  const known = knownGoals(records);
  records.cachedLifeProfile = mergeServerGoals(records, {
    perfil: perfil ?? known.perfil,
    mensajesChat: mensajesChat ?? [],
    guiaEstructuraMetas: guiaEstructuraMetas ?? known.guiaEstructuraMetas,
  });
  noteWhole(records, 'cachedLifeProfile');
  return { ...records.cachedLifeProfile, missing: null };
}

export const obtenerPerfilVida = (): Promise<Goals> =>
  ask<LifeProfileBundle>('GET', '/personalizacion/perfil').then(
    (server) => keepCopy((records) => keepGoals(records, server)),
    unlessReached(leerPerfilVidaLocal),
  );

const somethingWaits = () => anyWaitsHere('SAVE_PERFIL_VIDA', 'CHAT_IA');

/** Adds the other pillars, as they are now: the server replaces the whole list. */
async function withOtherPillars(changes: Partial<LifeProfile>): Promise<Partial<LifeProfile>> {
  if (!changes.pilares5am) return changes;
  const { perfil } = await obtenerPerfilVida();
  return { ...changes, pilares5am: changedLifeProfile(perfil, changes).pilares5am };
}

/** Saves only what the person has changed: everything else stays as the server knows it. */
export async function guardarPerfilVida(touched: Partial<LifeProfile>): Promise<LifeProfile> {
  const changes = await withOtherPillars(touched);
  const here = () =>
    saveLifeProfileLocal(
      changes,
      touched.pilares5am?.map(({ clave }) => clave),
    );
  if (await somethingWaits()) return here();
  return ask<LifeProfile>('PUT', '/personalizacion/perfil', changes).then(
    (perfil) =>
      keepCopy((records) => {
        records.cachedLifeProfile = { ...knownGoals(records), perfil };
        return perfil;
      }),
    unlessOnline(here),
  );
}

export async function enviarMensajeChatIA(request: CoachChatRequest): Promise<CoachChatAnswer> {
  const here = () => coachChatLocal(request);
  if (await somethingWaits()) return here();
  return ask<CoachChatAnswer>('POST', '/personalizacion/chat', request).then(
    (answer) =>
      keepCopy((records) => {
        keepGoals(records, { perfil: answer.perfil, mensajesChat: answer.mensajesChat });
        for (const task of answer.rutinaGenerada?.tareasCreadas ?? []) putTasks(records, withServerTask(records, task));
        return answer;
      }),
    unlessOnline(here),
  );
}
