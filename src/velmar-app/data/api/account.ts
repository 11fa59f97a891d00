/*
 * Signs people in and out and keeps their profile, terms and dashboard in step between the server
 * and this device. Reads ask the server first and fall back on the cached records where it isn't
 * reached; writes made without a network change those records and wait in the outbox. Until the
 * server has heard of them, its answers are merged with what waits, so that a fresh read doesn't
 * undo a change on the screen. Signing in is the exception: it needs the server's answer, and
 * clears another person's records before it keeps the new ones.
 */
import { ORIGEN_VELMAR } from '../../../runtime/ajustes';
import { todayIsoDate } from '../../engine/clock';
import { dashboardOf } from '../../engine/dashboard';
import type { Dashboard, TermsAcceptance, TermsStatus, UserProfile } from '../../engine/planning-records';
import { newUserProfile } from '../../engine/user-profile';
import { flushIfWaiting } from '../flush';
import { knownMoods } from '../known-moods';
import { enqueue, waitingToBeSent } from '../outbox';
import { isBehind } from '../own-figures';
import { changeRecords, keepCopy, readRecord, readRecords, type VelmarRecords, writeRecord } from '../records';
import { type ApiError, requestApi, type VelmarApiEnvelope } from '../request-api';
import { forgetOwedSignOut, leave, sendOwedSignOut } from '../sign-out';
import { updateSyncState } from '../sync-state';
import { storeToken } from '../token';
import { wipeLocalData } from '../wipe';
import { anyWaitsHere, ask, unlessOnline, unlessReached } from './ask';

export { flushOutboxNow as sincronizarAhora } from '../flush';
export { eliminarCuenta, finishDeletion } from './account-deletion';

export interface Credentials {
  email: string;
  password: string;
}

interface AcceptanceRequest {
  nombre: string;
  email: string;
  aceptoTerminos: true;
  aceptoAvisoPrivacidad: boolean;
  versionTerminos: string;
  metodoAceptacion: string;
}

/**
 * The literal true lets the type checker refuse a sign-up without the privacy notice.
 */
export type SignUpRequest = Credentials &
  Pick<
    UserProfile,
    'nombre' | 'edad' | 'ocupacion' | 'sexo' | 'avatarColor' | 'metaMinutosDiarios' | 'aceptoTerminos'
  > & { aceptoAvisoPrivacidad: true; versionTerminos: string };

type ProfileChanges = Partial<UserProfile>;

/**
 * The host comes from the configured origin, which must be an absolute URL: new URL throws on
 * anything else, and would do so while the module loads.
 */
const PLACEHOLDER_ADDRESS = `usuario@${new URL(ORIGEN_VELMAR).hostname}`;

/** Protects the person whose records are here while somebody else signs in. */
interface ReplacementGuard {
  /**
   * False makes enter throw before anything is sent.
   */
  mayReplace(present: UserProfile): Promise<boolean>;
  /** Takes all of theirs off the page, so that nothing writes for them any more. */
  takeOffThePage(): Promise<void>;
}

/**
 * Until guardReplacement is called, anybody may replace anybody and nothing is taken off the page.
 */
let guard: ReplacementGuard = { mayReplace: async () => true, takeOffThePage: async () => undefined };

export const guardReplacement = (newGuard: ReplacementGuard): void => {
  guard = newGuard;
};

/**
 * Compared as typed, a stray space or capital would have the guard asked about the very person who
 * is returning.
 */
const isSameAddress = (one: string, other: string) => one.trim().toLowerCase() === other.trim().toLowerCase();

/** Lets somebody in. Another person's records go first, but not before the server has accepted the new one. */
async function enter(path: string, form: Credentials): Promise<VelmarApiEnvelope<UserProfile>> {
  const present = await readRecord('cachedUser');
  // Before the request only the address can tell people apart; the ids are compared once the
  // answer is in.
  if (present && !isSameAddress(present.email, form.email) && !(await guard.mayReplace(present)))
    throw new Error(`Sigue aquí la sesión de ${present.nombre}.`);
  // The earlier session's sign-out goes ahead of the new sign-in, so that it can't arrive behind
  // it and hit the new session.
  await sendOwedSignOut();
  const answer = await requestApi<UserProfile>(path, { method: 'POST', body: JSON.stringify(form) });
  // This holds for an empty device too, as undefined matches no id. The order counts: the page
  // stops writing first, then the token goes, then the records; a screen still at work could
  // otherwise write into the wiped store.
  if (present?.idUsuario !== answer.data.idUsuario) {
    await guard.takeOffThePage();
    storeToken(null); // other tabs leave too, and answers still on their way are kept nowhere
    await wipeLocalData();
  }
  // It comes after the wipe, which would take it away, and before the token, so that whoever
  // reacts to the token finds its user.
  await writeRecord('cachedUser', answer.data);
  forgetOwedSignOut();
  storeToken(answer.token); // other tabs follow it
  updateSyncState({ sessionExpired: false });
  return answer;
}

/**
 * Signing up passes through the same guard and wipe as signing in, since it too can put a new
 * person in another's place.
 */
export const registrar = (form: SignUpRequest) => enter('/auth/registro', form);
export const login = (credentials: Credentials) => enter('/auth/login', credentials);

/** Ends the session here, whatever the server says. What waits to be sent goes too: ask first. */
export async function logout(): Promise<void> {
  leave();
  await wipeLocalData();
  // Not awaited, so leaving doesn't hang on the network; if it is still owed later, enter sends it
  // before the next sign-in.
  void sendOwedSignOut();
}

/** Lays waiting changes of the profile over the server's answer. */
const withPendingChanges = (user: UserProfile) =>
  keepCopy((records) => {
    // The entries are merged in outbox order, so for each field the later one wins: { edad: 17 }
    // and then { edad: 18 } give 18.
    const waiting = records.outbox.filter(({ type }) => type === 'UPDATE_PERFIL').map(({ payload }) => payload);
    const changes: ProfileChanges = Object.assign({}, ...waiting);
    const acceptance = records.cachedUser?.aceptacionTerminos;
    // While an acceptance waits in the outbox the server can't know of it, so the device's copy is
    // laid on top. Without such an entry the server's word stands.
    const isAccepting = acceptance && records.outbox.some(({ type }) => type === 'ACEPTAR_TERMINOS');
    records.cachedUser = {
      ...user,
      ...changes,
      ...(isAccepting && { aceptoTerminos: true, aceptacionTerminos: acceptance }),
    };
    return records.cachedUser;
  });

export async function obtenerPerfil(): Promise<UserProfile> {
  // The user kept here wins over the copy that comes with the error, because it already holds the
  // changes made offline. The copy is stored only where no user is kept, and with neither the
  // error goes on to the caller.
  const fromDevice = unlessReached(async (error) => {
    const known = await readRecord('cachedUser');
    const copy = (error as Partial<ApiError>).swCachedData as UserProfile | undefined;
    if (!known && !copy) throw error;
    if (!known && copy) await writeRecord('cachedUser', copy);
    return known ?? (copy as UserProfile);
  });
  // Both handlers go into one then, so fromDevice sees failures of the request alone; an error
  // while merging or storing isn't mistaken for a missing network.
  const user = await ask<UserProfile>('GET', '/perfil').then(withPendingChanges, fromDevice);
  flushIfWaiting();
  return user;
}

const newUser = () => newUserProfile({ idUsuario: 1, nombre: 'Usuario Velmar', email: PLACEHOLDER_ADDRESS });

/**
 * The profile and the outbox change in the same step, so what the screen shows and what will be
 * sent stay together. Where no user is kept, the changes are laid over a new one.
 */
const keepProfileChange = (changes: ProfileChanges) =>
  changeRecords((records) => {
    records.cachedUser = { ...(records.cachedUser ?? newUser()), ...changes };
    enqueue(records, {
      type: 'UPDATE_PERFIL',
      payload: changes,
      description: 'Actualizar datos de perfil personal',
    });
    return records.cachedUser;
  });

export async function actualizarPerfil(changes: ProfileChanges): Promise<UserProfile> {
  const here = () => keepProfileChange(changes);
  // A PUT sent now would reach the server before the waiting change, which would then overwrite it
  // with older values. So the new change joins the queue even with a network.
  if (await anyWaitsHere('UPDATE_PERFIL')) return here();
  return ask<UserProfile>('PUT', '/perfil', changes).then(
    (user) =>
      keepCopy((records) => {
        records.cachedUser = user;
        return user;
      }),
    unlessOnline(here),
  );
}

async function localTermsStatus(email?: string): Promise<TermsStatus> {
  const { cachedUser, cachedTermsStatus } = await readRecords();
  const acceptance = cachedUser?.aceptacionTerminos ?? null;
  // Without a cached status one is built from the user: an acceptance there gives totalRegistros 1
  // and a historial of that one entry, none gives 0 and an empty list. With no user either,
  // aceptoTerminos is true.
  const status = cachedTermsStatus ?? {
    aceptoTerminos: cachedUser?.aceptoTerminos ?? true,
    ultimaAceptacion: acceptance,
    totalRegistros: acceptance ? 1 : 0,
    historial: acceptance ? [acceptance] : [],
    versionVigente: '1.0',
    versionActual: '1.0',
    ipActual: 'Modo-Offline-Local',
    baseDatos: 'TesmorLeads (Caché Local PWA)',
  };
  const { ultimaAceptacion: latest } = status;
  // The address is filled in on a copy, and only where the latest acceptance has none, so the
  // cached status stays as the server gave it.
  return email && latest && !latest.correo ? { ...status, ultimaAceptacion: { ...latest, correo: email } } : status;
}

/** Asks who accepted the terms, when and where. Nobody may learn that from an address alone: it needs a session. */
export async function obtenerEstadoTerminos(email?: string): Promise<TermsStatus> {
  // A cached user stands for the session here; without one the address is dropped and the question
  // goes out bare.
  const isSignedIn = (await readRecord('cachedUser')) !== null;
  const query = email && isSignedIn ? `?email=${encodeURIComponent(email)}` : '';
  return ask<TermsStatus>('GET', `/terminos/estado${query}`).then(
    async (status) => {
      await writeRecord('cachedTermsStatus', status);
      return status;
    },
    unlessReached(() => localTermsStatus(email)),
  );
}

function newAcceptance(request: AcceptanceRequest, user: UserProfile | null): TermsAcceptance {
  // One reading of the clock serves the id, the date and the time, so they can't fall on two sides
  // of midnight.
  const now = new Date();
  const email = request.email || user?.email || PLACEHOLDER_ADDRESS;
  // The id is the negated time in milliseconds, below zero like other ids that the server hasn't
  // given. Empty strings fall through the || to the next source, whereas ?? keeps an explicit
  // false for the privacy notice. The time is the local one, cut to eight characters such as
  // 14:05:09.
  return {
    idAceptacion: -now.getTime(),
    idUsuario: user?.idUsuario ?? null,
    correo: email,
    email,
    nombre: request.nombre || user?.nombre || 'Usuario Velmar',
    fechaAceptacion: todayIsoDate(now),
    horaAceptacion: now.toTimeString().slice(0, 8),
    direccionIp: 'Guardado-Offline-Pendiente-Sync',
    versionTerminos: request.versionTerminos || '1.1',
    aceptoTerminos: true,
    aceptoAvisoPrivacidad: request.aceptoAvisoPrivacidad ?? true,
    metodoAceptacion: request.metodoAceptacion || 'MODAL_VELMAR_OFFLINE',
  };
}

const keepAcceptance = (acceptance: TermsAcceptance) =>
  keepCopy((records) => {
    // With no user here nothing is stored, and the caller still gets the acceptance back.
    if (records.cachedUser)
      records.cachedUser = { ...records.cachedUser, aceptoTerminos: true, aceptacionTerminos: acceptance };
    return acceptance;
  });

/**
 * The outbox gets the request as it was made; the user gets the completed acceptance. Queueing
 * comes first, because withPendingChanges upholds the device's acceptance only while its entry
 * waits.
 */
const acceptHere = (request: AcceptanceRequest) =>
  changeRecords((records) => {
    enqueue(records, {
      type: 'ACEPTAR_TERMINOS',
      payload: request,
      description: 'Registrar aceptación de términos y privacidad',
    });
    return newAcceptance(request, records.cachedUser);
  }).then(keepAcceptance);

export const aceptarTerminos = (request: AcceptanceRequest): Promise<TermsAcceptance> =>
  ask<TermsAcceptance>('POST', '/terminos/aceptar', request).then(
    keepAcceptance,
    unlessOnline(() => acceptHere(request)),
  );

/** Asks for somebody who has no account yet, without the one that somebody else may have on this device. */
const askAsNewcomer = async <Data>(path: string, body?: object): Promise<Data> =>
  (
    await requestApi<Data>(path, {
      isNewcomer: true,
      ...(body && { method: 'POST', body: JSON.stringify(body) }),
    })
  ).data;

/** The terms before there is an account. This device keeps no acceptance: the account begins with its own. */
export const terminosSinCuenta = {
  // Neither call falls back on the device: without a network they reject, and nothing is queued.
  estado: () => askAsNewcomer<TermsStatus>('/terminos/estado'),
  aceptar: (request: AcceptanceRequest) => askAsNewcomer<TermsAcceptance>('/terminos/aceptar', request),
};

/**
 * The moods are spread last, so those known to the device replace whatever the computed dashboard
 * holds.
 */
function readDashboardHere(records: Readonly<VelmarRecords>): Dashboard {
  const { cachedTasks: tasks, cachedInbox: inbox, cachedSessions: sessions, cachedDashboard } = records;
  return {
    ...dashboardOf({ tasks, inbox, sessions }, cachedDashboard),
    estadosAnimoRecientes: knownMoods(records),
  };
}

export const dashboardFromCache = async (): Promise<Dashboard> => readDashboardHere(await readRecords());

/** Gives the server's figures, or the device's while the server hasn't heard of all that they count. */
export const obtenerDashboard = (): Promise<Dashboard> =>
  ask<Dashboard>('GET', '/dashboard').then(
    (dashboard) =>
      keepCopy((records) => {
        const { cachedDashboard: counted, outbox } = records;
        // Keeping the device's figures takes both a dashboard counted earlier and waiting entries
        // that the server's figures lack. On a first visit there is nothing to keep, and the
        // server's are taken whole.
        const isAhead = counted !== null && isBehind(waitingToBeSent(outbox));
        records.cachedDashboard = isAhead ? { ...dashboard, kpis: counted.kpis } : dashboard;
        // readDashboardHere reads the cachedDashboard set just above, so the assignment has to
        // come first: the new answer then supplies the rest while the earlier kpis stay.
        return isAhead ? readDashboardHere(records) : { ...dashboard, estadosAnimoRecientes: knownMoods(records) };
      }),
    unlessReached(dashboardFromCache),
  );
