import { expect, test, vi } from 'vitest';
import { recargarAlOtroDia } from './otro-dia';

test('a page left open overnight begins anew for who comes back, unless they would lose something', () => {
  vi.useFakeTimers({ now: new Date('2026-10-15T13:00:00'), toFake: ['Date'] });
  const recargar = vi.spyOn(location, 'reload').mockReturnValue();
  const volver = () => {
    document.dispatchEvent(new Event('visibilitychange'));
    return recargar.mock.calls.length;
  };
  recargarAlOtroDia();
  expect(volver()).toBe(0);
  vi.setSystemTime('2026-10-16T07:30:00');

  document.body.innerHTML = '<textarea>Estimada</textarea>';
  const campo = document.querySelector('textarea') as HTMLTextAreaElement;
  campo.dispatchEvent(new Event('input', { bubbles: true }));
  expect(volver()).toBe(0);
  campo.value = '';

  const cuidar = (evento: Event) => evento.preventDefault();
  addEventListener('beforeunload', cuidar);
  expect(volver()).toBe(0);
  removeEventListener('beforeunload', cuidar);

  const red = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  expect(volver()).toBe(0);
  red.mockReturnValue(true);
  expect(volver()).toBe(1);
  vi.useRealTimers();
});

test('a screen that nobody leaves begins anew at night, where the school has a newer version', async () => {
  vi.useFakeTimers({ now: new Date('2026-10-15T20:00:00') });
  const recargar = vi.spyOn(location, 'reload').mockReset();
  const pagina = (version: number) => `<script type="text/plain" src="/js/kiosco.js?v=${version}"></script>`;
  document.body.innerHTML = pagina(1);
  let servida = pagina(2);
  vi.stubGlobal('fetch', async () => new Response(servida));
  recargarAlOtroDia();
  const pasarHoras = (horas: number) => vi.advanceTimersByTimeAsync(horas * 3_600_000);

  await pasarHoras(7);
  dispatchEvent(new Event('keydown'));
  await pasarHoras(7);
  expect(recargar).not.toHaveBeenCalled();
  servida = pagina(1);
  await pasarHoras(2);
  expect(recargar).not.toHaveBeenCalled();
  servida = pagina(2);
  await pasarHoras(0.5);
  expect(recargar).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
