/*
 * Drives the students' self-registration from the search for a record to the first sign-in,
 * together with the answers to wrong, slow or lost requests. Students are picked from the local
 * server's store by whether their access is activated, so the tests carry no fixed names.
 * Interference is switched on at the server or in the browser's routing before the step it should
 * hit, and released or replaced afterwards.
 */
import { retener } from './comun/retener';
import { expect, test } from './journey';

test('a student finds the own record, opens the access alone and signs in with it, also where a sister is signed in', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const { tienda } = escuela.escuelas.cuenta('admin');
  // Only a student whose access is not yet activated can go through registration. The check for
  // Nro_de_Control also narrows the type, so that the fields used below exist.
  const nuevo = tienda.cuentas.find((cuenta) => cuenta.portal === 'alumno' && !cuenta.activada)?.persona;
  if (!nuevo || !('Nro_de_Control' in nuevo)) throw new Error('every student has an access');
  const page = await entrarComo('alumno');
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  // Both parameters are filled on purpose: the search has to use the CURP in "busqueda", since
  // "nadie" would not lead to this student.
  await page.goto(`/alumnos/registro.html?q=nadie&busqueda=${nuevo.CURP}`);
  await page.getByRole('button', { name: 'Elegir' }).click();
  await expect(page.getByText('Estudiante activo verificado')).toBeVisible();
  await comprobarAccesibilidad(page);

  await page.getByRole('button', { name: 'Copiar CURP' }).click();
  await expect(page.getByRole('button', { name: '¡Copiado!' })).toBeVisible();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(nuevo.CURP);

  const activar = page.getByRole('button', { name: 'Activar mi cuenta y acceder' });
  await page.getByLabel('Tu correo electrónico').fill('nueva@correo.test');
  // Nine digits are one short. After the dialog is closed the focus must be back in this field,
  // which is why the next number is typed without choosing the field again.
  await page.getByLabel('Número de teléfono').fill('555123456');
  await activar.click();
  await page.getByRole('dialog', { name: 'Teléfono inválido' }).getByRole('button').click();
  await expect(page.getByLabel('Número de teléfono')).toBeFocused();
  await page.keyboard.type('+52 55 5123 4567');

  // Only the answer to the registration is lost, so the page sees a connection error. Pressing
  // again must end in success and not in a complaint that the account exists.
  escuela.estorbar(({ camino }) => (camino.endsWith('/register-simple') ? { perder: 'respuesta' } : undefined));
  await activar.click();
  await page.getByRole('dialog', { name: 'Error de conexión' }).getByRole('button').click();
  escuela.estorbar(() => undefined);
  await activar.click();
  await expect(page.getByRole('dialog', { name: '¡Cuenta activada con éxito!' })).toContainText(nuevo.CURP);
  await page.keyboard.press('Escape');

  // The number typed as +52 55 5123 4567 comes back as its last ten digits, without country code
  // and spaces. The CURP typed next serves as the first password.
  await expect(page.getByLabel('Correo, teléfono o CURP')).toHaveValue('5551234567');
  await expect(page.getByLabel('Contraseña', { exact: true })).toBeFocused();
  await page.keyboard.type(nuevo.CURP);
  await page.getByRole('button', { name: 'Iniciar sesión' }).click();
  await page.waitForURL(/\/alumnos\//);
  await page.goto('/alumnos/dashboard.html');
  await expect(page.getByText(`Matrícula: ${nuevo.Nro_de_Control}`)).toBeVisible();
});

test('a name finds a student, and only the CURP goes on', async ({ abrirPortal, escuela, comprobarAccesibilidad }) => {
  const { tienda } = escuela.escuelas.cuenta('admin');
  // The first two students without access are taken: one to register, the other to supply a valid
  // CURP that belongs to someone else.
  const [uno, otro] = tienda.cuentas.flatMap(({ portal, activada, persona }) =>
    portal === 'alumno' && !activada ? [persona] : [],
  );
  if (!uno || !otro) throw new Error('every student has an access');
  const page = await abrirPortal('alumno', { viewport: { width: 360, height: 740 } });
  await page.goto('/alumnos/registro.html');
  await page.getByLabel('Ingresa tu CURP o tu nombre completo').fill(uno.Nombre_Completo);
  await page.getByRole('button', { name: 'Elegir' }).click();
  const curp = page.getByLabel('Tu CURP', { exact: true });
  await expect(curp).toBeFocused();
  await comprobarAccesibilidad(page);
  // Leaves out the last of the 18 characters, so the length is reported before any comparison with
  // the student.
  await page.keyboard.type(uno.CURP.slice(0, 17));
  await page.keyboard.press('Enter');
  await expect(page.getByText('La CURP tiene 18 caracteres; van 17.')).toBeVisible();
  await curp.fill(otro.CURP);
  await page.keyboard.press('Enter');
  await expect(page.getByText(`Esta CURP no es la de ${uno.Nombre_Completo}.`)).toBeVisible();
  await expect(page.getByText('Estudiante activo verificado')).toBeHidden();
  // Small letters must be accepted, while the page goes on showing the CURP as it is stored.
  await curp.fill(uno.CURP.toLowerCase());
  await page.keyboard.press('Enter');
  await expect(page.getByText('Estudiante activo verificado')).toBeVisible();
  await expect(page.locator('#display-curp')).toHaveText(uno.CURP);
});

test('who has an access already is sent to sign in, and a slow answer never replaces a newer one', async ({
  abrirPortal,
  escuela,
}) => {
  const { persona } = escuela.escuelas.cuenta('alumno').cuenta;
  if (!('Correo_Alu' in persona)) throw new Error('this is no student');
  const { Nombre_Completo: nombre, CURP } = persona;
  const page = await abrirPortal('alumno');
  const nadie = page.getByText('No encontramos ningún alumno activo con esos datos.');
  const busqueda = page.getByLabel('Ingresa tu CURP o tu nombre completo');
  // Fills the field while the script is still on its way. The search must then start from what is
  // already there, without a further keystroke.
  await page.route('**/js/registro-alumno.*js*', async (ruta) => {
    await busqueda.fill('Nadie'); // on a slow line people type before the script is there
    await ruta.continue();
  });
  escuela.fallar({ metodo: 'POST', ruta: '/api/auth-alumno/buscar-alumno', estado: 503 });
  await page.goto('/alumnos/registro.html');
  await expect(busqueda).toBeFocused();
  await expect(page.getByText('No se pudo buscar.')).toBeVisible();
  // A failed search must not be told as "nobody found", which would send a registered student
  // away.
  await expect(nadie).toBeHidden();

  // Holds back the answer for "Ninguno". Waiting for its request before typing the CURP makes sure
  // that two searches are under way, and the old answer is released only after the newer result
  // shows.
  const llega = await retener(page, '**/buscar-alumno', 1);
  const pedida = page.waitForRequest('**/buscar-alumno');
  await busqueda.fill('Ninguno');
  await pedida;
  await busqueda.fill(CURP);
  const tarjeta = page.getByRole('button', { name: 'Ya registrado' });
  await expect(tarjeta).toBeVisible();
  await llega();
  await expect(nadie).toBeHidden();

  await tarjeta.click();
  const dialogo = page.getByRole('dialog', { name: 'Cuenta ya registrada' });
  await expect(dialogo).toContainText(`${nombre} ya cuenta con un acceso activo.`);
  await dialogo.getByRole('button', { name: 'Cerrar' }).click();
  // Two letters bring back the starting hint, and the third sets off a search.
  await busqueda.fill('xq');
  await expect(page.getByText('Comienza escribiendo para localizar')).toBeVisible();
  await busqueda.fill('xqz');
  await expect(nadie).toBeVisible();
});

test('a host without a school says so, with its whole name', async ({ page, escuela, comprobarAccesibilidad }) => {
  const host = 'colegio.que.no.existe.localhost';
  // A host of several labels shows whether the message gives the name in full or only its first
  // part, "colegio".
  const respuesta = await page.goto(escuela.origen.replace('localhost', host));
  expect(respuesta?.status()).toBe(404);
  await expect(page.getByText(`El subdominio ${host} no corresponde a un plantel`)).toBeVisible();
  await comprobarAccesibilidad(page);
});
