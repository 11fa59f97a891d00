/*
 * Takes students through the ways into their account and out of it: password, code for a new
 * device, digital key, activation, forgotten password, choice of school, and sessions that end or
 * belong to somebody else. The helpers fill in the form, sign out and read localStorage, while the
 * tests check both the page and the requests recorded by the local server. Each failure is
 * arranged on the server before the action that should meet it. Codes are read from the school's
 * mail after the page has asked for them, so that order has to stay.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { ponerEnTelefono } from './comun/apps';
import { proyectarClase } from './comun/aula';
import { leerCodigo } from './comun/correo';
import { retener } from './comun/retener';
import { expect, test } from './journey';
import { terminarEnServidor } from './persona';

const ENTRADA = '/alumnos/login.html';
const PORTAL = '**/alumnos/dashboard.html';

const mensaje = (page: Page) => page.locator('#error-message');
const dialogo = (page: Page, name: string) => page.getByRole('dialog', { name });
/**
 * The spread turns the browser's Storage into a plain object, which can be handed back from the
 * page to the test.
 */
const guardado = (page: Page) => page.evaluate(() => ({ ...localStorage }) as Record<string, string>);
const recibidas = ({ peticiones }: ServidorLocal, camino: string) => peticiones.filter((una) => una.camino === camino);

/**
 * Returns right after the press without waiting for a result, because it serves refused sign-ins
 * too; the caller has to wait for the page or message it expects.
 */
async function entrar(page: Page, quien: string, clave: string) {
  await page.getByLabel('Correo, teléfono o CURP').fill(quien);
  await page.locator('#alumno-password').fill(clave);
  await page.getByRole('button', { name: 'Ingresar al portal' }).click();
}

/**
 * Stops at the menu item, since unsent changes put a dialog between it and the end of the session.
 * Use salir where no such question is expected.
 */
async function cerrarSesion(page: Page) {
  await page.getByTitle('Opciones de cuenta y sistema').click();
  await page.getByRole('menuitem', { name: 'Cerrar sesión' }).click();
}

async function salir(page: Page) {
  await cerrarSesion(page);
  await page.waitForURL('**/index.html?mode=alumno*');
}

test('a student signs in, also when the newer address is down, and stays signed in', async ({
  abrirPortal,
  escuela,
  comprobarAccesibilidad,
}) => {
  const page = await abrirPortal('alumno', { viewport: { width: 360, height: 740 } });
  await page.goto(ENTRADA);
  await comprobarAccesibilidad(page);
  escuela.fallar({ metodo: 'POST', ruta: '/api/v2/auth/alumno', estado: 401 });
  await entrar(page, 'alumno', 'equivocada');
  await expect(mensaje(page)).toHaveText(
    'Contraseña o usuario incorrecto. Recuerda que tu contraseña inicial es tu CURP.',
  );
  await expect(page.locator('#alumno-password')).toHaveValue('equivocada');

  // A 503 makes the page turn to the older address, while the 401 above was a final answer. The
  // single request counted below covers both attempts, so a fallback after the wrong password
  // would make it two.
  escuela.fallar({ metodo: 'POST', ruta: '/api/v2/auth/alumno', estado: 503 });
  await entrar(page, 'alumno', escuela.clave);
  await page.waitForURL(PORTAL);
  await expect(page.locator('#user-fullname')).not.toHaveText('Alumno');
  expect(recibidas(escuela, '/api/login/unified')).toHaveLength(1);
  const conCabeceras = escuela.peticiones.filter(({ camino }) => camino !== '/api/v1/events/stream');
  // A request without the header would add undefined to the set, and one for another school a
  // second id; either breaks the equality. The event stream is left out of this rule.
  expect(new Set(conCabeceras.map(({ cabeceras }) => cabeceras['x-tenant-id']))).toEqual(new Set(['orvic318']));
  expect((await guardado(page)).tesmor_cached_student).not.toContain('Token');

  await page.goto(ENTRADA);
  await page.waitForURL(PORTAL);
  await salir(page);
  await page.goto(ENTRADA);
  // The same form leads this account to the survey, where the first one went to the portal.
  await entrar(page, 'alumno.encuesta', escuela.clave);
  await page.waitForURL('**/alumnos/encuesta.html');
});

test('a new device needs the code, is offered a key, and closing the offer is a no', async ({
  abrirPortal,
  escuela,
  ponerLlaves,
  comprobarAccesibilidad,
}) => {
  const page = await abrirPortal('alumno', { viewport: { width: 360, height: 740 } });
  await ponerLlaves(page);
  const oferta = dialogo(page, 'Llave digital para pase de lista QR');
  // Signs in as far as the offer. The first time a code stands in between; once it has been
  // accepted, this browser gets the offer directly, which the loop below relies on.
  const ofrecida = async () => {
    await page.goto(ENTRADA);
    await entrar(page, 'alumno.telefono', escuela.clave);
  };
  await ofrecida();
  const codigo = dialogo(page, 'Código de verificación');
  await expect(codigo).toContainText(
    /^.*Detectamos un nuevo equipo o navegador\. Ingresa el código de 6 dígitos enviado a .*@orvic318\.test para autorizar el acceso\./s,
  );
  await comprobarAccesibilidad(page);
  const campo = codigo.getByLabel('Código de 6 dígitos');
  await campo.fill('000000');
  await campo.press('Enter');
  await expect(codigo.getByRole('alert')).toHaveText('Código incorrecto o expirado.');
  await expect(campo).toBeFocused();
  // Keys go to whatever has the focus, so this also shows that the field takes a new code after
  // the refusal without a click.
  await page.keyboard.type(await leerCodigo(escuela));
  // The delay keeps the first check open while Enter is pressed again. Two requests in total are
  // the wrong code and one right one; a third would mean the second Enter was sent as well.
  escuela.fallar({ metodo: 'POST', ruta: '/api/login/unified/verify-otp', retraso: 300 });
  await campo.press('Enter');
  await campo.press('Enter');
  await expect(oferta).toBeVisible();
  expect(recibidas(escuela, '/api/login/unified/verify-otp')).toHaveLength(2);
  await comprobarAccesibilidad(page);

  // Three ways to say no: the Escape key, a click near the left edge outside the dialog, and the
  // skip button while a key is being requested.
  const cierres = [
    () => page.keyboard.press('Escape'),
    () => page.mouse.click(2, 400),
    async () => {
      // The server never answers the request for a key.
      await page.route('**/registro/opciones', () => new Promise(() => {}), { times: 1 });
      // The skip must work although the request hangs. The route above holds for one request, so
      // the linking at the end of the test can get its answer.
      await oferta.getByRole('button', { name: 'Vincular en esta computadora' }).click();
      await oferta.getByRole('button', { name: 'Omitir por ahora' }).click();
    },
  ];
  await page.setViewportSize({ width: 900, height: 740 });
  // Each round starts with the offer open and ends with a new sign-in, so a no must not stop it
  // from being offered again. After the last round it is open for the yes below.
  for (const cerrar of cierres) {
    await expect(oferta).toBeVisible();
    await cerrar();
    await page.waitForURL(PORTAL);
    await salir(page);
    await ofrecida();
  }
  await oferta.getByRole('button', { name: 'Vincular en esta computadora' }).click();
  await expect(dialogo(page, '¡Llave digital guardada!')).toBeVisible();
  // Moves the page's clock on by 2.5 seconds, so its timed step to the portal comes without a real
  // wait.
  await page.clock.fastForward(2500);
  await page.waitForURL(PORTAL);
  expect(await guardado(page)).toMatchObject({ tesmor_webauthn_registered: 'true' });
});

const CELULAR = {
  viewport: { width: 360, height: 740 },
  userAgent: 'Mozilla/5.0 (Linux; Android 15; moto g04) AppleWebKit/537.36 Chrome/140.0.0.0 Mobile Safari/537.36',
};

test('a computer that shows home and the locked credential leaves check-ins to the phone, and a phone linked at the sign-in needs no second code', async ({
  abrirPortal,
  entrarComo,
  escuela,
  ponerLlaves,
  mostrarALaCamara,
}) => {
  // The scanner page is opened before the class code is projected, so that loading it takes
  // nothing from the code's short life.
  const registrarEntrada = async (page: Page) => {
    await page.goto('/alumnos/escaner.html');
    mostrarALaCamara(proyectarClase(escuela)); // its code is good for seconds
    await page.getByRole('button', { name: 'Registrar entrada' }).click();
    await expect(page.locator('#result-screen')).toContainText('Entrada registrada');
  };
  const computadora = await entrarComo('alumno');
  await computadora.goto('/alumnos/dashboard.html');
  await expect(computadora.getByRole('region', { name: 'Clase actual' })).toContainText('En curso');
  await computadora.goto('/alumnos/credencial-qr.html');
  await expect(dialogo(computadora, 'Llave biométrica obligatoria')).toBeVisible();
  // The same student checks in from a phone while the computer stays signed in with its credential
  // locked.
  await registrarEntrada(await entrarComo('alumno', CELULAR));

  const nuevo = await abrirPortal('alumno', CELULAR);
  await ponerLlaves(nuevo);
  await nuevo.goto(ENTRADA);
  await entrar(nuevo, 'alumno.telefono', escuela.clave);
  const codigo = dialogo(nuevo, 'Código de verificación').getByLabel('Código de 6 dígitos');
  await expect(codigo).toBeVisible();
  await codigo.fill(await leerCodigo(escuela));
  await codigo.press('Enter');
  await nuevo.getByRole('button', { name: 'Activar llave digital ahora' }).click();
  await expect(dialogo(nuevo, '¡Llave digital guardada!')).toBeVisible();
  await nuevo.clock.fastForward(2500);
  await nuevo.waitForURL(PORTAL);
  // The code given at the sign-in has to be enough: a second request for one would keep the result
  // screen from showing.
  await registrarEntrada(nuevo);
});

test('a student activates the account with the CURP, which then no longer opens it', async ({
  abrirPortal,
  escuela,
}) => {
  const page = await abrirPortal('alumno', { viewport: { width: 360, height: 740 } });
  const { tienda } = escuela.escuelas.cuenta('alumno');
  // Takes the last student account still waiting for activation. The spread makes an array, which
  // findLast needs.
  const nuevo = [...tienda.cuentas].findLast(({ portal, activada }) => portal === 'alumno' && !activada);
  // The portal is checked again because the test inside findLast does not narrow the type, and
  // persona.CURP needs it.
  const curp = nuevo?.portal === 'alumno' ? nuevo.persona.CURP : '';
  await page.goto(ENTRADA);
  // Before activation the CURP is both the user name and the password.
  await entrar(page, curp, curp);
  const pegar = (etiqueta: RegExp, texto: string) => page.getByLabel(etiqueta).fill(texto);
  await pegar(/^Correo electrónico personal/, 'Nueva@Correo.mx');
  // The country code and the spaces are dropped: "+52 55 1234 5678" becomes the ten digits
  // 5512345678.
  await pegar(/^Teléfono celular del alumno/, '+52 55 1234 5678');
  await expect(page.getByLabel(/^Teléfono celular del alumno/)).toHaveValue('5512345678');
  await page.getByRole('button', { name: 'Continuar', exact: true }).click();
  // This is the student's own number written with spaces. It must be refused as the guardian's, so
  // the comparison has to work on the digits and not on the text as typed.
  await pegar(/^Número celular de tu padre/, '55 1234 5678');
  await page.getByRole('button', { name: 'Continuar y verificar correo' }).click();
  await page.getByRole('button', { name: 'Entendido, corregir' }).click();
  await pegar(/^Número celular de tu padre/, '5587654321');
  await page.getByRole('button', { name: 'Continuar y verificar correo' }).click();
  await expect(page.getByText('Al verificar tu cuenta aceptas')).toBeVisible();
  // The server's answer to the code is lost on the way, so the page reports no connection although
  // the request went out.
  escuela.estorbar(({ camino }) =>
    camino.endsWith('/verificar-activacion-otp') ? { perder: 'respuesta' } : undefined,
  );
  // Filling in the sixth digit starts the check by itself; no button is pressed before the alert.
  await page.getByLabel('Ingresa el código de 6 dígitos').fill(await leerCodigo(escuela));
  await expect(page.getByRole('alert').filter({ hasText: 'No hay conexión' })).toBeVisible();
  // Puts a rule that disturbs nothing in place of the last one. The press below sends the same
  // code again and must still end in an activated account.
  escuela.estorbar(() => undefined);
  await page.getByRole('button', { name: 'Verificar y entrar al portal' }).click();
  const activada = dialogo(page, '¡Correo verificado y cuenta activada!');
  await expect(activada).toContainText(/tu usuario oficial será:\s*nueva@correo\.mx o tu teléfono 5512345678\./);
  await activada.getByRole('button', { name: 'Entrar a mi portal' }).click();
  await page.waitForURL('**/alumnos/*.html');
  expect(await guardado(page)).toMatchObject({ tesmor_last_alumno_user: 'nueva@correo.mx' });

  // Signing out needs the account menu, so the test first goes to a page that has it.
  await page.goto('/alumnos/configuracion.html');
  await salir(page);
  await page.goto(ENTRADA);
  await entrar(page, curp, curp);
  await dialogo(page, 'Cuenta ya activada').getByRole('button').click();
  // The CURP is cleared from the field, and the placeholder now asks for the mail or phone.
  await expect(page.getByPlaceholder('Ingresa tu correo o teléfono celular')).toHaveValue('');
});

test('in the phone app the code’s step is there again after the phone has closed the app, until the student goes back', async ({
  abrirPortal,
  escuela,
}) => {
  const page = await abrirPortal('alumno', { viewport: { width: 360, height: 740 } });
  await ponerEnTelefono(page, { preferencias: { tesmor_tenant_id: 'orvic318' } });
  const { tienda } = escuela.escuelas.cuenta('alumno');
  const nuevo = [...tienda.cuentas].findLast(({ portal, activada }) => portal === 'alumno' && !activada);
  const curp = nuevo?.portal === 'alumno' ? nuevo.persona.CURP : '';
  await page.goto(ENTRADA);
  await expect(page.getByText('Instalar app móvil')).toBeHidden();
  await entrar(page, curp, curp);
  await page.getByLabel(/^Correo electrónico personal/).fill('nueva@correo.mx');
  await page.getByLabel(/^Teléfono celular del alumno/).fill('5512345678');
  await page.getByRole('button', { name: 'Continuar', exact: true }).click();
  await page.getByLabel(/^Número celular de tu padre/).fill('5587654321');
  await page.getByRole('button', { name: 'Continuar y verificar correo' }).click();
  await expect(page.getByLabel('Ingresa el código de 6 dígitos')).toBeVisible();

  // A new page in the same context shares localStorage with the closed one but has none of its
  // memory or sessionStorage, much like an app opened again.
  const abrirDeNuevo = async () => {
    const abierta = await page.context().newPage();
    await abierta.goto('/index.html');
    return abierta;
  };
  await page.close();
  const otra = await abrirDeNuevo();
  await expect(otra.getByRole('dialog')).toContainText('a:tu correo'); // who opens the app may be somebody else
  // The phone's back button has to close the step and stay on index.html, even though the event
  // says there is a page to go back to.
  await otra.evaluate(() => window.telefonoSimulado?.emitir('App.backButton', { canGoBack: true }));
  await expect(otra.getByRole('dialog')).toBeHidden();
  await expect(otra).toHaveURL(/index\.html/);
  await otra.close();
  // Going back also drops the stored step, so the next opening no longer brings it up.
  await expect((await abrirDeNuevo()).getByRole('dialog')).toBeHidden();
});

// Uses the plain page instead of abrirPortal, so no school is settled when the form opens and the
// selector has to ask.
test('where no host names the school the student chooses it, and signs in there', async ({ page, escuela }) => {
  escuela.fallar({ metodo: 'GET', ruta: '/api/tenants', estado: 500 });
  await page.goto(ENTRADA);
  const selector = dialogo(page, 'Selecciona tu institución');
  await expect(selector).toContainText('No se pudieron cargar las instituciones. Revisa tu conexión.');
  await selector.getByRole('button', { name: 'Reintentar' }).click();
  await selector.getByRole('searchbox').fill('puebla');
  await selector.getByRole('button', { name: /Tolmera/ }).click();
  await expect(page.locator('#mobile-tenant-name')).toHaveText('TOLMERA');
  await expect(page.getByAltText('Logo TESMOR')).toHaveAttribute('src', '/IMG/Logo_Principal.png');
  await entrar(page, 'alumno', escuela.clave);
  await page.waitForURL(PORTAL);
  expect(await guardado(page)).toMatchObject({ tesmor_tenant_id: 'tolmera' });
});

test('a forgotten password is replaced with a PIN, and the form is ready', async ({ abrirPortal, escuela }) => {
  const page = await abrirPortal('alumno', { viewport: { width: 360, height: 740 } });
  await page.goto(ENTRADA);
  const olvidada = page.getByRole('button', { name: '¿Olvidaste tu contraseña?' });
  await olvidada.click();
  const recuperar = dialogo(page, 'Recuperar cuenta de alumno');
  await recuperar.getByRole('button', { name: 'Enviar PIN' }).click();
  await expect(recuperar).toContainText('Ingresa tu CURP, matrícula o correo registrado.');
  await recuperar.getByLabel('CURP, matrícula o correo').fill('alumno');
  await page.keyboard.press('Enter');
  await expect(recuperar.getByLabel('Código PIN')).toBeFocused();
  await recuperar.getByRole('button', { name: 'Cancelar' }).click();
  await olvidada.click();
  // Opening the dialog again starts at the first step and not at the PIN. The identifier is still
  // there, since the next press sends without filling it in.
  await expect(recuperar).toContainText('Enviaremos un código PIN');
  await recuperar.getByRole('button', { name: 'Enviar PIN' }).click();
  await expect(recuperar.getByLabel('Código PIN')).toBeFocused();
  await recuperar.getByLabel('Código PIN').fill(await leerCodigo(escuela));
  await recuperar.getByLabel('Nueva contraseña').fill('Nueva1234');
  await page.keyboard.press('Enter');
  await expect(mensaje(page)).toHaveText('Contraseña actualizada. Haz clic en "Ingresar al portal".');
  await expect(mensaje(page)).toHaveClass(/is-ok/);
  await expect(page.locator('#alumno-password')).toBeFocused();
  await entrar(page, 'alumno', escuela.clave);
  // The message was marked is-ok just before, so is-bad shows that the old password has been
  // answered before the new one is tried.
  await expect(mensaje(page)).toHaveClass(/is-bad/);
  await entrar(page, 'alumno', 'Nueva1234');
  await page.waitForURL(PORTAL);
});

test('a guardian on the same phone is asked first, and a restart does not bring them back', async ({
  page,
  escuela,
}) => {
  // The guardian's tokens share one marker value, so a search through the stored values finds a
  // leftover under any key.
  const tutor = { tesmor_tutor_token: 'de-tutor', tesmor_user_role: 'tutor', tesmor_cached_tutor: '{}' };
  const telefono = await ponerEnTelefono(page, {
    preferencias: {
      ...tutor,
      tesmor_token: 'de-tutor',
      tesmor_refresh_token: 'de-tutor',
      tesmor_tenant_id: 'orvic318',
    },
  });
  await page.goto(ENTRADA);
  await entrar(page, 'alumno', escuela.clave);
  await dialogo(page, 'Sesión de tutor activa').getByRole('button', { name: 'Permanecer como tutor' }).click();
  await page.waitForURL('**/tutor/dashboard.html');
  await page.goto(ENTRADA);
  await entrar(page, 'alumno', 'equivocada');
  await page.getByRole('button', { name: 'Cerrar sesión previa e ingresar' }).click();
  await expect(mensaje(page)).toHaveText('Usuario o contraseña incorrectos.');
  // The guardian's session ends when the student confirms, even though the password that follows
  // is wrong.
  expect(Object.values(await telefono.preferencias())).not.toContain('de-tutor');
  // The reload stands for the restart: a token still kept by the phone could come back into the
  // page here.
  await page.reload();
  await entrar(page, 'alumno', escuela.clave);
  await page.waitForURL(PORTAL);
  expect(Object.values(await guardado(page))).not.toContain('de-tutor');
});

test('what a student changed without a network is sent once, in their own session', async ({
  abrirPortal,
  escuela,
}) => {
  const page = await abrirPortal('alumno', { viewport: { width: 360, height: 740 } });
  const cuenta = '/alumnos/configuracion.html';
  // Counts the saves that reached the server. They should come to three: one refused for a number
  // in use, one met by the 503, and one sent in the student's own session.
  const cambios = () => escuela.peticiones.filter(({ metodo }) => metodo === 'PUT').map(({ cuerpo }) => cuerpo);
  await page.goto(ENTRADA);
  await entrar(page, 'alumno', escuela.clave);
  await page.waitForURL(PORTAL);
  await page.goto(cuenta);
  // Waits until the form has its data; a late load could otherwise overwrite the phone number
  // typed next.
  await expect(page.getByLabel('Correo electrónico')).not.toHaveValue('');
  const guardar = async (telefono: string) => {
    await page.getByLabel('Teléfono').fill(telefono);
    await page.getByRole('button', { name: 'Guardar cambios' }).click();
  };
  const otro = escuela.escuelas.cuenta('alumno.riesgo').cuenta.persona;
  await guardar('Telefono_Alu' in otro ? otro.Telefono_Alu : '');
  await expect(dialogo(page, 'No se guardaron tus datos')).toContainText('ya pertenece a otra cuenta');
  await page.getByRole('button', { name: 'Aceptar' }).click();

  await page.context().setOffline(true);
  await guardar('5512345678');
  await dialogo(page, 'Guardado localmente').getByRole('button').click();
  // Set before the network returns, so the automatic sending meets the 503 and the change is still
  // waiting at sign-out.
  escuela.fallar({ metodo: 'PUT', ruta: '/api/alumno-config/contacto', estado: 503 });
  await page.context().setOffline(false);
  await expect.poll(cambios).toHaveLength(2);
  // cerrarSesion and not salir, because the dialog about the unsent change comes before the page
  // is left.
  await cerrarSesion(page);
  await dialogo(page, 'Tienes 1 registro sin enviar').getByRole('button', { name: 'Cerrar sesión' }).click();
  await page.waitForURL('**/index.html?mode=alumno*');

  await page.goto(ENTRADA);
  await entrar(page, 'alumno.riesgo', escuela.clave);
  await page.waitForURL(PORTAL);
  // A number in the badge shows that the portal has fetched data for the other student, so a wrong
  // sending had its chance before the count is checked.
  await expect(page.locator('#alumno-notif-badge')).toHaveText(/\d/);
  expect(cambios()).toHaveLength(2);
  await salir(page);
  await page.goto(ENTRADA);
  await entrar(page, 'alumno', escuela.clave);
  await page.waitForURL(PORTAL);
  // Skips the two earlier attempts; what remains must be exactly one change.
  await expect.poll(() => cambios().slice(2)).toEqual([expect.objectContaining({ telefono: '5512345678' })]);
  const espera = async () =>
    Object.entries(await guardado(page)).some(
      ([clave, valor]) => clave.includes('pending') && valor.includes('5512345678'),
    );
  await expect.poll(espera).toBe(false); // until its answer came, each page would send it again
  await page.goto(cuenta);
  await expect(page.getByLabel('Teléfono')).toHaveValue('5512345678');
  expect(cambios()).toHaveLength(3);
});

test('an expired session asks to sign in again, but not in mid-word, and the back button stays inside', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('alumno');
  await terminarEnServidor(page, escuela);
  // Holds back the profile request, so the expired session comes to light while the address is
  // half typed.
  const contesta = await retener(page, '**/api/alumno-config/perfil', 1);
  await page.goto('/alumnos/configuracion.html');
  const correo = page.getByLabel('Correo electrónico');
  await correo.fill('nuevo@');
  await contesta();
  await expect(page.getByRole('alert').getByRole('button', { name: 'Iniciar sesión' })).toBeVisible();
  // Typing goes on without a new click, so the alert may neither take the focus nor reload the
  // page.
  await page.keyboard.type('correo.mx');
  await expect(correo).toHaveValue('nuevo@correo.mx');

  await page.evaluate(() => localStorage.setItem('tesmor_last_alumno_user', 'alumno'));
  // This time nothing is being typed, and the page goes to the sign-in by itself.
  await page.reload();
  await page.waitForURL(`**${ENTRADA}`);
  const identificador = page.getByLabel('Correo, teléfono o CURP');
  await expect(identificador).toHaveValue('alumno');
  await identificador.click();
  // Typing after the click has to replace the remembered name; added to it, the field would read
  // "alumnoalumno".
  await page.keyboard.type('alumno');
  await expect(identificador).toHaveValue('alumno');
  await entrar(page, 'alumno', escuela.clave);
  await page.waitForURL(PORTAL);
  // Going back must end at the portal and not on the sign-in form, with the session token still
  // stored.
  await page.goBack();
  await page.waitForURL(PORTAL);
  expect(await guardado(page)).toHaveProperty('tesmor_alumno_token');
});
