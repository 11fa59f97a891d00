import { expect, test, vi } from 'vitest';
import { PUESTA_EN_HORA } from '../sesion/hora-de-la-escuela';
import { recargarAlOtroDia } from './otro-dia';

test('a page left open overnight begins anew for who comes back, unless they would lose something', async () => {
  vi.useFakeTimers({ now: new Date('2026-10-15T13:00:00'), toFake: ['Date'] });
  const recargar = vi.spyOn(location, 'reload').mockReturnValue();
  let alPreguntar = () => {};
  vi.stubGlobal('fetch', async () => {
    alPreguntar();
    return new Response();
  });
  const volver = async () => {
    document.dispatchEvent(new Event('visibilitychange'));
    await new Promise((listo) => setTimeout(listo));
    return recargar.mock.calls.length;
  };
  recargarAlOtroDia();
  expect(await volver()).toBe(0);
  vi.setSystemTime('2026-10-16T07:30:00');

  document.body.innerHTML = '<textarea>Estimada</textarea>';
  const campo = document.querySelector('textarea') as HTMLTextAreaElement;
  alPreguntar = () => campo.dispatchEvent(new Event('input', { bubbles: true }));
  expect(await volver()).toBe(0); // they wrote while the server was slow to answer
  expect(await volver()).toBe(0);
  campo.value = '';
  alPreguntar = () => {};

  const cuidar = (evento: Event) => evento.preventDefault();
  addEventListener('beforeunload', cuidar);
  expect(await volver()).toBe(0);
  removeEventListener('beforeunload', cuidar);

  const red = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  expect(await volver()).toBe(0);
  red.mockReturnValue(true);
  alPreguntar = () => dispatchEvent(new Event('beforeunload'));
  expect(await volver()).toBe(0); // they are on the way to another page
  alPreguntar = () => {};
  expect(await volver()).toBe(1);
});

test('a page that stays in sight begins its day by itself, once nobody is at it and the server answers', async () => {
  vi.useFakeTimers({ now: new Date('2026-10-15T23:30:00') });
  const recargar = vi.spyOn(location, 'reload').mockReset();
  const servidor = vi.fn(async () => new Response());
  vi.stubGlobal('fetch', servidor);
  const trasMinutos = async (minutos: number) => {
    await vi.advanceTimersByTimeAsync(minutos * 60_000);
    return recargar.mock.calls.length;
  };
  document.body.innerHTML = '';
  recargarAlOtroDia();
  dispatchEvent(new Event('pointerdown'));
  expect(await trasMinutos(40)).toBe(0);
  dispatchEvent(new Event('pointerdown'));
  expect(await trasMinutos(50)).toBe(0);
  servidor.mockRejectedValue(new TypeError('Failed to fetch'));
  expect(await trasMinutos(60)).toBe(0);
  servidor.mockResolvedValue(new Response());
  expect(await trasMinutos(1)).toBeGreaterThan(0);

  recargar.mockReset();
  dispatchEvent(new Event('pointerdown'));
  dispatchEvent(new Event('online'));
  await trasMinutos(0);
  expect(recargar).toHaveBeenCalled();
});

test('a page with a dialog from last night begins its day when somebody closes that', async () => {
  vi.useFakeTimers({ now: new Date('2026-10-15T14:00:00') });
  vi.stubGlobal('fetch', async () => new Response());
  document.body.classList.add('swal2-shown');
  recargarAlOtroDia();
  const recargar = vi.spyOn(location, 'reload').mockReset();
  await vi.advanceTimersByTimeAsync(17 * 60 * 60_000);
  dispatchEvent(new Event('pointerdown'));
  expect(recargar).not.toHaveBeenCalled();
  document.body.classList.remove('swal2-shown');
  await vi.advanceTimersByTimeAsync(1000);
  expect(recargar).toHaveBeenCalled();
});

test.each([
  ['navigate', 1],
  ['reload', 0],
])('a page opened by "%s" that learns that its day is wrong loads itself anew %i times', async (type, veces) => {
  vi.useFakeTimers({ now: new Date('2026-10-16T10:20:00') });
  vi.stubGlobal('fetch', async () => new Response());
  vi.spyOn(performance, 'getEntriesByType').mockReturnValue([{ type } as unknown as PerformanceEntry]);
  document.body.innerHTML = '';
  const recargar = vi.spyOn(location, 'reload').mockReset();
  recargarAlOtroDia();
  window._tesmorDesvio = -24 * 60 * 60_000;
  dispatchEvent(new Event(PUESTA_EN_HORA));
  document.dispatchEvent(new Event('visibilitychange'));
  await vi.advanceTimersByTimeAsync(1000);
  expect(recargar.mock.calls.length > 0 ? 1 : 0).toBe(veces);
  window._tesmorDesvio = undefined;
});
