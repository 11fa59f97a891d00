import { expect, test, vi } from 'vitest';
import { renovarDeNoche } from './version-nueva';

test('the kiosk begins anew at night, where the school has a newer version', async () => {
  vi.useFakeTimers({ now: new Date('2026-10-15T20:00:00') });
  const recargar = vi.spyOn(location, 'reload').mockReset();
  const pagina = (version: number) => `<script type="text/plain" src="/js/kiosco.js?v=${version}"></script>`;
  document.body.innerHTML = pagina(1);
  let servida = pagina(2);
  vi.stubGlobal('fetch', async () => new Response(servida));
  renovarDeNoche();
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
});
