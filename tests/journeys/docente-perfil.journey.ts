/*
 * Covers a teacher's profile page: contact data, a new e-mail address, a new password by PIN, and
 * the request to close the account. The page is used on unreliable lines, so the tests cut or
 * delay single requests and check that it neither invents data nor overwrites what it has not
 * loaded. Results are checked in the account held by the test server, which is the same object
 * that the server's saves change. Each test goes through its steps in order on one page, and later
 * steps rely on what earlier ones saved or left open.
 */
import { correoDe, telefonoDe } from '../../local-server/acceso/cuentas';
import { leerCodigo } from './comun/correo';
import { retener } from './comun/retener';
import { expect, test } from './journey';

const PERFIL = '/profesor/perfil.html';
const DATOS = '**/api/profesor-asistencia/perfil';

test('teachers keep their contact data up to date, and never save what they have not seen', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente', { viewport: { width: 360, height: 740 } });
  await page.route(DATOS, (ruta) => ruta.abort());
  await page.goto(PERFIL);
  await expect(page.getByText('Perfil básico cargado desde credenciales locales')).toBeVisible();
  // Dashes, not zeros: the counts are unknown while the data has not loaded.
  await expect(page.getByLabel('Carga académica')).toHaveText(/^\s*—Materias—Grupos—Asignaciones\s*$/);
  // The shortened text matches both 'No registrado' and 'No registrada'. Data that failed to load
  // must not be shown as data the school lacks.
  await expect(page.getByText('No registrad')).toHaveCount(0);
  // Editing is refused while loading fails, since saving a form with blanks in it could wipe the
  // real values.
  await page.getByRole('button', { name: 'Editar' }).click();
  await expect(page.getByText('Error al cargar perfil')).toBeVisible();
  await expect(page.getByLabel('Domicilio')).toBeHidden();

  await page.unroute(DATOS);
  // The same button now loads the data by itself; no reload is needed.
  await page.getByRole('button', { name: 'Editar' }).click();
  await expect(page.getByLabel('Domicilio')).toHaveValue(/Col\./);
  // Nine digits, 2 + 4 + 3, one short of the ten required.
  await page.getByLabel('Teléfono').fill('55 1234 567');
  await page.getByRole('button', { name: 'Guardar cambios' }).click();
  await expect(page.locator('.tesmor-toast')).toContainText(['El teléfono debe tener 10 dígitos']);
  await expect(page.getByLabel('Teléfono')).toBeFocused();
  await page.getByLabel('Teléfono').click();
  await page.keyboard.press('Enter'); // it looks right
  await page.getByLabel('Teléfono').click();
  // Nothing empties the field first, so the new number has to replace the wrong one and not be
  // added to it: exactly 5512345678 is expected later.
  await page.keyboard.type('55 1234 5678');
  const { cuenta } = escuela.escuelas.cuenta('docente', 'orvic318');
  const { persona } = cuenta;
  // The browser remembers the old phone number as the last user name. Saving a new one has to
  // update it too, or the login page would offer a number that is no longer valid.
  await page.evaluate((usado) => localStorage.setItem('tesmor_last_profesor_user', usado), telefonoDe(cuenta));
  // The open form still holds the old address. Saving the phone number must not write it back over
  // this correction.
  Object.assign(persona ?? {}, { domicilio: 'Reforma 5, Col. Juárez' }); // the office corrects it meanwhile
  const contesta = await retener(page, DATOS);
  await page.getByLabel('Teléfono').press('Enter');
  await expect(page.getByRole('button', { name: 'Guardando...' })).toBeVisible();
  // Typed while the save is held back: these digits must not end up in the number.
  await page.keyboard.type('99');
  await page.keyboard.press('Escape'); // what is being saved can't be cancelled any more
  await expect(page.getByLabel('Teléfono')).toBeVisible();
  await contesta();
  await expect(page.getByText('Perfil actualizado correctamente')).toBeVisible();
  await expect(page.getByLabel('Teléfono')).toBeHidden();
  expect(persona).toMatchObject({ Telefono: '5512345678', domicilio: 'Reforma 5, Col. Juárez' });

  // The same cut as at the start, but now there is a saved profile to fall back on, with the new
  // number in it.
  await page.route(DATOS, (ruta) => ruta.abort());
  await page.reload();
  await expect(page.getByText('Perfil cargado desde almacenamiento local')).toBeVisible();
  await expect(page.getByText('5512345678')).toBeVisible();
  await page.goto('/profesor/login.html?reauth=true'); // the next morning
  await expect(page.getByLabel('Correo institucional o usuario')).toHaveValue('5512345678');
});

test('a teacher with a new address gives her password for it, or keeps the old one', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente', { viewport: { width: 360, height: 740 } });
  await page.goto(PERFIL);
  await page.getByRole('button', { name: 'Editar' }).click();
  // Enter in the address field leads to the password question, which must take the focus: the
  // password is typed blindly into whatever has it.
  const guardar = async (clave: string) => {
    await page.getByLabel('Correo electrónico').press('Enter');
    await expect(page.getByRole('textbox', { name: 'Tu contraseña' })).toBeFocused();
    await page.keyboard.type(clave);
    await page.keyboard.press('Enter');
  };
  await page.getByLabel('Correo electrónico').fill('nuevo@correo.mx');
  await guardar('otra');
  await expect(page.getByRole('dialog')).toContainText('pide ayuda en la escuela');
  // The form has a Cancelar button as well, and the dialog's comes last. Only the question is
  // cancelled, so the form stays open with the new address in it.
  await page.getByRole('button', { name: 'Cancelar' }).last().click();
  await expect(page.getByLabel('Correo electrónico')).toHaveValue('nuevo@correo.mx');
  await guardar(escuela.clave);
  await expect(page.getByText('Perfil actualizado correctamente')).toBeVisible();
  expect(correoDe(escuela.escuelas.cuenta('docente').cuenta)).toBe('nuevo@correo.mx');
});

test('a PIN by e-mail gives a teacher a new password; who wants to leave tells the school', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente');
  const dialogo = (titulo: string) => page.getByRole('dialog', { name: titulo });
  await page.goto(PERFIL);
  await page.getByRole('button', { name: 'Editar' }).click();
  await expect(page.getByLabel('Domicilio')).toBeVisible();
  await page.getByRole('button', { name: 'Enviar código PIN' }).click();
  await expect(dialogo('Código PIN enviado')).toBeVisible();
  // Moves the page's clock by 4.5 seconds. The focus must then be in the PIN field without a
  // click, and the wait for a new code must still be at 50 to 59 seconds.
  await page.clock.runFor(4500);
  const pin = page.getByLabel('Código PIN', { exact: true });
  await expect(pin).toBeFocused();
  await expect(page.getByRole('button', { name: /^Reenviar disponible en 5\ds/ })).toBeDisabled();

  const codigo = await leerCodigo(escuela);
  // The repeated password defaults to the new one, so only the mismatch case passes two. All tries
  // use the same PIN, which means that failed ones must not use it up.
  const cambiar = async (nueva: string, repetida = nueva) => {
    await pin.fill(codigo);
    await page.getByLabel('Nueva contraseña').fill(nueva);
    await page.getByLabel('Confirmar contraseña').fill(repetida);
    await page.keyboard.press('Enter');
  };
  await cambiar('sencilla');
  await dialogo('Contraseña no cumple los requisitos').getByRole('button').click();
  await expect(page.getByLabel('Nueva contraseña')).toBeFocused();
  await cambiar('Nueva1234', 'Nueva1235');
  await dialogo('Las contraseñas no coinciden').getByRole('button').click();
  await page.reload(); // as phones do with a page whose owner has gone to read the mail
  await page.getByRole('button', { name: 'Editar' }).click();
  // The request is lost, so the page can't know whether the change was made. It has to say that it
  // may have been, and a second try with the same PIN must still work.
  escuela.fallar({ metodo: 'POST', ruta: '/api/auth-profesor/cambiar-password', perder: 'peticion' });
  await cambiar('Nueva1234');
  await expect(dialogo('Error de conexión')).toContainText('el cambio sí se guardó');
  await page.getByRole('button', { name: 'Aceptar' }).click();
  await cambiar('Nueva1234');
  await dialogo('Contraseña actualizada').getByRole('button', { name: 'Entendido' }).click();
  await expect(pin).toBeHidden();
  // Signs in through the API and returns the status, without leaving the profile page. The old
  // password must give 401 and the new one 200.
  const entrar = (password: string) =>
    page.evaluate(async (clave) => {
      const cuerpo = JSON.stringify({ identifier: 'docente', password: clave });
      const headers = { 'Content-Type': 'application/json' };
      return (await fetch('/api/v2/auth/profesor', { method: 'POST', headers, body: cuerpo })).status;
    }, password);
  expect([await entrar('Orvic318'), await entrar('Nueva1234')]).toEqual([401, 200]);

  await expect(page.getByLabel('Domicilio')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByLabel('Domicilio')).toBeHidden();

  const pedirBaja = async () => {
    await page.getByRole('button', { name: 'Solicitar baja' }).click();
    // Lower case with spaces around it is accepted for the word asked for.
    await page.getByLabel('Escribe "ELIMINAR" para continuar:').fill(' eliminar ');
    await page.getByRole('button', { name: 'Sí, solicitar baja' }).click();
  };
  await page.context().setOffline(true);
  await pedirBaja();
  await expect(dialogo('Error de conexión')).toContainText('No se pudo comunicar con el servidor.');
  await page.getByRole('button', { name: 'Aceptar' }).click();
  await page.context().setOffline(false);
  await pedirBaja();
  await expect(dialogo('Solicitud enviada')).toBeVisible();
  const { avisos } = escuela.escuelas.cuenta('docente', 'orvic318').tienda;
  // Two tries but one notice: the array must match in length too, so the offline try may not be
  // delivered later as a second request.
  expect(avisos.filter(({ Tipo }) => Tipo === 'SOLICITUD_BAJA_CUENTA')).toMatchObject([{ portal: 'personal' }]);
});
