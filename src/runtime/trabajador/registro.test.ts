import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../pagina-de-prueba';
import { prepararTrabajador } from './registro';

test('a page asks for its offline pages also where the line lost the question for a new version', async () => {
  abrirPagina('https://secundaria7.tesmor.example/profesor/pase-lista.html');
  const postMessage = vi.fn();
  const registro = {
    update: () => Promise.reject(new TypeError('network')),
    active: { postMessage },
  };
  vi.stubGlobal('navigator', { serviceWorker: { register: async () => registro } });
  prepararTrabajador(false);
  await vi.waitFor(() => expect(postMessage).toHaveBeenCalledWith({ type: 'PAGE_LOADED' }));
});
