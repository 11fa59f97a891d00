import { admiteCabeceras, claveDeCambio } from '../../runtime/peticiones/clave';
import { apiBaseUrl } from './api-base';
import { holdReloadWhile } from './new-version';
import { noteServerTime } from './server-clock';
import { isDeviceOffline, setOnlineStatus, updateSyncState } from './sync-state';
import { readStoredToken } from './token';

export interface VelmarApiEnvelope<Data = unknown> {
  success: boolean;
  message?: string;
  data: Data;
  /** The session's, after sign-up and sign-in. */
  token?: string;
  /** Marks the service worker's own answer: the server was not reached. */
  offline?: boolean;
}

interface FailureFacts {
  status?: number;
  offline?: boolean;
  swCachedData?: unknown;
  refused?: boolean;
  unreached?: boolean;
  askerLeft?: boolean;
}

export class ApiError extends Error {
  /** The answer's status, also where the service worker gave it. */
  readonly status: number | undefined;
  readonly offline: boolean;
  /** The service worker's copy of an earlier answer. */
  readonly swCachedData: unknown;
  /** True where the server has read the request and said no. Everything else may go through another time. */
  readonly refused: boolean;
  /** True where nobody has answered, or not the server: the sign-in page of a public Wi-Fi, for example. */
  readonly unreached: boolean;
  /** True where who asked has left: the device keeps nothing of the answer, and gives none in its place. */
  readonly askerLeft: boolean;

  constructor(message: string, { status, offline, swCachedData, refused, unreached, askerLeft }: FailureFacts = {}) {
    super(message);
    this.name = 'ApiError';
    this.status = status;
    this.offline = Boolean(offline);
    this.swCachedData = swCachedData;
    this.refused = Boolean(refused);
    this.unreached = Boolean(unreached);
    this.askerLeft = Boolean(askerLeft);
  }
}

export interface ApiRequest extends RequestInit {
  /** The token of the person who asks: the request doesn't leave once somebody else is signed in. */
  asker?: string | null;
  /** True for somebody who has no account yet, whoever else has one on this device. */
  isNewcomer?: boolean;
  /** The `Idempotency-Key`, the same at each retry: the change is made once. By default a new one. */
  key?: string;
}

const OFFLINE_MESSAGE = 'Modo sin conexión activo.';
const UNREACHED_MESSAGE = 'No se pudo conectar con el servidor. Revisa tu conexión e inténtalo de nuevo.';

const timeZone = () => Intl.DateTimeFormat().resolvedOptions().timeZone;

function headersFor(path: string, token: string | null, { headers: extra, method, key }: ApiRequest): Headers {
  const headers = new Headers({
    'Content-Type': 'application/json',
    'X-Tenant-Id': 'velmar',
    'X-Target-App': 'velmar',
  });
  new Headers(extra).forEach((value, name) => {
    headers.set(name, value);
  });
  if (token) headers.set('Authorization', `Bearer ${token}`);
  const changeKey = claveDeCambio(apiBaseUrl + path, method, key);
  if (changeKey) headers.set('Idempotency-Key', changeKey);
  if (admiteCabeceras(apiBaseUrl)) headers.set('X-Time-Zone', timeZone());
  return headers;
}

/** Tells whether the device is offline, and lets the page know, which may not have heard of it. */
function noteOffline(): boolean {
  const offline = isDeviceOffline();
  if (offline) setOnlineStatus(false);
  return offline;
}

/** Counts writes on their way to the server: a page that ends now may take them along. */
let writes = 0;
holdReloadWhile(() => writes > 0);

/** Addresses where the server asks others, or thinks, before it answers. */
const THOUGHTFUL = /^\/(quellin|google-calendar|personalizacion\/chat)/;

/** The timeout of a request. Reads wait longer than 15 seconds: then the worker gives them its copy. */
function patienceFor(path: string, isWrite: boolean): number {
  if (THOUGHTFUL.test(path)) return 60_000;
  return isWrite ? 15_000 : 20_000;
}

/** Leaves cookies out where there is no token: they are of somebody who left offline. Signing in and out needs them. */
const cookiesFor = (path: string, token: string | null): RequestCredentials =>
  token || path.startsWith('/auth/') ? 'include' : 'omit';

/** Gives a request's whole address. Where a header can't, it names the person's time zone: the server has another. */
function addressOf(path: string): string {
  if (admiteCabeceras(apiBaseUrl)) return apiBaseUrl + path;
  return `${apiBaseUrl}${path}${path.includes('?') ? '&' : '?'}zonaHoraria=${encodeURIComponent(timeZone())}`;
}

interface Exchange<Data> {
  response: Response;
  body: VelmarApiEnvelope<Data> | undefined;
}

async function readEnvelope<Data>(response: Response): Promise<VelmarApiEnvelope<Data> | undefined> {
  const body: unknown = await response.json().catch(() => undefined);
  return typeof body === 'object' && body !== null ? (body as VelmarApiEnvelope<Data>) : undefined;
}

async function send<Data>(
  path: string,
  { key, ...options }: ApiRequest,
  token: string | null,
): Promise<Exchange<Data>> {
  const isWrite = (options.method ?? 'GET') !== 'GET';
  if (isWrite) writes++;
  try {
    const signal = AbortSignal.timeout(patienceFor(path, isWrite));
    const headers = headersFor(path, token, { ...options, key });
    const response = await fetch(addressOf(path), {
      ...options,
      headers,
      signal,
      credentials: cookiesFor(path, token),
    });
    const body = await readEnvelope<Data>(response);
    signal.throwIfAborted(); // half an answer is none
    return { response, body };
  } catch {
    const offline = noteOffline();
    throw new ApiError(offline ? OFFLINE_MESSAGE : UNREACHED_MESSAGE, { offline, unreached: true });
  } finally {
    if (isWrite) writes--;
  }
}

const JUDGED_NOTHING = new Set([401, 408, 429]);

function failureOf(response: Response, body?: VelmarApiEnvelope): ApiError {
  const { status } = response;
  if (!body) return new ApiError('Respuesta inesperada del servidor.', { status, unreached: true });
  const refused = status < 500 && !JUDGED_NOTHING.has(status);
  return new ApiError(body.message || `Error HTTP ${status}`, { status, refused });
}

/** Notes from an answer whether the session holds. Signing in and reading the terms need none. */
function noteSession(path: string, { status, ok }: Response): void {
  if (status === 401 && !path.startsWith('/auth/')) updateSyncState({ sessionExpired: true });
  if (ok && !/^\/(auth|terminos)\//.test(path)) updateSyncState({ sessionExpired: false });
}

export async function requestApi<Data = unknown>(
  path: string,
  { isNewcomer = false, asker = readStoredToken(), ...options }: ApiRequest = {},
): Promise<VelmarApiEnvelope<Data>> {
  /** Fails once the person who asked has left: the answer must not reach the records of who came after. */
  const mustBeHere = () => {
    if (!isNewcomer && readStoredToken() !== asker) throw new ApiError('La sesión cambió.', { askerLeft: true });
  };
  mustBeHere();
  if (noteOffline()) throw new ApiError(OFFLINE_MESSAGE, { offline: true });
  const { response, body } = await send<Data>(path, options, isNewcomer ? null : asker).catch((error) => {
    mustBeHere();
    throw error;
  });
  mustBeHere();
  if (response.headers.get('X-Velmar-Offline-Cache') === 'hit') {
    noteOffline();
    const message = 'Respuesta servida desde caché offline del Service Worker.';
    throw new ApiError(message, { offline: true, swCachedData: body?.data });
  }
  if (body?.offline && noteOffline())
    throw new ApiError(body.message || OFFLINE_MESSAGE, { status: 503, offline: true });
  noteServerTime(response);
  if (response.ok && !isDeviceOffline()) setOnlineStatus(true);
  noteSession(path, response);
  if (!response.ok || !body || body.success === false) throw failureOf(response, body);
  return body;
}

const hasAskerLeft = (error: unknown) => error instanceof ApiError && error.askerLeft;

/** Tells whether a failed change may wait on the device. With a network the person is told of the failure instead. */
export const isOfflineFailure = (error: unknown): boolean =>
  !hasAskerLeft(error) && (isDeviceOffline() || (error as { offline?: boolean } | null)?.offline === true);

/** Tells whether the server wasn't reached: the device may answer a read in its place. */
export const isNetworkFailure = (error: unknown): boolean =>
  isOfflineFailure(error) ||
  (error instanceof ApiError && (error.unreached || [502, 503, 504].includes(error.status ?? 0)));

export const isRefusal = (error: unknown): error is ApiError => error instanceof ApiError && error.refused;
