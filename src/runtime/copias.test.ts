import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from './pagina-de-prueba';

const CLAVE = 'tesmor_cached_grupos_tutorados';

/** Opens the device's next page, with scripts of its own. */
async function abrirOtraPagina() {
  vi.resetModules();
  const [copias, salida] = await Promise.all([import('./copias'), import('./sesion/salida')]);
  return { ...copias, ...salida };
}

beforeEach(() => abrirPagina('https://secundaria7.tesmor.example/profesor/tutorados.html'));

test('a copy is there on the next page, until its reader signs out', async () => {
  const pagina = await abrirOtraPagina();
  pagina.guardarCopia(CLAVE, ['3 B']);
  const siguiente = await abrirOtraPagina();
  expect(siguiente.leerCopia(CLAVE)).toMatchObject({ datos: ['3 B'] });
  siguiente.empezarSalida();
  expect({ ...localStorage }).not.toHaveProperty(CLAVE);
  pagina.guardarCopia(CLAVE, ['3 B']); // an answer that was still on its way
  expect({ ...localStorage }).not.toHaveProperty(CLAVE);
});

test('who has an administrator’s help leaves no copy in that browser', async () => {
  abrirPagina('https://secundaria7.tesmor.example/profesor/tutorados.html?asistencia_admin=1');
  (await abrirOtraPagina()).guardarCopia(CLAVE, ['3 B']);
  expect({ ...localStorage }).not.toHaveProperty(CLAVE);
});

test('what others keep under such a name is no copy, and stays', async () => {
  localStorage.setItem(CLAVE, '{"id":7}');
  const pagina = await abrirOtraPagina();
  expect(pagina.leerCopia(CLAVE)).toBeUndefined();
  pagina.olvidarCopias();
  expect(localStorage.getItem(CLAVE)).toBe('{"id":7}');
});
