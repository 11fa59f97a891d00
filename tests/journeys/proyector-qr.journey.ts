/*
 * Projects access codes from the admin page and reads them back from the canvas as a camera would.
 * The first test follows a gate code through its refreshes to a student's phone, then hides the
 * page and makes a refresh fail. The second opens and closes a class directly in the school's
 * store while the page is being worked by keyboard. The page and the school keep separate clocks,
 * so a test moves whichever one the step depends on.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { accesoDe, leccionDada } from '../../local-server/tienda/asistencia/asistencia';
import { activarClase, cerrarClase } from '../../local-server/tienda/asistencia/clases';
import { alumnoEnClase } from './comun/aula';
import { leerQr } from './comun/camara';
import { expect, test } from './journey';
import { ocultar } from './persona';

const PROYECTOR = '/admin/pantalla-qr.html';
const GENERAR = { metodo: 'POST', ruta: '/api/qr/generar' };

const leerCodigo = (page: Page) => leerQr(page.locator('#codigo canvas'));
const pedidos = ({ peticiones }: ServidorLocal) => peticiones.filter(({ camino }) => camino === GENERAR.ruta).length;

test("a student reads the gate's code off the screen and is in; the code changes while somebody can see it", async ({
  entrarComo,
  escuela,
  mostrarALaCamara,
  comprobarAccesibilidad,
}) => {
  const { tienda, persona } = alumnoEnClase(escuela);
  // Set before the page opens, so that one refresh equals the 20 seconds run below.
  tienda.configuracionQr.TOKEN_REFRESH_SEGUNDOS = '20';
  const page = await entrarComo('admin');
  await page.goto(PROYECTOR);
  // The second click of a hasty double click must not stop the projection that the first one
  // started.
  await page.getByRole('button', { name: 'Iniciar proyección' }).dblclick();
  await expect(page.getByText('Actualización automática en: 20s')).toBeVisible();
  const primero = await leerCodigo(page);
  // Both clocks move by the same 20 seconds, so the school's idea of the time keeps up with the
  // page's refresh.
  escuela.reloj.avanzar(20_000);
  await page.clock.runFor(20_000);
  await expect.poll(() => leerCodigo(page)).not.toBe(primero);
  await comprobarAccesibilidad(page);

  const telefono = await entrarComo('alumno', {
    viewport: { width: 360, height: 740 },
    permissions: ['geolocation'],
    geolocation: { latitude: 19.4, longitude: -99.1 },
  });
  await telefono.goto('/alumnos/escaner.html');
  // Read afresh, because the first code has been replaced by now.
  mostrarALaCamara(await leerCodigo(page));
  await telefono.getByRole('button', { name: 'Registrar entrada' }).click();
  await expect(telefono.locator('#result-screen')).toContainText('Entrada registrada');
  expect(accesoDe(tienda, persona, escuela.reloj.hoy())).toMatchObject({ Hora_ingreso: '10:20' });

  await ocultar(page, true);
  const antes = pedidos(escuela);
  // Two minutes would hold six refreshes of 20 seconds; while the page is hidden none may be
  // requested.
  await page.clock.runFor(120_000);
  expect(pedidos(escuela)).toBe(antes);
  await ocultar(page, false);
  // Becoming visible fetches one new code straight away, without waiting for the next refresh.
  await expect.poll(() => pedidos(escuela)).toBe(antes + 1);

  escuela.fallar({ ...GENERAR, estado: 403, cuerpo: { mensaje: 'Ya no estás autorizado para las puertas.' } });
  await page.clock.runFor(20_000);
  await expect(page.getByRole('alert')).toHaveText('Fallo al generar QR: Ya no estás autorizado para las puertas.');
  await expect(page.getByText('Sistema en pausa')).toBeVisible();
  await comprobarAccesibilidad(page);
  await page.getByRole('button', { name: 'Iniciar proyección' }).click();
  await expect(page.locator('#codigo canvas')).toBeVisible();
  await expect(page.getByRole('alert')).toBeHidden();
});

test('a class can be projected from when its teacher opens it until he closes it, without the mouse', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, leccion } = alumnoEnClase(escuela);
  // Without an argument it closes the test's own lesson. Lessons that have not been given today
  // are passed over.
  const cerrar = (horario = leccion) => {
    const dada = leccionDada(tienda, horario, escuela.reloj.hoy());
    if (dada) cerrarClase(tienda, horario, dada);
  };
  // Leaves no class open, so the page has to start with an empty list.
  for (const horario of tienda.horariosClase.values()) cerrar(horario);

  const page = await entrarComo('admin');
  await page.goto(PROYECTOR);
  const punto = page.getByLabel('Punto de acceso');
  await punto.selectOption('Entrada a clase');
  await expect(page.getByText('No hay clases activas en este momento.')).toBeVisible();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Space');
  await expect(page.getByRole('alert')).toHaveText('Seleccione una clase activa antes de iniciar.');

  activarClase(tienda, leccion);
  // The class was opened after the page had loaded; switching the access point must bring it into
  // the list.
  await punto.selectOption('Salida de clase');
  await expect(page.getByLabel('Clase activa')).toContainText('Matemáticas III');
  // Takes the focus off the select, so that Space reaches the page as its shortcut.
  await page.getByRole('heading', { name: 'Proyector QR' }).click();
  await page.keyboard.press('Space');
  await expect(page.locator('#codigo canvas')).toBeVisible();
  // The code is JSON in base64, holding the access point and the class.
  expect(JSON.parse(atob(await leerCodigo(page)))).toMatchObject({
    p: 'SALIDA_CLASE',
    idClase: leccion.Id_Horario_Clase,
  });
  // Small and capital letter do the same: the first press hides the controls, the second brings
  // them back.
  await page.keyboard.press('f');
  await expect(page.getByRole('button', { name: 'Detener proyección' })).toBeHidden();
  await page.keyboard.press('F');
  await expect(page.getByRole('button', { name: 'Detener proyección' })).toBeVisible();

  cerrar();
  // The page has to notice by itself, within 15 seconds of its own time, that the class was
  // closed.
  await page.clock.runFor(15_000);
  await expect(page.getByRole('alert')).toHaveText('La clase fue cerrada. Proyección detenida.');
});
