import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { abrirClase, elegirDelMenu, fila, TELEFONO } from './comun/pase-lista';
import { expect, test } from './journey';
import { entrar, terminarEnServidor } from './persona';

const BITACORA = '/profesor/bitacora.html';

const formulario = (page: Page) => page.getByRole('dialog', { name: 'Añadir a bitácora' });
const guardar = (page: Page) => formulario(page).getByRole('button', { name: 'Guardar registro' }).click();
const aviso = (page: Page, texto: string) => page.locator('.tesmor-toast', { hasText: texto });
const registros = (page: Page) => page.locator('#lista-bitacora article');

const bitacoraDe = ({ escuelas }: ServidorLocal) => escuelas.cuenta('docente').tienda.bitacora;

test('from the roll call a teacher notes down what a student did', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('docente', TELEFONO);
  await abrirClase(page);
  const nombre = (await fila(page, 5).locator('.alumno-nombre').textContent())?.trim() ?? '';
  await elegirDelMenu(page, 5, 'BITACORA');
  await expect(formulario(page).getByText(nombre, { exact: true })).toBeVisible();
  await expect(formulario(page).getByLabel('Tipo de registro')).not.toHaveValue('Merito');
  const descripcion = formulario(page).getByLabel('Descripción');
  await expect(descripcion).toBeFocused();
  await expect(descripcion).toHaveValue(
    /^Alumno: .+\nClase: Matemáticas III \(A\)\nProfesor: .+\nReporte de incidencia:\n$/,
  );
  await descripcion.pressSequentially('Rompió una ventana.');
  await formulario(page).getByLabel('Nivel de severidad').selectOption('Grave (+10 pts EWS)');
  escuela.fallar({
    metodo: 'POST',
    ruta: '/api/profesor-bitacora',
    veces: 1,
    estado: 422,
    cuerpo: { success: false, message: 'Este alumno ya no es de tu grupo.' },
  });
  await guardar(page);
  await expect(formulario(page).getByRole('alert')).toContainText('Este alumno ya no es de tu grupo.');
  await expect(descripcion).toHaveValue(/Rompió una ventana\.$/);

  await guardar(page);
  await expect(aviso(page, 'Registro guardado (+10 pts EWS)')).toBeVisible();
  await expect(page.locator('#clase-horario')).toHaveText('10:20 - 11:10');
  await expect(fila(page, 5)).toBeVisible();
  bitacoraDe(escuela).reverse(); // the newest comes first, whatever the school's order
  await page.goto(BITACORA);
  await expect(registros(page).first()).toContainText('Severidad: Grave');
  await expect(registros(page).first()).toContainText(nombre);

  await page.getByRole('button', { name: 'Nuevo registro' }).click();
  const suyo = page.locator('#alumnos-propios option', { hasText: nombre });
  await formulario(page)
    .getByLabel('Identificador del alumno')
    .fill((await suyo.getAttribute('value')) ?? '');
  await expect(formulario(page).getByRole('paragraph').filter({ hasText: nombre })).toBeVisible();
  for (const cuenta of escuela.escuelas.cuenta('docente').tienda.cuentas)
    if (cuenta.portal === 'tutor') cuenta.activada = false;
  const comoMerito = formulario(page).getByText('Lo estás guardando como mérito');
  for (const [severidad, avisa] of [
    ['Grave (+10 pts EWS)', true],
    ['Leve (+2 pts EWS)', false],
  ] as const) {
    await formulario(page).getByLabel('Nivel de severidad').selectOption(severidad);
    await expect(comoMerito).toBeVisible({ visible: avisa });
  }
  await formulario(page).getByLabel('Descripción').fill('Ayudó a recogerla.');
  await formulario(page).getByLabel('Notificar de inmediato al tutor vía app').check();
  await guardar(page);
  await expect(aviso(page, 'Nadie de su familia tiene cuenta todavía: avisa por otro medio.')).toBeVisible();
  const nuevo = registros(page).filter({ hasText: 'Ayudó a recogerla.' });
  await expect(nuevo).toContainText('Familia sin cuenta');
  await expect(nuevo).not.toContainText('Tutor notificado');
});

test('what is noted without a network becomes an entry of its own hour when it is back, or is told to its author', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const [conocida] = bitacoraDe(escuela).splice(0);
  const { tienda } = escuela.escuelas.cuenta('docente');
  const control = tienda.alumnos.get(conocida?.Id_Alumnado ?? 0)?.Nro_de_Control ?? '';
  const page = await entrarComo('docente', TELEFONO);
  escuela.fallar({ metodo: 'GET', ruta: '/api/profesor-bitacora', veces: 1, estado: 500 });
  await page.goto(BITACORA);
  await expect(page.getByRole('alert')).toBeVisible();
  await expect(page.locator('#total-meritos')).toHaveText('—');
  await page.getByRole('button', { name: 'Reintentar' }).click();
  await expect(page.getByText('No hay registros en la bitácora conductual')).toBeVisible();
  await page.context().setOffline(true);
  await page.getByRole('button', { name: 'Nuevo registro' }).click();
  await formulario(page).getByLabel('Identificador del alumno').fill('Ana Sofía');
  await formulario(page).getByLabel('Descripción').fill('Ayudó a un compañero.');
  await guardar(page);
  await expect(formulario(page)).toContainText('Escribe su número de control, o elígelo de la lista.');
  await page.keyboard.type(control);
  await expect(formulario(page).getByLabel('Identificador del alumno')).toHaveValue(control);
  await formulario(page).getByRole('button', { name: 'Cancelar' }).click();
  for (const [alumno, descripcion] of [
    [control, 'Ayudó a un compañero.'],
    ['00000', 'Faltó a la ceremonia.'],
  ] as const) {
    await page.getByRole('button', { name: 'Nuevo registro' }).click();
    await formulario(page).getByLabel('Identificador del alumno').fill(alumno);
    await formulario(page).getByLabel('Descripción').fill(descripcion);
    await guardar(page);
    await expect(registros(page).filter({ hasText: descripcion })).toContainText('Pendiente de sincronizar');
    await expect(registros(page).filter({ hasText: descripcion })).toContainText(/13 oct 2026\s*10:2\d/);
  }
  await expect(page.locator('#total-meritos')).toHaveText('2');
  await pasarMinutos(60);

  await page.context().setOffline(false);
  const rechazo = page.getByRole('dialog', { name: 'Registros en espera' });
  await expect(rechazo).toContainText('Alumno 00000: Faltó a la ceremonia.');
  await rechazo.getByRole('button', { name: 'Quitarlos' }).click();
  await expect(registros(page)).toHaveCount(1);
  await expect(registros(page)).not.toContainText('Pendiente');
  await expect(registros(page)).toContainText(/13 oct 2026\s*10:2\d/);

  escuela.fallar({ metodo: 'DELETE', ruta: '/api/profesor-bitacora/:Id_Bitacora', perder: 'respuesta' });
  await page.getByRole('button', { name: 'Eliminar registro' }).click();
  await page.getByRole('button', { name: 'Sí, eliminar' }).click();
  await expect(page.getByRole('dialog')).toContainText('Error de conexión con el servidor');
  await page.getByRole('button', { name: 'Sí, eliminar' }).click();
  await expect(page.getByText('No hay registros en la bitácora conductual')).toBeVisible();
  expect(bitacoraDe(escuela)).toEqual([]);
});

test('a teacher who is only signed out reads so above the log that the device remembers', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente', TELEFONO);
  const lista = page.waitForResponse('**/api/profesor-bitacora');
  await page.goto(BITACORA);
  const cuerpo = await (await lista).json();
  await terminarEnServidor(page, escuela);
  escuela.fallar({ metodo: 'GET', ruta: '/api/profesor-bitacora', estado: 200, cuerpo }); // the last one in time
  await page.reload();
  const entrada = page.getByRole('link', { name: 'Iniciar sesión' });
  await expect(entrada).toBeVisible();
  const bitacora = page.locator('#lista-bitacora');
  await expect(bitacora).not.toContainText('Tu sesión expiró');
  await page.evaluate(() => dispatchEvent(new Event('online')));
  await expect(bitacora).toContainText('Tu sesión expiró');
  await expect(entrada).toHaveCount(1);
  await expect(registros(page)).not.toHaveCount(0);
  await expect(page.getByText('Modo sin conexión')).toBeHidden();
  await bitacora.getByRole('link', { name: 'Iniciar sesión' }).click();
  await expect(page).toHaveURL(/\/profesor\/login\.html/);
});

test('what a teacher writes about a student as the session ends is sent after the new sign-in', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente', TELEFONO);
  await page.goto('/profesor/alumnos.html');
  await page.getByRole('button', { name: /Tercer Semestre - A/ }).click();
  await page
    .getByRole('button', { name: /^Registrar reporte/ })
    .first()
    .click();
  await expect(page.getByLabel('Descripción')).toHaveAccessibleDescription(/^El alumno lo lee/);
  await page.getByLabel('Descripción').fill('Rompió un vidrio.');
  await terminarEnServidor(page, escuela);
  await page.getByRole('dialog').getByRole('button', { name: 'Registrar incidencia' }).click();
  await expect(aviso(page, 'Se enviará cuando inicies sesión de nuevo.')).toBeVisible();

  // The same is offered to whoever has something waiting, sooner or later.
  await page.addLocatorHandler(page.getByRole('dialog', { name: 'Tu sesión expiró' }), (expiro) =>
    expiro.getByRole('button', { name: 'Ahora no' }).click(),
  );
  await page.goto(BITACORA);
  await page.getByRole('button', { name: 'Nuevo registro' }).click();
  await formulario(page).getByLabel('Identificador del alumno').fill('260001223');
  await formulario(page).getByLabel('Descripción').fill('Ayudó a recogerlo.');
  await guardar(page);
  await expect(registros(page).first()).toContainText('Pendiente de sincronizar');
  await page.getByRole('link', { name: 'Iniciar sesión' }).click();
  await entrar(page, 'docente', escuela.clave);
  const enviados = () => bitacoraDe(escuela).filter(({ Descripcion }) => /vidrio|recogerlo/.test(Descripcion));
  await expect.poll(() => enviados().length).toBe(2);
});
