import type { Page } from '@playwright/test';
import { ponerEnTelefono } from './comun/apps';
import { leerCodigo } from './comun/correo';
import { pararReloj } from './comun/reloj';
import { expect, test } from './journey';
import { entrar } from './persona';

const contar = (page: Page, ruta: string) => {
  const peticiones: unknown[] = [];
  page.on('request', (peticion) => {
    if (peticion.url().endsWith(ruta)) peticiones.push(peticion.postDataJSON());
  });
  return peticiones;
};

async function salir(page: Page) {
  await page.getByTitle('Opciones de cuenta y sistema').click();
  await page.getByRole('menuitem', { name: 'Cerrar sesión' }).click();
  await page.getByRole('button', { name: 'Confirmar' }).click();
  await page.waitForURL('**/index.html?mode=personal');
}

test('a teacher confirms a new device with an e-mailed code, leaves a key there and shows it from then on', async ({
  abrirPortal,
  ponerLlaves,
  comprobarAccesibilidad,
  escuela,
}) => {
  const page = await abrirPortal('personal');
  const reconoce = await ponerLlaves(page);
  const comprobaciones = contar(page, '/verify-otp');
  await page.goto('/index.html');
  await entrar(page, 'docente.nuevo', escuela.clave);

  const pedido = page.getByRole('dialog', { name: 'Código de seguridad' });
  await expect(pedido).toContainText(
    'Detectamos un nuevo equipo o navegador. Ingresa el código de 6 dígitos enviado a e***@orvic318.test para autorizar el acceso.',
  );
  await comprobarAccesibilidad(page);
  const casilla = pedido.getByLabel('Código de verificación');
  await casilla.pressSequentially('000000');
  await expect(pedido.getByRole('alert')).toHaveText('Código incorrecto o expirado.');
  await casilla.clear();
  await pararReloj(page);
  await casilla.pressSequentially(await leerCodigo(escuela));

  const oferta = page.getByRole('dialog', { name: 'Moderniza tu seguridad' });
  await expect(oferta).toBeVisible();
  await page.keyboard.press('Enter'); // for the code, which the last digit has sent
  await page.clock.resume();
  expect(comprobaciones).toHaveLength(2);
  await comprobarAccesibilidad(page);
  await oferta.getByRole('button', { name: 'Crear llave de seguridad' }).click();
  await page.getByRole('button', { name: 'Continuar al portal' }).click();
  await page.waitForURL('**/profesor/dashboard.html');

  await salir(page);
  await reconoce(false);
  const contestada = page.waitForResponse('**/api/v2/auth/personal');
  await entrar(page, 'docente.nuevo', escuela.clave);
  expect(await (await contestada).json()).toEqual({
    success: true,
    userType: 'profesor',
    user: { id: expect.any(String) },
    hasWebAuthn: true,
    requiresWebAuthn: true,
    preAuthToken: expect.any(String),
  });
  const llave = page.getByRole('dialog', { name: 'Verificación de seguridad' });
  await expect(llave.getByRole('status')).toHaveText('Dispositivo no vinculado');
  await comprobarAccesibilidad(page);
  await llave.getByRole('button', { name: 'Cerrar' }).click();
  await page.goto('/index.html');
  await expect(page.getByRole('button', { name: 'Iniciar sesión' })).toBeVisible();

  await entrar(page, 'docente.nuevo', escuela.clave);
  await expect(llave.getByRole('status')).toHaveText('Dispositivo no vinculado');
  await reconoce(true);
  await llave.getByRole('button', { name: 'Reintentar' }).click();
  await page.waitForURL('**/profesor/dashboard.html');

  await salir(page);
  await reconoce(false);
  await entrar(page, 'docente.nuevo', escuela.clave);
  await llave.getByRole('button', { name: 'Enviar código al correo' }).click();
  await casilla.fill(await leerCodigo(escuela));
  await oferta.press('Escape');
  await page.waitForURL('**/profesor/dashboard.html');
});

test('who shows a key lands on the page of the own role', async ({ abrirPortal, ponerLlaves, escuela }) => {
  escuela.escuelas.cuenta('finanzas').cuenta.ofrecerLlave = true;
  const page = await abrirPortal('personal');
  await ponerLlaves(page);
  await page.goto('/index.html');
  await entrar(page, 'finanzas', escuela.clave);
  await page.getByRole('button', { name: 'Crear llave de seguridad' }).click();
  await page.waitForURL('**/admin/finanzas.html');
  await salir(page);
  await entrar(page, 'finanzas', escuela.clave);
  await page.waitForURL('**/admin/finanzas.html');
});

test('a student activates the account with the CURP, and the family by its own number', async ({
  abrirPortal,
  comprobarAccesibilidad,
  escuela,
  pasarMinutos,
}) => {
  const { tienda } = escuela.escuelas.cuenta('admin');
  const sinTutor = [...tienda.alumnos.values()].find(
    ({ Id_Alumnado }) =>
      !tienda.cuentaPorId(`alumno-${Id_Alumnado}`)?.activada && !tienda.tutoresDe(Id_Alumnado).length,
  );
  const curp = sinTutor?.CURP ?? '';
  const page = await abrirPortal('alumno', { viewport: { width: 360, height: 740 } });
  await page.goto('/index.html?mode=alumno');
  await entrar(page, curp.toLowerCase(), curp);

  const contacto = page.getByRole('dialog', { name: 'Activación de cuenta institucional' });
  await expect(contacto).toContainText(curp);
  await contacto.getByLabel(/Correo electrónico/).fill('Nuevo.Alumno@correo.mx');
  await contacto.getByLabel(/Teléfono celular/).fill('+52 55 1234 5678');
  await expect(contacto.getByLabel(/Teléfono celular/)).toHaveValue('5512345678');
  await comprobarAccesibilidad(page);
  await contacto.getByRole('button', { name: 'Continuar' }).click();

  const familia = page.getByRole('dialog', { name: 'Contacto de emergencia y tutor' });
  await familia.getByLabel(/Número celular/).fill('55 1234 5678');
  await expect(familia).toContainText('El teléfono del tutor no puede ser igual a tu número celular personal.');
  await comprobarAccesibilidad(page);
  await familia.getByRole('button', { name: 'Continuar y verificar correo' }).click();
  await page.getByRole('button', { name: 'Entendido, corregir' }).click();
  await familia.getByLabel(/Número celular/).fill('5587654321');
  await familia.getByRole('button', { name: 'Continuar y verificar correo' }).click();

  const correo = page.getByRole('dialog', { name: 'Verifica tu correo electrónico' });
  const reenviar = correo.getByRole('button', { name: 'Reenviar código' });
  await expect(correo).toContainText('nuevo.alumno@correo.mx');
  await expect(reenviar).toBeDisabled();
  await comprobarAccesibilidad(page);
  const primero = await leerCodigo(escuela);
  await pasarMinutos(11);
  await correo.getByLabel('Ingresa el código de 6 dígitos').fill(primero);
  await expect(correo.getByRole('alert')).toHaveText('Código incorrecto o expirado.');
  await reenviar.click();
  await expect(page.getByText('Código reenviado')).toBeVisible();
  const conElPrimero = page.waitForResponse('**/verificar-activacion-otp');
  await correo.getByRole('button', { name: 'Verificar y entrar al portal' }).click();
  expect(await (await conElPrimero).json()).toMatchObject({ success: false });
  await correo.getByLabel('Ingresa el código de 6 dígitos').fill(await leerCodigo(escuela));

  const listo = page.getByRole('dialog', { name: '¡Correo verificado y cuenta activada!' });
  await expect(listo).toContainText('nuevo.alumno@correo.mx o tu teléfono 5512345678.');
  await listo.getByRole('button', { name: 'Entrar a mi portal' }).click();
  await page.waitForURL('**/alumnos/encuesta.html');
  expect(await page.evaluate(() => localStorage.tesmor_last_alumno_user)).toBe('nuevo.alumno@correo.mx');
});

test('a forgotten password is replaced by one that the form already holds', async ({
  abrirPortal,
  comprobarAccesibilidad,
  escuela,
}) => {
  const page = await abrirPortal('personal');
  await page.goto('/index.html');
  await page.getByRole('textbox', { name: /correo/i }).fill('finanzas@orvic318.test');
  await page.getByRole('button', { name: '¿Olvidaste tu contraseña?' }).click();
  const dialogo = page.getByRole('dialog', { name: 'Recuperar acceso' });
  await expect(dialogo.getByLabel('Correo electrónico')).toHaveValue('finanzas@orvic318.test');
  await comprobarAccesibilidad(page);
  await page.keyboard.press('Enter');
  await dialogo.getByLabel('Código de verificación').fill(await leerCodigo(escuela));
  await dialogo.getByLabel('Nueva contraseña', { exact: true }).fill('sencilla');
  await page.keyboard.press('Enter');
  await expect(dialogo.getByRole('alert')).toContainText('al menos una letra mayúscula');
  await comprobarAccesibilidad(page);
  await dialogo.getByLabel('Nueva contraseña', { exact: true }).fill('Otra clave 1');
  await dialogo.getByRole('button', { name: 'Restablecer contraseña' }).click();
  await page.getByRole('dialog', { name: 'Contraseña restablecida' }).getByRole('button').click();
  await expect(page.getByLabel('Contraseña', { exact: true })).toBeFocused();
  await page.keyboard.type('Otra clave 1'); // it stands there already
  await page.keyboard.press('Enter');
  await page.waitForURL('**/admin/finanzas.html');
});

test('a guardian goes on with the code although the phone dropped the page, and reads what is wrong over the keyboard', async ({
  abrirPortal,
  escuela,
}) => {
  const page = await abrirPortal('tutor', { viewport: { width: 360, height: 360 } });
  await page.goto('/index.html');
  for (const modo of ['Admin', 'Alumno']) {
    await page.getByRole('button', { name: modo }).click();
    await entrar(page, 'tutor', 'olvidada');
    await expect(page.getByText('Elige arriba tu tipo de cuenta.')).toBeVisible();
  }
  await page.goto('/index.html?mode=tutor');
  await page.getByLabel('Teléfono, correo o CURP').fill('tutor');
  await page.getByLabel('Contraseña', { exact: true }).fill('olvidada');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Usuario o contraseña incorrectos.')).toBeInViewport({ ratio: 1 });
  await page.keyboard.type('la otra');
  await expect(page.getByLabel('Contraseña', { exact: true })).toHaveValue('la otra');

  await page.getByRole('button', { name: '¿Olvidaste tu contraseña?' }).click();
  const dialogo = page.getByRole('dialog', { name: 'Recuperar acceso' });
  await dialogo.getByLabel('Correo electrónico').fill('nadie');
  await page.keyboard.press('Enter');
  await expect(dialogo.getByText('No encontramos una cuenta')).toBeInViewport({ ratio: 1 });
  await dialogo.getByLabel('Correo electrónico').fill('tutor');
  await page.keyboard.press('Enter');
  await expect(dialogo.getByLabel('Código de verificación')).toBeFocused();
  await page.goto('/alumnos/login.html');
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.goBack();
  await page.reload();
  await expect(dialogo).toContainText('Enviamos un código de verificación a');
  await expect(dialogo.getByLabel('Código de verificación')).toBeFocused();
  await dialogo.getByLabel('Código de verificación').fill('000000');
  await dialogo.getByLabel('Nueva contraseña', { exact: true }).fill('Otra clave 1');
  await page.keyboard.press('Enter');
  await expect(dialogo.getByText('Código incorrecto o expirado.')).toBeInViewport({ ratio: 1 });
  await expect(dialogo.getByLabel('Código de verificación')).toBeFocused();
  await page.keyboard.type(await leerCodigo(escuela));
  await page.keyboard.press('Enter');
  await page.getByRole('dialog', { name: 'Contraseña restablecida' }).getByRole('button').click();
  await page.reload();
  await expect(dialogo).toBeHidden();
  await expect(page.getByLabel('Teléfono, correo o CURP')).toBeVisible();
  const { persona } = escuela.escuelas.cuenta('tutor').cuenta;
  await entrar(page, `+52 ${'Telefono' in persona ? persona.Telefono : ''}`, 'Otra clave 1');
  await page.waitForURL('**/tutor/dashboard.html');
});

test('in the phone app the phone itself asks who holds it', async ({ page, escuela }) => {
  const { llamadas, preferencias } = await ponerEnTelefono(page, { preferencias: { tesmor_tenant_id: 'orvic318' } });
  const preguntas = () => llamadas.filter(({ operacion }) => operacion.endsWith('.authenticate')).length;
  await page.goto('/index.html');
  await entrar(page, 'docente.nuevo', escuela.clave);
  await page.getByRole('textbox', { name: 'Código de verificación' }).fill(await leerCodigo(escuela));
  await page.getByRole('button', { name: 'Crear llave de seguridad' }).click();
  await page.getByRole('button', { name: 'Continuar al portal' }).click();
  await page.waitForURL('**/profesor/dashboard.html');
  expect(preguntas()).toBe(1);

  await salir(page);
  expect(await preferencias()).not.toHaveProperty('tesmor_profesor_token');
  await entrar(page, 'docente.nuevo', escuela.clave);
  await page.waitForURL('**/profesor/dashboard.html');
  expect(preguntas()).toBe(2);
  expect(await preferencias()).toHaveProperty('tesmor_profesor_token');
});
