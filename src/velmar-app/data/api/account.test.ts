/*
 * Runs the account functions against a stubbed fetch and the device's real record store, and
 * checks what was asked, what is kept and whose token remains. Before each test Ana is signed in
 * with one cached task and a guard that lets others replace her. Being offline is a spy on
 * navigator.onLine, so the tests that come back online first restore the mocks and then stub a
 * server.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { UserProfile } from '../../engine/planning-records';
import { changeRecords, emptyRecords, readRecords } from '../records';
import { readStoredToken, storeToken } from '../token';
import {
  actualizarPerfil,
  eliminarCuenta,
  finishDeletion,
  guardReplacement,
  login,
  logout,
  obtenerEstadoTerminos,
  obtenerPerfil,
  terminosSinCuenta,
} from './account';

const ana = { idUsuario: 1, nombre: 'Ana', email: 'ana@velmar.example' } as UserProfile;
const beto = { idUsuario: 2, nombre: 'Beto', email: 'beto@velmar.example' } as UserProfile;

/**
 * Gives the same answer to whatever is asked, and returns the mock so that a test can look at the
 * requests. The Response is built per call because a body can be read only once.
 */
function server(data: unknown, status = 200) {
  const answer = { success: status < 400, message: 'No se pudo', data, token: 'pase' };
  const fetch = vi.fn(async (_address: string, _init?: RequestInit) => Response.json(answer, { status }));
  vi.stubGlobal('fetch', fetch);
  return fetch;
}

const goOffline = () => vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);

const takeOffThePage = vi.fn(async () => undefined);

beforeEach(async () => {
  takeOffThePage.mockClear();
  storeToken('pase de Ana');
  guardReplacement({ mayReplace: async () => true, takeOffThePage });
  // Empty records are laid over what the test before left, so a waiting outbox entry can't leak
  // into the next one; Ana and her task then go on top.
  await changeRecords((records) =>
    Object.assign(records, emptyRecords(), { cachedUser: ana, cachedTasks: [{ idTarea: -1 }] }),
  );
});

const enterAs = ({ email }: UserProfile) => login({ email, password: 'clave' });

test('whoever signs in again finds everything; another person finds nothing of it', async () => {
  server(ana);
  // The space and the capitals don't make her another person, and the server answers with the same
  // idUsuario, so nothing is wiped.
  await enterAs({ ...ana, email: ' Ana@Velmar.example' });
  expect((await readRecords()).cachedTasks).toHaveLength(1);
  server(beto);
  await enterAs(beto);
  expect(await readRecords()).toMatchObject({ cachedUser: beto, cachedTasks: [] });
});

test('nobody takes the place of a person who still has something to send here, unless it is allowed', async () => {
  const fetch = server(beto);
  guardReplacement({ mayReplace: async () => false, takeOffThePage });
  await expect(enterAs(beto)).rejects.toThrow('Sigue aquí la sesión de Ana.');
  // The guard is asked before any request, so a refusal leaves the server unaware of the attempt.
  expect(fetch).not.toHaveBeenCalled();
  expect((await readRecords()).cachedUser).toEqual(ana);
});

test('whoever mistypes their address or password takes nobody off the page', async () => {
  // The 401 rejects inside enter before the steps that clear the page, the token and the records.
  server(null, 401);
  await expect(enterAs(beto)).rejects.toThrow('No se pudo');
  expect(takeOffThePage).not.toHaveBeenCalled();
  expect(readStoredToken()).toBe('pase de Ana');
  expect((await readRecords()).cachedUser).toEqual(ana);
});

test('whoever leaves without a network has left: no cookie goes along, and the server hears of it before the next one', async () => {
  goOffline();
  await logout();
  expect(readStoredToken()).toBeNull();
  vi.restoreAllMocks();
  const asked = server(beto);
  await terminosSinCuenta.estado();
  await obtenerEstadoTerminos();
  await enterAs(beto);
  await obtenerPerfil();
  // The first request is a newcomer's; the second is an ordinary one, which goes without the
  // cookie too while the sign-out is owed. login delivers that sign-out before its own request,
  // and from then on the cookie goes along.
  expect(asked.mock.calls.map(([address, init]) => [address.replace('/api/velmar', ''), init?.credentials])).toEqual([
    ['/terminos/estado', 'omit'],
    ['/terminos/estado', 'omit'],
    ['/auth/logout', 'include'],
    ['/auth/login', 'include'],
    ['/perfil', 'include'],
  ]);
});

test('who has no account yet accepts the terms in their own name, whoever else has one here', async () => {
  const asked = server({});
  await terminosSinCuenta.aceptar({ email: 'beto@velmar.example' } as never);
  const init = asked.mock.calls[0]?.[1];
  // Ana's token is still stored here, so a missing header shows that the newcomer's request passes
  // it over.
  expect(new Headers(init?.headers).has('Authorization')).toBe(false);
  expect(init?.credentials).toBe('omit');
  expect((await readRecords()).cachedUser).toEqual(ana);
});

test('what was changed of the profile without a network also shows over the server’s answer', async () => {
  goOffline();
  expect(await actualizarPerfil({ edad: 17 })).toMatchObject({ nombre: 'Ana', edad: 17 });
  vi.restoreAllMocks();
  server({ ...ana, edad: 16, ocupacion: 'Estudiante' });
  // The waiting edad 17 wins over the server's 16, while ocupacion, which no waiting change
  // touches, comes from the server.
  expect(await obtenerPerfil()).toMatchObject({ edad: 17, ocupacion: 'Estudiante' });
});

test('a newer change of the profile never overtakes one that still waits', async () => {
  goOffline();
  await actualizarPerfil({ edad: 17 });
  vi.restoreAllMocks();
  const asked = server(ana);
  expect(await actualizarPerfil({ edad: 18 })).toMatchObject({ edad: 18 });
  expect(asked).not.toHaveBeenCalled();
  // toMatchObject also compares the length of an array, so the two changes must have become one
  // entry that holds the later edad.
  expect((await readRecords()).outbox).toMatchObject([{ payload: { edad: 18 } }]);
});

test('an account is deleted by the server or not at all', async () => {
  goOffline();
  await expect(eliminarCuenta()).rejects.toThrow('Modo sin conexión activo.');
  expect(readStoredToken()).toBe('pase de Ana');
  vi.restoreAllMocks();
  // With a 404 the first look finds no account, and askToDelete counts the 404 as deleted, so the
  // call succeeds and clears the device.
  server(null, 404);
  await eliminarCuenta();
  expect(readStoredToken()).toBeNull();
  expect((await readRecords()).cachedUser).toBeNull();
});

/** Deletes the account, and loses its first answers. */
function forgetfulServer(lostAnswers: number) {
  let isThere = true;
  let lost = 0;
  vi.stubGlobal('fetch', async (_: string, { method }: RequestInit) => {
    const wasThere = isThere;
    if (method === 'DELETE') isThere = false;
    // Answers are lost only once the account is gone, so the first look at /perfil gets through.
    // With 1, the DELETE goes unanswered and the next look gets a 401, which settles it. With 2,
    // that look is lost as well, so eliminarCuenta rejects and leaves a note for finishDeletion.
    if (!isThere && lost++ < lostAnswers) throw new TypeError('Failed to fetch');
    return Response.json({ success: wasThere, data: ana }, { status: wasThere ? 200 : 401 });
  });
}

test.each([1, 2])('an account is gone although %i answers were lost', async (lostAnswers) => {
  forgetfulServer(lostAnswers);
  const deleting = eliminarCuenta();
  if (lostAnswers > 1) {
    await expect(deleting).rejects.toThrow('No se pudo conectar');
    await finishDeletion(); // with the next page
  }
  await deleting.catch(() => undefined);
  expect(readStoredToken()).toBeNull();
  expect((await readRecords()).cachedUser).toBeNull();
});

test('whose session had ended before is not told that the account is gone', async () => {
  server(null, 401);
  await expect(eliminarCuenta()).rejects.toThrow('No se pudo');
  // The second try shows that the first left no note behind: with one, this 401 would pass for a
  // finished deletion.
  await expect(eliminarCuenta()).rejects.toThrow('No se pudo');
  expect((await readRecords()).cachedUser).toEqual(ana);
});

test('nobody learns from an address alone when and where its owner accepted the terms', async () => {
  const asked = server({});
  await obtenerEstadoTerminos(ana.email);
  await changeRecords((records) => {
    records.cachedUser = null;
  });
  await obtenerEstadoTerminos(ana.email);
  expect(asked.mock.calls.map(([address]) => address)).toEqual([
    '/api/velmar/terminos/estado?email=ana%40velmar.example',
    '/api/velmar/terminos/estado',
  ]);
});
