import { apiBaseUrl } from './api-base';
import { holdReloadWhile } from './new-version';
import { isDeviceOffline, setOnlineStatus, updateSyncState } from './sync-state';
import { readStoredToken } from './token';

export interface VelmarApiEnvelope<Data = unknown> {
  success: boolean;
  message?: string;
  data: Data;
  /** Of sign-up and sign-in. */
  token?: string;
  /** The service worker's own answer: the server was not reached. */
  offline?: boolean;
}

interface FailureFacts {
  status?: number;
  offline?: boolean;
  swCachedData?: unknown;
  refused?: boolean;
  unreached?: boolean;
}

export class ApiError extends Error {
  /** The server's, or the service worker's in its place. */
  readonly status: number | undefined;
  readonly offline: boolean;
  /** The service worker's copy of an earlier answer. */
  readonly swCachedData: unknown;
  /** The server has read the request and said no. Everything else may go through another time. */
  readonly refused: boolean;
  /** Nobody has answered, or something else than the server, such as the sign-in page of a public Wi-Fi. */
  readonly unreached: boolean;

  constructor(message: string, { status, offline, swCachedData, refused, unreached }: FailureFacts = {}) {
    super(message);
    this.name = 'ApiError';
    this.status = status;
    this.offline = Boolean(offline);
    this.swCachedData = swCachedData;
    this.refused = Boolean(refused);
    this.unreached = Boolean(unreached);
  }
}

const OFFLINE_MESSAGE = 'Modo sin conexión activo.';
const UNREACHED_MESSAGE = 'No se pudo conectar con el servidor. Revisa tu conexión e inténtalo de nuevo.';

function headersFor(extra?: HeadersInit): Headers {
  const headers = new Headers({
    'Content-Type': 'application/json',
    'X-Tenant-Id': 'velmar',
    'X-Target-App': 'velmar',
  });
  new Headers(extra).forEach((value, name) => {
    headers.set(name, value);
  });
  const token = readStoredToken();
  if (token) headers.set('Authorization', `Bearer ${token}`);
  return headers;
}

/** The device may have lost its network without the page having heard of it. */
function noteOffline(): boolean {
  const offline = isDeviceOffline();
  if (offline) setOnlineStatus(false);
  return offline;
}

/** On their way to the server: a page that ends now may take them along. */
let writes = 0;
holdReloadWhile(() => writes > 0);

async function send(path: string, options: RequestInit): Promise<Response> {
  const isWrite = (options.method ?? 'GET') !== 'GET';
  if (isWrite) writes++;
  try {
    return await fetch(apiBaseUrl + path, { ...options, headers: headersFor(options.headers), credentials: 'include' });
  } catch {
    const offline = noteOffline();
    throw new ApiError(offline ? OFFLINE_MESSAGE : UNREACHED_MESSAGE, { offline, unreached: true });
  } finally {
    if (isWrite) writes--;
  }
}

async function readEnvelope<Data>(response: Response): Promise<VelmarApiEnvelope<Data> | undefined> {
  const body: unknown = await response.json().catch(() => undefined);
  return typeof body === 'object' && body !== null ? (body as VelmarApiEnvelope<Data>) : undefined;
}

const JUDGED_NOTHING = new Set([401, 408, 429]);

function failureOf(response: Response, body?: VelmarApiEnvelope): ApiError {
  const { status } = response;
  if (!body) return new ApiError('Respuesta inesperada del servidor.', { status, unreached: true });
  const refused = status < 500 && !JUDGED_NOTHING.has(status);
  return new ApiError(body.message || `Error HTTP ${status}`, { status, refused });
}

/** Who signs in, or reads the terms, needs no session. */
function noteSession(path: string, { status, ok }: Response): void {
  if (status === 401 && !path.startsWith('/auth/')) updateSyncState({ sessionExpired: true });
  if (ok && !/^\/(auth|terminos)\//.test(path)) updateSyncState({ sessionExpired: false });
}

export async function requestApi<Data = unknown>(
  path: string,
  options: RequestInit = {},
): Promise<VelmarApiEnvelope<Data>> {
  if (noteOffline()) throw new ApiError(OFFLINE_MESSAGE, { offline: true });
  const asker = readStoredToken();
  const response = await send(path, options);
  const body = await readEnvelope<Data>(response);
  // What was asked for somebody who has left must not reach the records of who came after.
  if (readStoredToken() !== asker) throw new ApiError('La sesión cambió.');
  if (response.headers.get('X-Velmar-Offline-Cache') === 'hit') {
    noteOffline();
    const message = 'Respuesta servida desde caché offline del Service Worker.';
    throw new ApiError(message, { offline: true, swCachedData: body?.data });
  }
  if (body?.offline && noteOffline())
    throw new ApiError(body.message || OFFLINE_MESSAGE, { status: 503, offline: true });
  if (response.ok && !isDeviceOffline()) setOnlineStatus(true);
  noteSession(path, response);
  if (!response.ok || !body || body.success === false) throw failureOf(response, body);
  return body;
}

/** The change may be kept on the device. A write that fails while there is a network is told to the person instead. */
export const isOfflineFailure = (error: unknown): boolean =>
  isDeviceOffline() || (error as { offline?: boolean } | null)?.offline === true;

/** The server wasn't reached: what is read may come from the device. */
export const isNetworkFailure = (error: unknown): boolean =>
  isOfflineFailure(error) ||
  (error instanceof ApiError && (error.unreached || [502, 503, 504].includes(error.status ?? 0)));

export const isRefusal = (error: unknown): error is ApiError => error instanceof ApiError && error.refused;
