import { expect, test, vi } from 'vitest';
import { cerrarSesion } from './salir';

test('who presses twice while the device counts what waits is asked once, and can press again later', async () => {
  const contarPorEnviar = async () => {
    await new Promise((listo) => setTimeout(listo, 50));
    return 2;
  };
  vi.stubGlobal('TesmorOffline', { DB: { contarPorEnviar } });
  const preguntas = () => document.querySelectorAll('[role="alertdialog"]');
  const pulsarDosVeces = () => Promise.all([1, 2].map(() => cerrarSesion(new MouseEvent('click'))));
  for (const _vez of [1, 2]) {
    const pulsadas = pulsarDosVeces();
    await vi.waitFor(() => expect(preguntas()[0]?.textContent).toContain('Tienes 2 registros sin enviar.'));
    expect(preguntas()).toHaveLength(1);
    document.getElementById('confirm-cancel')?.click();
    await pulsadas;
  }
});
