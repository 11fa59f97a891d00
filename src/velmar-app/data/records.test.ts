import { beforeEach, expect, test, vi } from 'vitest';

const MIRROR = 'tesmor_velmar_registro_lastSyncAt';

/** Loads the modules anew, as a page that has just opened. */
async function openPage() {
  vi.resetModules();
  return import('./records');
}

beforeEach(async () => {
  const { changeRecords, emptyRecords } = await openPage();
  await changeRecords((records) => void Object.assign(records, emptyRecords()));
  localStorage.clear();
});

const rename = (nombre: string) => (records: { cachedUser: unknown }) => {
  records.cachedUser = { ...(records.cachedUser as object), [nombre]: true };
};

test('two tabs that change one record at once keep both changes', async () => {
  const [one, other] = [await openPage(), await openPage()];
  await Promise.all(
    ['a', 'b', 'c', 'd'].map((nombre, index) => (index % 2 ? one : other).changeRecords(rename(nombre))),
  );
  expect(await one.readRecord('cachedUser')).toEqual({ a: true, b: true, c: true, d: true });
});

test('a change that fails leaves everything as it was', async () => {
  const { changeRecords, readRecord, writeRecord } = await openPage();
  await writeRecord('lastSyncAt', 'ayer');
  const failing = changeRecords((records) => {
    records.lastSyncAt = 'hoy';
    throw new Error('No');
  });
  await expect(failing).rejects.toThrow('No');
  expect(await readRecord('lastSyncAt')).toBe('ayer');
  expect(localStorage.getItem(MIRROR)).toBe('"ayer"');
});

test('a browser without a database keeps the changes, and a later page takes them over', async () => {
  const withDatabase = await openPage();
  await withDatabase.writeRecord('cachedUser', { nombre: 'Ana' } as never);
  await withDatabase.writeRecord('outbox', [{ id: 'antes' } as never]);

  vi.spyOn(indexedDB, 'open').mockImplementation(() => {
    throw new Error('No hay');
  });
  vi.spyOn(console, 'warn').mockReturnValue();
  const without = await openPage();
  await without.writeRecord('outbox', [{ id: 'después' } as never]);
  expect(await without.readRecord('outbox')).toEqual([{ id: 'después' }]);
  vi.restoreAllMocks();

  const later = await openPage();
  expect((await later.readRecord('outbox')).map(({ id }) => id)).toEqual(['antes', 'después']);
  expect((await later.readRecord('cachedUser'))?.nombre).toBe('Ana');
});
