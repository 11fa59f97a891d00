// Keeps what somebody tells of their life without a network: it holds here at once, and waits to be sent.
import { type CoachChatAnswer, type CoachChatRequest, coachTurn, toldBy } from '../engine/coach';
import { defaultLifeProfile, type LifeProfile, type LifeProfileBundle, type PillarKey } from '../engine/life-profile';
import { changedLifeProfile } from '../engine/pillars';
import { routineFor } from '../engine/routine';
import { addTask } from './local-tasks';
import { enqueue } from './outbox';
import { changeRecords, type VelmarRecords } from './records';

/** Gives the person's goals; before their profile has come, only what they have told here. */
export function knownGoals({ cachedLifeProfile, cachedUser }: Readonly<VelmarRecords>): LifeProfileBundle {
  const idUsuario = cachedUser?.idUsuario ?? 1;
  return cachedLifeProfile ?? { ...defaultLifeProfile(idUsuario), perfil: { idUsuario } };
}

/** Changes the profile; `touched` names the pillars that the person has written. */
export const saveLifeProfileLocal = (changes: Partial<LifeProfile>, touched?: PillarKey[]): Promise<LifeProfile> =>
  changeRecords((records) => {
    const known = knownGoals(records);
    const perfil = changedLifeProfile(known.perfil, changes);
    records.cachedLifeProfile = { ...known, perfil };
    enqueue(records, {
      type: 'SAVE_PERFIL_VIDA',
      payload: changes,
      touchedItems: touched,
      description: 'Guardar objetivos y estilo de vida',
    });
    return perfil;
  });

export const coachChatLocal = (request: CoachChatRequest): Promise<CoachChatAnswer> =>
  changeRecords((records) => {
    const known = knownGoals(records);
    const { answer, bundle } = coachTurn(known, request, (perfil, fechaProgramada) => {
      records.cachedLifeProfile = { ...known, perfil }; // the tasks are weighed by it
      const tareasCreadas = routineFor(perfil, fechaProgramada, records.cachedTasks).map((draft) =>
        addTask(records, draft),
      );
      return { fechaProgramada, totalCreadas: tareasCreadas.length, tareasCreadas };
    });
    records.cachedLifeProfile = bundle;
    enqueue(records, {
      type: 'CHAT_IA',
      payload: { ...request, generarRutina: false, skipRutinaSync: true },
      description: 'Sincronizar conversación y metas con Coach IA',
    });
    return answer;
  });

/** Lays what waits to be sent over the server's profile and conversation. */
export function mergeServerGoals(records: VelmarRecords, server: LifeProfileBundle): LifeProfileBundle {
  const merged = { ...server };
  for (const { type, payload = {} } of records.outbox) {
    if (type === 'SAVE_PERFIL_VIDA') merged.perfil = changedLifeProfile(merged.perfil, payload);
    if (type === 'CHAT_IA') merged.perfil = { ...merged.perfil, ...toldBy(payload) };
  }
  if (records.outbox.some(({ type }) => type === 'CHAT_IA')) {
    const saidHere = knownGoals(records).mensajesChat.filter(({ idMensaje }) => idMensaje < 0);
    merged.mensajesChat = [...server.mensajesChat, ...saidHere];
  }
  return merged;
}
