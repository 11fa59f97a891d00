import { expect, test, vi } from 'vitest';
import { abrirDialogo } from '../avisos/dialogo';
import { abrirPagina } from '../pagina-de-prueba';
import { vigilarPendientes } from './vigilar';

test('why something was refused is told until its author has seen it to the end', async () => {
  abrirPagina('https://tesmor.example/alumnos/justificaciones.html');
  let porLeer = true;
  const darPorLeida = vi.fn(() => {
    porLeer = false;
  });
  const dialogo = { titulo: 'Justificación no aceptada' };
  const porExplicar = () => (porLeer ? [{ dialogo, darPorLeida }] : []);
  const titulo = () => document.querySelector('.swal2-title')?.textContent;
  const pulsar = () => document.querySelector<HTMLElement>('.swal2-confirm')?.click();

  vigilarPendientes([{ enviar: async () => undefined, porExplicar }]);
  await vi.waitFor(() => expect(titulo()).toBe(dialogo.titulo));
  const otro = abrirDialogo({ titulo: 'Clase iniciada' });
  pulsar();
  await otro;
  expect(darPorLeida).not.toHaveBeenCalled();

  dispatchEvent(new Event('online'));
  await vi.waitFor(() => expect(titulo()).toBe(dialogo.titulo));
  pulsar();
  await vi.waitFor(() => expect(darPorLeida).toHaveBeenCalledOnce());
});
