import type * as Llaves from '../../src/signin/comun/llaves/sin-kit';
import { comoScript } from './comun/modulo';
import { expect, test } from './journey';

declare const llaves: typeof Llaves;

test('a browser makes a key and signs with it where the passkey kit did not load', async ({
  entrarComo,
  ponerLlaves,
}) => {
  const page = await entrarComo('docente');
  await page.goto('/components/sidebar-admin.html'); // has no scripts and no policy of its own
  await ponerLlaves(page);
  await page.addScriptTag({ content: comoScript('src/signin/comun/llaves/sin-kit.ts', 'llaves') });
  const contestado = await page.evaluate(async () => {
    const pedir = async (ruta: string, cuerpo: object = {}) => {
      const headers = { 'Content-Type': 'application/json', 'X-Portal-Role': 'profesor' };
      const respuesta = await fetch(`/api/auth/webauthn/${ruta}`, {
        method: 'POST',
        headers,
        body: JSON.stringify(cuerpo),
      });
      return respuesta.json();
    };
    const quien = { identifier: 'docente', loginType: 'profesor' };
    const creada = await llaves.crearSinKit((await pedir('registro/opciones')).options);
    const registro = await pedir('registro/verificar', { response: creada });
    const firma = await llaves.firmarSinKit((await pedir('login/opciones', quien)).options);
    return [registro, await pedir('login/verificar', { ...quien, response: firma })];
  });
  expect(contestado).toEqual([
    expect.objectContaining({ success: true }),
    expect.objectContaining({ success: true, userType: 'profesor' }),
  ]);
});
