import type { Page } from '@playwright/test';
import { DOMINIO, ESCUELAS } from '../../src/runtime/ajustes';
import type { OpcionesEscritorio } from '../../src/runtime/plataforma/simuladores/escritorio';
import { ponerEnEscritorio } from './comun/apps';
import { leerCodigo } from './comun/correo';
import { pararReloj } from './comun/reloj';
import { expect, test } from './journey';
import { terminarEnServidor } from './persona';

const DE_ORVIC = { tenantId: 'orvic318', tenantName: 'ORVIC 318', isEnrolled: true };

async function abrir(page: Page, opciones: OpcionesEscritorio = {}) {
  const maquina = await ponerEnEscritorio(page, { entorno: DE_ORVIC, ...opciones });
  await page.goto('/login-desktop.html');
  return maquina;
}

const entrar = async (page: Page, quien: string, contrasena: string) => {
  await page.locator('#identifier').fill(quien);
  await page.locator('#password').fill(contrasena);
  await page.getByRole('button', { name: 'Iniciar sesión' }).click();
};

const fallo = (page: Page) => page.getByRole('alert').filter({ visible: true });

test('staff leave a key on the machine, show it at the next sign-in, and the machine learns who they are', async ({
  page,
  escuela,
  ponerLlaves,
  comprobarAccesibilidad,
}) => {
  const { llamadas } = await abrir(page);
  await ponerLlaves(page);
  await expect(page.getByText(`orvic318.${DOMINIO}`)).toBeVisible();
  await comprobarAccesibilidad(page);
  await entrar(page, ' direccion ', escuela.clave);
  const oferta = page.getByRole('dialog', { name: 'Moderniza tu seguridad' });
  await oferta.getByRole('button', { name: 'Crear llave de seguridad' }).click();
  await expect(page.getByText('Llave de seguridad creada')).toBeVisible();
  await page.clock.fastForward(2000);
  await page.waitForURL('**/admin/dashboard.html');

  await page.goto('/login-desktop.html');
  await entrar(page, 'direccion', escuela.clave);
  await page.waitForURL('**/admin/dashboard.html');
  const llegada = {
    operacion: 'LOGIN_EXITOSO',
    datos: expect.objectContaining({ tenantId: 'orvic318', redirectUrl: '/admin/dashboard.html' }),
  };
  expect(llamadas.filter(({ operacion }) => operacion.includes('LOGIN'))).toEqual([llegada, llegada]);
});

test('a teacher with a new password and a new machine gets in by two codes', async ({
  page,
  escuela,
  comprobarAccesibilidad,
}) => {
  await abrir(page);
  await page.locator('#identifier').fill('docente.nuevo');
  await page.getByRole('button', { name: '¿Olvidaste tu contraseña?' }).click();
  const recuperar = page.getByRole('dialog', { name: 'Recuperar acceso' });
  await expect(recuperar.getByLabel('Usuario o correo institucional')).toHaveValue('docente.nuevo');
  await recuperar.getByRole('button', { name: 'Enviar código' }).click();
  await recuperar.getByLabel('Código de verificación').fill(await leerCodigo(escuela));
  await recuperar.getByLabel('Nueva contraseña', { exact: true }).fill('Nueva clave 1');
  await recuperar.getByRole('button', { name: 'Actualizar contraseña' }).click();
  await expect(recuperar.getByRole('alert')).toHaveText('Las contraseñas ingresadas no coinciden.');
  await comprobarAccesibilidad(page);
  await recuperar.getByLabel('Confirmar nueva contraseña').fill('Nueva clave 1');
  await recuperar.getByRole('button', { name: 'Actualizar contraseña' }).click();
  await page.getByRole('dialog', { name: 'Contraseña actualizada' }).getByRole('button').click();
  await expect(page.locator('#password')).toBeFocused();

  await entrar(page, 'docente.nuevo', 'Nueva clave 1');
  const codigo = page.getByRole('dialog', { name: 'Código de seguridad' });
  await codigo.getByLabel('Código de 6 dígitos').fill('12345a');
  await codigo.getByRole('button', { name: 'Verificar e ingresar' }).click();
  await expect(codigo.getByRole('alert')).toHaveText('Ingresa el código numérico de 6 dígitos.');
  await codigo.getByLabel('Código de 6 dígitos').fill(await leerCodigo(escuela));
  await page.keyboard.press('Enter');
  await page.waitForURL('**/profesor/dashboard.html');
});

test('without the server the machine itself lets people in', async ({ page }) => {
  const ana = { accion: 'LOGIN_RESULT', success: true, role: 'Finanzas', user: { id: 7, fullName: 'Ana Ruiz' } };
  const { llamadas } = await abrir(page, { respuestas: { DO_LOGIN: [ana] } });
  await page.route('**/api/**', (ruta) => ruta.abort());
  await entrar(page, 'ana', 'Secreta 1');
  await page.waitForURL('**/admin/finanzas.html');
  const credenciales = { identifier: 'ana', password: 'Secreta 1', tenantId: 'orvic318' };
  expect(llamadas).toContainEqual({ operacion: 'DO_LOGIN', datos: credenciales });
});

test('people learn why neither the server nor the machine lets them in', async ({ page }) => {
  const { llamadas, dice } = await abrir(page);
  const preguntada = (veces: number) =>
    expect.poll(() => llamadas.filter(({ operacion }) => operacion === 'DO_LOGIN')).toHaveLength(veces);
  await entrar(page, 'ana', 'equivocada');
  await preguntada(1);
  await dice({ accion: 'LOGIN_RESULT', success: false, mensaje: 'No estás en esta máquina.' });
  await expect(fallo(page)).toHaveText('Usuario o contraseña incorrectos.');

  const boton = page.getByRole('button', { name: 'Iniciar sesión' });
  await page.route('**/api/**', (ruta) => ruta.abort());
  await boton.click();
  await preguntada(2);
  await page.clock.fastForward(8000);
  await expect(fallo(page)).toHaveText('Tiempo de espera agotado al conectar con el motor local.');
  await boton.click();
  await preguntada(3);
  await dice({ accion: 'LOGIN_RESULT', success: true, userType: 'Alumno', accessToken: 'x' });
  await expect(fallo(page)).toHaveText(/^Acceso restringido: .* Los alumnos y tutores deben acceder desde/);
  expect(await page.evaluate(() => localStorage.tesmor_token)).toBeUndefined();
});

test('each person signs in on the machine’s own page, so that it learns who is there', async ({ page, escuela }) => {
  const { llamadas } = await abrir(page);
  await entrar(page, 'docente', escuela.clave);
  await page.waitForURL('**/profesor/dashboard.html');
  await page.getByTitle('Opciones de cuenta y sistema').click();
  await expect(page.getByRole('menuitem', { name: 'Actualizar app' })).toBeHidden();
  await page.getByRole('menuitem', { name: 'Cerrar sesión' }).click();
  await page.getByRole('button', { name: 'Confirmar' }).click();
  await page.waitForURL('**/login-desktop.html');
  await expect(fallo(page)).toBeHidden();

  await entrar(page, 'control', escuela.clave);
  await page.waitForURL('**/admin/dashboard.html');
  const llegadas = llamadas.filter(({ operacion }) => operacion === 'LOGIN_EXITOSO');
  expect(llegadas).toHaveLength(2);
  await expect(page.locator('#user-fullname')).not.toHaveText('Cargando...');

  await terminarEnServidor(page, escuela);
  await page.reload();
  await page.waitForURL('**/login-desktop.html');
  await expect(fallo(page)).toHaveText('Tu sesión expiró. Inicia sesión nuevamente.');
});

test('a new machine asks for its institution, also without a network', async ({ page }) => {
  await pararReloj(page);
  const { llamadas } = await abrir(page, { entorno: {} });
  const selector = page.getByRole('dialog', { name: 'Selecciona tu institución' });
  const [{ id, nombre, nombreCompleto, ciudad, estado }] = ESCUELAS;
  const dominio = `${id}.${DOMINIO}`;
  await expect(selector.locator(':focus')).toBeVisible(); // at once: who has begun to type goes on there
  await page.keyboard.type(nombreCompleto.toLowerCase());
  await expect(selector.getByRole('listitem')).toContainText(`${ciudad}, ${estado} • ${dominio}`);
  await selector.getByRole('button', { name: nombre }).click();
  await expect(page.getByText(`Conectado a ${nombre} (${dominio})`)).toBeVisible();
  await expect(page.getByRole('region', { name: 'Plantel conectado' })).toContainText(nombre);
  const elegida = { tenantId: id, tenantName: nombre, dominio };
  expect(llamadas).toContainEqual({ operacion: 'SET_TENANT', datos: elegida });
});
