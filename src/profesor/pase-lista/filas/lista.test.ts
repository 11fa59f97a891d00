import { beforeEach, expect, test, vi } from 'vitest';
import { porId } from '../../../runtime/elementos';
import { marcarReconocido } from '../captura/proximidad/marca-inmediata';
import { abrirClaseDePrueba, alumno } from '../clase-de-prueba';
import { conectarControles } from '../controles';
import { buscarAlumno } from '../estado';
import { confirmarSalidaTemporal } from '../salida-temporal/salida-temporal';
import { acomodarAlumnos } from './lista';

beforeEach(async () => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', async () => Response.json({ success: true }));
  abrirClaseDePrueba([1, 2, 3, 4].map((id) => alumno(id, { alerta_evasion: true })));
  conectarControles();
  acomodarAlumnos();
  await null;
});

const filas = () => [...porId('lista-alumnos').querySelectorAll<HTMLElement>('.alumno-row')];
const enLaLista = () => filas().map(({ dataset }) => Number(dataset.id));
const presente = (id: number) => filas()[enLaLista().indexOf(id)]?.querySelector<HTMLElement>('.btn-presente');
const bajarElDedo = (id: number) =>
  presente(id)?.dispatchEvent(new MouseEvent('pointerdown', { bubbles: true, clientY: 20 }));

test('no row leaves while a finger is down on the list', async () => {
  bajarElDedo(1);
  presente(1)?.click();
  bajarElDedo(2);
  await vi.advanceTimersByTimeAsync(400);
  expect(enLaLista()).toEqual([1, 2, 3, 4]);
  presente(2)?.click();
  await vi.advanceTimersByTimeAsync(400);
  expect(enLaLista()).toEqual([3, 4, 1, 2]);
});

test('once nobody is left without a mark, whoever is corrected keeps his place, and so do the others', async () => {
  const marcar = async (id: number, marca: string) => {
    filas()[enLaLista().indexOf(id)]?.querySelector<HTMLElement>(marca)?.click();
    await vi.advanceTimersByTimeAsync(400);
  };
  for (const id of [1, 2, 3]) await marcar(id, '.btn-presente');
  const lugares = [4, 1, 2, 3];
  await marcar(4, '.btn-presente');
  expect(enLaLista()).toEqual(lugares);
  await marcar(1, '.btn-ausente');
  expect(enLaLista()).toEqual(lugares);
  marcarReconocido(buscarAlumno(2) ?? expect.fail(), 'BLE_PROXIMITY', '');
  await vi.advanceTimersByTimeAsync(4000);
  acomodarAlumnos();
  await null;
  expect(enLaLista()).toEqual(lugares);
});

test('who is marked by his phone keeps his place until the teacher rests or marks another', async () => {
  const reconocer = (id: number) => marcarReconocido(buscarAlumno(id) ?? expect.fail(), 'BLE_PROXIMITY', '');
  bajarElDedo(1);
  presente(1)?.click();
  await vi.advanceTimersByTimeAsync(400);
  reconocer(2);
  await vi.advanceTimersByTimeAsync(1000);
  expect(enLaLista()).toEqual([2, 3, 4, 1]);
  await vi.advanceTimersByTimeAsync(3000);
  expect(enLaLista()).toEqual([3, 4, 1, 2]);
  reconocer(3);
  await null;
  expect(enLaLista()).toEqual([4, 1, 2, 3]);
});

test('who is heard leaving the room keeps his place, too, until the teacher rests', async () => {
  bajarElDedo(1);
  presente(1)?.click();
  await vi.advanceTimersByTimeAsync(400);
  void confirmarSalidaTemporal(4);
  await vi.advanceTimersByTimeAsync(1000);
  expect(enLaLista()).toEqual([2, 3, 4, 1]);
  await vi.advanceTimersByTimeAsync(3000);
  expect(enLaLista()).toEqual([4, 2, 3, 1]);
});

test('while the absent stand first, whoever is corrected makes room for the next of them', async () => {
  const pulsar = async (id: number, marca: string) => {
    filas()[enLaLista().indexOf(id)]?.querySelector<HTMLElement>(marca)?.click();
    await vi.advanceTimersByTimeAsync(400);
  };
  for (const id of [1, 2]) await pulsar(id, '.btn-ausente');
  porId('btn-stat-ausentes').click();
  await null;
  expect(enLaLista()).toEqual([1, 2, 3, 4]);
  await pulsar(1, '.btn-retardo');
  expect(enLaLista()).toEqual([2, 3, 4, 1]);
  await pulsar(2, '.btn-retardo');
  expect(enLaLista()).toEqual([3, 4, 1, 2]);
});

test('the second half of a double tap meets a row that takes none; a quick thumb on a slow phone is not held up; other rows that have moved wait until she has seen it', async () => {
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(0, 0, 40, 40));
  const tomaToques = (lugar = 0) => filas()[lugar]?.style.pointerEvents !== 'none';
  bajarElDedo(1);
  presente(1)?.click();
  vi.setSystemTime(Date.now() - 3_600_000); // a phone puts its clock right when it finds a network
  await vi.advanceTimersByTimeAsync(450);
  expect([enLaLista()[0], tomaToques()]).toEqual([2, false]);
  await vi.advanceTimersByTimeAsync(100);
  expect([tomaToques(), tomaToques(1)]).toEqual([true, false]);
  await vi.advanceTimersByTimeAsync(400);
  expect(tomaToques(1)).toBe(true);

  bajarElDedo(2);
  await vi.advanceTimersByTimeAsync(400);
  presente(2)?.click();
  await vi.advanceTimersByTimeAsync(200);
  expect([enLaLista()[0], tomaToques()]).toEqual([3, false]);
  await vi.advanceTimersByTimeAsync(100);
  expect(tomaToques()).toBe(true);
});

test('a press that comes down on a row that takes none marks nobody, though it lifts when the row is free, and the teacher reads so', async () => {
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(0, 0, 40, 40));
  const levantarElDedo = (id: number) =>
    presente(id)?.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1, clientY: 20 }));
  const aviso = () => document.querySelector('.tesmor-toast')?.textContent?.trim();
  const tieneMarca = () => presente(3)?.getAttribute('aria-pressed');
  bajarElDedo(1);
  levantarElDedo(1);
  await vi.advanceTimersByTimeAsync(850);
  bajarElDedo(3);
  await vi.advanceTimersByTimeAsync(100);
  levantarElDedo(3);
  expect([tieneMarca(), aviso()]).toEqual(['false', 'Esa marca no se puso. Tócala otra vez.']);
  bajarElDedo(3);
  levantarElDedo(3);
  await null;
  expect(tieneMarca()).toBe('true');
});

test('a row says that its student is at school but not in the room until he is marked as present', async () => {
  const evadidos = () => filas().filter(({ textContent }) => textContent?.includes('Evasión interna')).length;
  expect(evadidos()).toBe(4);
  presente(1)?.click();
  await null;
  expect(evadidos()).toBe(3);
});
