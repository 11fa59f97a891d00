import type { Page } from '@playwright/test';
import { ponerEnTelefono } from './comun/apps';
import { leerCodigo } from './comun/correo';
import { retener } from './comun/retener';
import { expect, test } from './journey';

const CUENTA = '/alumnos/configuracion.html';
const dialogo = (page: Page, titulo: string) => page.getByRole('dialog', { name: titulo });
const vinculo = (page: Page) =>
  page.evaluate(() =>
    ['registered', 'credential_id', 'allow_credentials'].map((que) => localStorage.getItem(`tesmor_webauthn_${que}`)),
  );

test('a name full of markup is text, and fits a phone', async ({ entrarComo, escuela }) => {
  const { persona } = escuela.escuelas.cuenta('alumno', 'marcas').cuenta;
  const page = await entrarComo('alumno', { escuela: 'marcas', viewport: { width: 360, height: 740 } });
  await page.goto(CUENTA);
  const nombre = 'Nombre_Completo' in persona ? persona.Nombre_Completo : '';
  await expect(page.getByRole('heading', { level: 2 }).first()).toHaveText(nombre);
  expect(await page.evaluate(() => ['__marcado' in window, document.documentElement.scrollWidth])).toEqual([
    false,
    360,
  ]);
});

test('students change their password, with the old one or with a PIN', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('alumno', { viewport: { width: 360, height: 740 } });
  await page.goto(CUENTA);
  await expect(page.getByRole('heading', { name: 'Juan Carlos Peña Bautista' })).toBeVisible();
  const escribir = async (actual: string, nueva: string, repetida = nueva) => {
    await page.getByLabel('Contraseña actual').fill(actual);
    await page.getByLabel('Nueva contraseña (mínimo').fill(nueva);
    await page.getByLabel('Confirmar nueva contraseña').fill(repetida);
    await page.getByRole('button', { name: 'Actualizar contraseña' }).click();
  };
  await escribir('Orvic318', 'Nueva1234!', 'Nueva1234?');
  await dialogo(page, 'Las contraseñas no coinciden').getByRole('button').click();
  await escribir('otra', 'Nueva1234!');
  await expect(dialogo(page, 'Error de contraseña')).toContainText('Tu contraseña actual no es correcta.');
  await page.getByRole('button', { name: 'Aceptar' }).click();
  escuela.fallar({ metodo: 'POST', ruta: '/api/alumno-config/cambiar-password', perder: 'respuesta' });
  await escribir('Orvic318', 'Primera123');
  await expect(dialogo(page, 'Error de contraseña')).toContainText('el cambio sí se guardó');
  await page.getByRole('button', { name: 'Aceptar' }).click();
  await escribir('Primera123', 'Nueva1234!');
  await expect(dialogo(page, '¡Contraseña actualizada!')).toBeVisible();
  await expect(page.getByPlaceholder('Ingresa tu contraseña actual')).toHaveValue('');
  await page.clock.fastForward(2500);

  const contesta = await retener(page, '**/api/alumno-config/contacto');
  await page.getByLabel('Teléfono').press('Enter');
  await page.getByRole('button', { name: '¿Olvidaste tu contraseña actual?' }).click();
  await page.getByRole('button', { name: 'Sí, enviar PIN' }).click();
  const pin = dialogo(page, 'Ingresa tu PIN y nueva contraseña');
  await pin.getByPlaceholder('Nueva contraseña').fill('a medias');
  await contesta();
  await page.clock.runFor(1000);
  await expect(pin.getByPlaceholder('Nueva contraseña')).toHaveValue('a medias');
  await page.reload(); // the phone drops the page while its owner reads the mail
  await expect(pin.getByPlaceholder('PIN de 6 dígitos')).toBeFocused();
  await page.keyboard.type('12345');
  await page.keyboard.press('Enter');
  await expect(pin).toContainText('Todos los campos son obligatorios.');
  await page.keyboard.press('Tab');
  await page.keyboard.type('Otra5678');
  await page.keyboard.press('Enter');
  await expect(pin).toContainText('Código incorrecto o expirado.');
  await expect(pin.getByPlaceholder('PIN de 6 dígitos')).toBeFocused();
  await page.mouse.click(180, 5);
  await pin.getByPlaceholder('PIN de 6 dígitos').fill(await leerCodigo(escuela));
  await page.keyboard.press('Enter');
  await expect(dialogo(page, '¡Contraseña restablecida!')).toBeVisible();
});

test('another e-mail takes the password, which nobody finds on the device', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('alumno', { viewport: { width: 360, height: 740 } });
  await page.goto(CUENTA);
  const correo = page.getByLabel('Correo electrónico');
  await expect(correo).toHaveValue(/@/);
  const { persona } = escuela.escuelas.cuenta('alumno').cuenta;
  Object.assign(persona, { Telefono_Alu: '5599998888' }); // the office corrects it meanwhile
  await correo.fill('nuevo@correo.mx');
  await page.keyboard.press('Enter');
  const pregunta = dialogo(page, 'Escribe tu contraseña');
  await expect(pregunta.getByLabel('Tu contraseña')).toBeFocused();
  await page.keyboard.type('otra');
  await page.keyboard.press('Enter');
  await expect(pregunta).toContainText('Si no la recuerdas, pide ayuda en la escuela.');
  await page.keyboard.type(escuela.clave);
  await page.keyboard.press('Enter');
  await expect(dialogo(page, '¡Datos actualizados!')).toBeVisible();
  expect(persona).toMatchObject({ Correo_Alu: 'nuevo@correo.mx', Telefono_Alu: '5599998888' });
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage }))).not.toContain(escuela.clave);
});

test('who has saved the telephone and presses the space bar to read on still has it', async ({ entrarComo }) => {
  const page = await entrarComo('alumno');
  await page.goto(CUENTA);
  const telefono = page.getByLabel('Teléfono');
  await telefono.fill('5511223344');
  await page.keyboard.press('Enter');
  await expect(dialogo(page, '¡Datos actualizados!')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(telefono).toBeFocused();
  await page.keyboard.press('Space');
  await expect(telefono).toHaveValue('5511223344');
});

test('a student links the device with a passkey and unlinks it', async ({ entrarComo, ponerLlaves }) => {
  const page = await entrarComo('alumno');
  await ponerLlaves(page);
  await page.goto(CUENTA);
  await expect(page.getByText('Sin llave biométrica registrada')).toBeVisible();
  await page.getByRole('button', { name: 'Vincular nuevo dispositivo' }).click();
  await dialogo(page, '¡Llave biométrica vinculada!').getByRole('button').click();
  await expect(page.getByText(/^Llave vinculada/)).toBeVisible();
  await expect(page.getByText('Vinculado el 13 oct 2026.')).toBeVisible();
  await page.route('**/api/alumno-config/perfil', (ruta) => ruta.abort(), { times: 1 });
  await page.reload();
  await expect(page.getByText('Vinculado. Protegido con')).toBeVisible();
  const [registrada, id, permitidas] = await vinculo(page);
  expect([registrada, JSON.parse(permitidas ?? '')]).toEqual([
    'true',
    [{ id, type: 'public-key', transports: ['internal'] }],
  ]);

  await page.getByRole('button', { name: 'Vincular nuevo dispositivo' }).click();
  await expect(dialogo(page, 'Aviso de sensor')).toContainText('Ya vinculaste un dispositivo.');
  await page.getByRole('button', { name: 'Aceptar' }).click();
  await page.getByRole('button', { name: 'Desvincular dispositivo' }).click();
  await page.getByRole('button', { name: 'Sí, desvincular' }).click();
  await page.clock.fastForward(2000);
  await expect(page.getByText('Sin llave biométrica registrada')).toBeVisible();
  expect(await vinculo(page)).toEqual([null, null, null]);
});

test('what the school refuses later is said when the student has answered the question that is open', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('alumno');
  await page.goto(CUENTA);
  await page.context().setOffline(true);
  await page.getByLabel('Teléfono').fill('5511223344');
  await page.getByRole('button', { name: 'Guardar cambios' }).click();
  await dialogo(page, 'Guardado localmente').getByRole('button').click();

  await page.getByRole('button', { name: 'Solicitar baja' }).click();
  const rechazo = { estado: 409, cuerpo: { success: false, message: 'Ese teléfono es de otra cuenta.' } };
  escuela.fallar({ metodo: 'PUT', ruta: '/api/alumno-config/contacto', ...rechazo });
  const rechazado = page.waitForResponse('**/api/alumno-config/contacto');
  await page.context().setOffline(false);
  await rechazado;
  await page.clock.runFor(1000);
  await dialogo(page, '¿Solicitar baja de cuenta?').getByRole('button', { name: 'Cancelar' }).click();
  const explicacion = dialogo(page, 'Tus datos de contacto no se guardaron');
  await expect(explicacion).toContainText('Ese teléfono es de otra cuenta.');
  await explicacion.getByRole('button').click();
  await page.route('**/api/**', (ruta) => ruta.abort());
  await page.reload();
  await expect(page.getByLabel('Teléfono')).not.toHaveValue('5511223344');
});

test('in the phone app a student sees the version, links the phone and leaves the school', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('alumno', { viewport: { width: 360, height: 740 } });
  const telefono = await ponerEnTelefono(page, { preferencias: { tesmor_refresh_token: 'viejo' } });
  await page.goto(CUENTA);
  await expect(page.getByText('v1.0.23 (31)')).toBeVisible();
  await expect(page.getByText('● Nueva v1.0.24 disponible')).toBeVisible();
  await page.getByRole('button', { name: 'Descargar instalador APK (.apk)' }).click();
  await expect
    .poll(() => telefono.llamadas.find(({ operacion }) => operacion === 'ScreenSecurity.openExternalUrl')?.datos)
    .toMatchObject({ url: expect.stringContaining('tesmor-v1.0.24.apk') });

  await page.getByRole('button', { name: 'Vincular nuevo dispositivo' }).click();
  await dialogo(page, '¡Dispositivo vinculado!').getByRole('button').click();
  await expect(page.getByText('Llave vinculada (Teléfono Móvil Oficial)')).toBeVisible();

  await page.getByRole('button', { name: 'Solicitar baja' }).click();
  const baja = dialogo(page, '¿Solicitar baja de cuenta?');
  await expect(baja.getByPlaceholder('ELIMINAR')).toBeFocused();
  await page.keyboard.type('elimina');
  await baja.getByRole('button', { name: 'Sí, solicitar baja' }).click();
  await expect(baja).toContainText('Debes escribir exactamente la palabra ELIMINAR para proceder.');
  await page.keyboard.type('r ');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Entendido' }).click();
  await page.waitForURL('/alumnos/login.html?logout=true');
  expect(await vinculo(page)).toEqual([null, null, null]);
  expect(await telefono.preferencias()).not.toHaveProperty('tesmor_refresh_token');
  const { tienda } = escuela.escuelas.cuenta('alumno', 'orvic318');
  expect(tienda.avisos.some(({ Tipo }) => Tipo === 'SOLICITUD_BAJA_CUENTA')).toBe(true);
});
