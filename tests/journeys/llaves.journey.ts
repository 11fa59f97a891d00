import type * as Llaves from '../../src/signin/comun/llaves/sin-kit';
import { alumnoEnClase } from './comun/aula';
import { comoScript } from './comun/modulo';
import { expect, test } from './journey';

declare const llaves: typeof Llaves;

test('a student’s key opens his account though a brother has the same telephone, also where the passkey kit did not load', async ({
  entrarComo,
  escuela,
  ponerLlaves,
}) => {
  const { tienda, persona } = alumnoEnClase(escuela);
  const hermano = tienda.cuentas.find(({ portal, activada }) => portal === 'alumno' && activada);
  for (const uno of [hermano?.persona, persona]) Object.assign(uno ?? {}, { Telefono_Alu: '5511112222' });
  const page = await entrarComo('alumno');
  await page.goto('/components/sidebar-admin.html'); // has no scripts and no policy of its own
  await ponerLlaves(page);
  await page.addScriptTag({ content: comoScript('src/signin/comun/llaves/sin-kit.ts', 'llaves') });
  const contestado = await page.evaluate(async () => {
    const pedir = async (ruta: string, cuerpo: object = {}) => {
      const headers = { 'Content-Type': 'application/json', 'X-Portal-Role': 'alumno' };
      const respuesta = await fetch(`/api/auth/webauthn/${ruta}`, {
        method: 'POST',
        headers,
        body: JSON.stringify(cuerpo),
      });
      return respuesta.json();
    };
    const quien = { identifier: '5511112222', loginType: 'alumno' };
    const creada = await llaves.crearSinKit((await pedir('registro/opciones')).options);
    const registro = await pedir('registro/verificar', { response: creada });
    const firma = await llaves.firmarSinKit((await pedir('login/opciones', quien)).options);
    return [registro, await pedir('login/verificar', { ...quien, response: firma })];
  });
  expect(contestado).toEqual([
    expect.objectContaining({ success: true }),
    expect.objectContaining({
      success: true,
      alumno: expect.objectContaining({ idAlumnado: persona.Id_Alumnado }),
    }),
  ]);
});
