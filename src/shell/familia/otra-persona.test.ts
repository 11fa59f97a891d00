import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { cederLaPagina } from './otra-persona';

test('a page stays when its student signs in again in another tab, and is left when a sister does', () => {
  abrirPagina('https://tesmor.example/alumnos/escaner.html', { id: '57', tesmor_cambio_de_persona: '1' });
  const irse = vi.spyOn(location, 'replace').mockReturnValue();
  cederLaPagina('/alumnos/login.html', () => localStorage.getItem('id') ?? '');
  const escribir = (clave: string, valor: string) => {
    localStorage.setItem(clave, valor);
    dispatchEvent(new StorageEvent('storage'));
  };
  escribir('tesmor_cambio_de_persona', '2');
  escribir('id', '57');
  expect(irse).not.toHaveBeenCalled();
  escribir('id', '58');
  escribir('tesmor_alumno_token', 'suyo');
  expect(irse.mock.calls).toEqual([['/alumnos/login.html']]);
  expect(document.documentElement.hidden).toBe(true);
});
