import { expect, test, vi } from 'vitest';
import { recargar } from './cargar-en';
import { cargarJuntos } from './cargar-juntos';

test('one answer fills every place, and brings all of them up to date', async () => {
  document.body.innerHTML = '<p id="total"></p><p id="doble"></p>';
  const [total, doble] = [...document.querySelectorAll('p')];
  const pedir = vi.fn(async () => 1);
  pedir.mockRejectedValueOnce(new Error('Sin señal.'));
  await cargarJuntos(pedir, { total: (cuenta) => cuenta, doble: (cuenta) => cuenta * 2 });
  expect(total?.textContent).toContain('Sin señal.');

  doble?.querySelector('button')?.click();
  await vi.waitFor(() => expect([total?.textContent, doble?.textContent]).toEqual(['1', '2']));
  expect(pedir).toHaveBeenCalledTimes(2);

  // An answer that comes late is not drawn over a newer one, wherever that was asked for.
  let responderTarde = (_: number) => {};
  pedir.mockReturnValueOnce(
    new Promise((responder) => {
      responderTarde = responder;
    }),
  );
  pedir.mockResolvedValueOnce(7);
  const tarde = recargar(total as HTMLElement);
  await recargar(doble as HTMLElement);
  responderTarde(5);
  await tarde;
  expect([total?.textContent, doble?.textContent]).toEqual(['7', '14']);
});
