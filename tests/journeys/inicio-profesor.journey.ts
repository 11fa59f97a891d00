/*
 * Drives the teacher's home page through a browser, from signing in to a whole day without a
 * network. The tests share one simulated school: they change its data, make it lose requests or
 * read back what reached it, and check what the pages then show. The clock is simulated too, so a
 * class ends when a test moves the minutes on. Order matters throughout: data is changed before
 * the page loads, faults are set before the reload that must meet them, and copies are on the
 * device before the network goes.
 */
import type { Page } from '@playwright/test';
import { API, abrirClase, activar, fila, listaParaSinRed, marcar, TELEFONO } from './comun/pase-lista';
import { retener } from './comun/retener';
import { expect, test } from './journey';
import { entrar, terminarEnServidor } from './persona';

const INICIO = '/profesor/dashboard.html';

/**
 * The card is found by its accessible name, so a locator for one name stops matching as soon as
 * the home gives the card the other one.
 */
const tarjeta = (page: Page, name: 'Clase en curso' | 'Próxima clase') => page.getByRole('region', { name });
const clases = (page: Page) => page.locator('#clases-hoy article');
/**
 * More than one toast can be on screen, and a text check on several matches fails in strict mode.
 * Tests that expect an earlier toast to linger therefore add last().
 */
const toast = (page: Page) => page.locator('.tesmor-toast');

/** Tells the page that its phone has been taken out again. */
const volverALaPagina = (page: Page) => page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));

test('a teacher signs in, sees what comes next, and is in its roll call with one press', async ({
  abrirPortal,
  escuela,
  pasarMinutos,
  comprobarAccesibilidad,
}) => {
  const page = await abrirPortal('profesor', TELEFONO);
  await page.goto('/');
  await entrar(page, 'docente', escuela.clave);
  await page.waitForURL(`**${INICIO}`);
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('¡Buenos días, Lic. Daniel Martínez!');
  await expect(page.getByText('En línea')).toBeVisible();
  await expect(tarjeta(page, 'Clase en curso')).toContainText('10:20 - 11:10');
  await expect(clases(page)).toHaveCount(3);
  await comprobarAccesibilidad(page);
  await tarjeta(page, 'Clase en curso').getByRole('link', { name: 'Pasar lista' }).click();
  await expect(page.locator('#clase-horario')).toHaveText('10:20 - 11:10');

  // Going back returns to a home that was already shown, which must still name the running class.
  await page.goBack();
  await expect(tarjeta(page, 'Clase en curso')).toContainText('10:20 - 11:10');
  // The class lasts 50 minutes, so 51 pass its end from wherever the clock stood in it: from 10:20
  // it becomes 11:11. Nothing reloads the page, so the card has to change by itself.
  await pasarMinutos(51);
  await expect(tarjeta(page, 'Próxima clase')).toContainText('12:00 - 12:50');
  // The 12:00 class is still ahead, which leaves two of the day's three as taught.
  await expect(page.locator('#clases-dictadas')).toHaveText('2 de 3 dictadas');
});

test('a teacher who presses "Pasar lista" twice opens the class that she meant, not the one that comes to its place', async ({
  entrarComo,
}) => {
  const page = await entrarComo('docente', TELEFONO);
  await page.goto(INICIO);
  const pasarLista = tarjeta(page, 'Clase en curso').getByRole('link', { name: 'Pasar lista' });
  await expect(pasarLista).toBeVisible();
  // The script runs in the next document before that page's own scripts. It is added after the
  // home has loaded and before the click, so the second press lands on the page that the first one
  // opens.
  await page.addInitScript(() => {
    const pulsarLaPrimera = () => {
      const clase = document.querySelector('.clase-card');
      // The cards are drawn some time after the script starts, so it looks again on each frame
      // until the first one exists.
      if (!clase) return void requestAnimationFrame(pulsarLaPrimera);
      const { x, y, width, height } = clase.getBoundingClientRect();
      // Takes what really lies under the middle of the card, as a finger would. If something
      // covers the card, or it is no button, nothing is pressed and the title ends in "la suya";
      // otherwise the title carries the id of the class pressed by mistake.
      const pulsada = document.elementFromPoint(x + width / 2, y + height / 2)?.closest('button');
      pulsada?.click();
      document.title = `Abre ${pulsada?.dataset.id ?? 'la suya'}`;
    };
    pulsarLaPrimera();
  });
  await pasarLista.click();
  // Waiting for the title proves that the second press has happened. Without it the timetable
  // check could pass before the press had any chance to change the class.
  await expect(page).toHaveTitle('Abre la suya');
  await expect(page.locator('#clase-horario')).toHaveText('10:20 - 11:10');
});

test('between two school years the home names the holidays, and no class', async ({ entrarComo, escuela }) => {
  const { tienda } = escuela.escuelas.cuenta('docente', 'orvic318');
  const [otro, este] = tienda.ciclos;
  // One year now ends on 9 October and the other starts on the 19th, so a day such as 13 October
  // belongs to neither. Both are changed before the teacher enters, so the home loads with the gap
  // in place.
  Object.assign(este ?? {}, { Fecha_Fin: '2026-10-09' });
  Object.assign(otro ?? {}, { Fecha_Inicio: '2026-10-19', Fecha_Fin: '2027-07-09', Cerrado: false });
  const page = await entrarComo('docente');
  await page.goto(INICIO);
  await expect(page.getByRole('heading', { name: 'Hoy no hay clases: vacaciones' })).toBeVisible();
  await expect(page.locator('#contador-clases')).toHaveText('0 clases');
  // With no classes the count of taught ones must be absent, not read "0 de 0".
  await expect(page.getByText('0 de 0')).toHaveCount(0);
  await page.goto('/profesor/calendario.html');
  await expect(page.locator('#hoy-inhabil')).toHaveText('Hoy no hay clases: vacaciones');
});

test('a student sent out from the home is out for everybody, and comes back late as he was', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  // This second screen of the same teacher stays open and is not reloaded. It must turn from
  // PENDIENTE to ACTIVA because of what the phone does.
  const computadora = await entrarComo('docente');
  await computadora.goto(INICIO);
  await expect(tarjeta(computadora, 'Clase en curso')).toContainText('PENDIENTE');
  const page = await entrarComo('docente', TELEFONO);
  await abrirClase(page);
  await activar(page);
  await expect(tarjeta(computadora, 'Clase en curso')).toContainText('ACTIVA'); // and so lets students out
  // The late mark is what the return has to restore further down. The wait for "Guardado" keeps
  // the test from leaving the page before the mark is stored.
  await marcar(page, 3, 'Retardo');
  await expect(page.getByText('Guardado', { exact: true })).toBeVisible();
  const nombre = (await fila(page, 3).getAttribute('data-nombre')) ?? '';
  const personal = await entrarComo('prefectura');
  await personal.goto('/admin/dashboard.html');
  // Left without await on purpose: the promise settles when the alert arrives, and the pass that
  // causes it comes later. Awaiting here would hang, and listening after the pass could miss the
  // event.
  const aviso = personal.evaluate(
    () =>
      new Promise<{ nombreAlumno?: string }>((listo) =>
        new EventSource('/api/v1/events/stream').addEventListener('alerta_salida_temporal', ({ data }) =>
          listo(JSON.parse(data)),
        ),
      ),
  );

  await page.goto(INICIO);
  await page.getByRole('button', { name: 'Dar permiso de baño' }).click();
  const dialogo = page.getByRole('dialog', { name: 'Permiso de baño' });
  await expect(dialogo.getByLabel('Clase')).toHaveText(/10:20 - 11:10\) • Activa/);
  // The name is typed in lower case, so the search has to ignore case to find him.
  await dialogo.getByLabel('Buscar alumno').fill(nombre.toLowerCase());
  await dialogo.getByRole('button', { name: '10 min' }).click();
  await dialogo.getByRole('button', { name: /^Marcar salida/ }).click();

  await expect(page.getByText('Salida al baño registrada')).toBeVisible();
  await expect(page.locator('.alumno-row').first()).toContainText(/0:\d\d \/ 10m - Sanitario/);
  expect(JSON.stringify(await aviso)).toContain(nombre);
  // Reads the movements from the requests the school received, so a pass sent twice would show up
  // as an extra entry.
  const movimientos = () =>
    escuela.peticiones
      .filter(({ camino }) => camino === `${API}/movimiento-alumno`)
      .map(({ cuerpo }) => (cuerpo as Record<string, unknown>).tipo_movimiento);
  expect(movimientos()).toEqual(['SALIDA_TEMPORAL']);

  await page.goto(INICIO);
  const suyo = page.locator('#alumnos-fuera a');
  await expect(suyo).toContainText('10 min');
  // The home shortens the name to its first two words, so a name of four words is looked for by
  // two.
  await expect(suyo).toContainText(nombre.split(' ').slice(0, 2).join(' '));
  await expect(page.getByText('1 en permiso')).toBeVisible();
  await suyo.click();
  await fila(page, 3).getByRole('button', { name: 'Marcar reingreso del aula' }).click();
  // Coming back must bring the earlier "Retardo" again, not a plain attendance.
  await expect(fila(page, 3).getByRole('button', { name: 'Retardo' })).toHaveAttribute('aria-pressed', 'true');
  await expect.poll(movimientos).toEqual(['SALIDA_TEMPORAL', 'REINGRESO']);
  await page.goto(INICIO);
  await expect(page.getByText('Aula completa')).toBeVisible();

  // Who doesn't come back is out until the class ends.
  await abrirClase(page);
  await fila(page, 3).getByRole('button', { name: 'Salida temporal al baño' }).click();
  await page.getByRole('button', { name: 'Sanitario' }).click();
  // Waits for the third movement, after one exit and one return, so that the home is not opened
  // before the school knows of the new exit.
  await expect.poll(movimientos).toHaveLength(3);
  await page.goto(INICIO);
  await expect(page.getByText('1 en permiso')).toBeVisible();
  // From 10:20 the clock reaches at least 11:16, past the end at 11:10, and nobody has marked a
  // return. The reload then shows that the full classroom is not just something the open page
  // worked out for itself.
  await pasarMinutos(56);
  await expect(page.getByText('Aula completa')).toBeVisible();
  await page.reload();
  await expect(page.getByText('Aula completa')).toBeVisible();
});

test('a class that is chosen for a pass stays chosen, however late an earlier opening is answered', async ({
  entrarComo,
}) => {
  // Requests handled by a service worker can slip past page.route, so it is blocked to let the
  // routes below catch them.
  const page = await entrarComo('docente', { ...TELEFONO, serviceWorkers: 'block' });
  await page.route('**/js/profesor/tesmor-offline-profesor.js*', (ruta) => ruta.abort()); // the device has no copy
  const llegan = await retener(page, '**/api/profesor-dashboard/clases-hoy*', 2);
  await page.goto(INICIO);
  const abrir = () => page.getByRole('button', { name: 'Dar permiso de baño' }).click();
  const clase = page.getByRole('dialog', { name: 'Permiso de baño' }).getByLabel('Clase');
  await abrir();
  await expect(clase).toHaveText('Cargando clases del día...');
  await page.keyboard.press('Escape');
  await abrir();
  // The first opening is still loading when it is closed, and the choice is made in the second.
  // Index 2 is the third option, so falling back to the first one would be noticed when the held
  // answers come in.
  await clase.selectOption({ index: 2 });
  const elegida = await clase.inputValue();
  await llegan();
  await expect(clase).toHaveValue(elegida);
});

test('what nobody answers the device remembers, and the teacher knows', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('docente', { ...TELEFONO, serviceWorkers: 'block' });
  await page.goto(INICIO);
  await expect(page.getByText('En línea')).toBeVisible();
  const actualizar = () => page.getByRole('button', { name: 'Actualizar' }).click();
  await actualizar();
  await expect(toast(page)).toHaveText('Dashboard actualizado');

  // The route outlives the reload, so the page starts with its data calls failing and has to show
  // what it kept from the earlier good answer, with that answer's date.
  await page.route('**/api/profesor-dashboard/**', (ruta) => ruta.fulfill({ status: 500, json: { success: false } }));
  await page.reload();
  await expect(page.getByText('Modo Local')).toBeVisible();
  await expect(page.getByText('Caché: 13 oct')).toBeVisible();
  await actualizar();
  await expect(toast(page)).toContainText('No se pudo actualizar');
  await page.unroute('**/api/profesor-dashboard/**');
  await actualizar();
  await expect(page.getByText('En línea')).toBeVisible();

  // By now the failing route is gone and the network is on, so the offline count has to come from
  // what this call ends at the school.
  await terminarEnServidor(page, escuela);
  await actualizar();
  await expect(page.getByText('3 clases (offline)')).toBeVisible();
  await page.context().setOffline(true);
  await page.getByRole('button', { name: 'Preparar sin conexión' }).click();
  await expect(toast(page).last()).toContainText('Necesitas internet');
});

test('pages that opened without an answer catch up when the network is back', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('docente', TELEFONO);
  const [alumno] = escuela.escuelas
    .cuenta('docente')
    .tienda.alumnosDe({ Id_Grado: '3', Id_Grupo: 'A', Id_Turno: 'MAT' });
  const abrirAlumno = async () => {
    // The detailed history belongs to an opened student, and a reload closes him, so this runs
    // both before and after it.
    await page.getByRole('button', { name: /Tercer Semestre - A/ }).click();
    await page.getByRole('button', { name: alumno?.Nombre_Completo, exact: true }).click();
  };
  for (const [pagina, abrir, queja] of [
    [INICIO, undefined, 'Modo Local'],
    ['/profesor/calendario.html', undefined, 'Ves lo que guardó este dispositivo.'],
    ['/profesor/alumnos.html', abrirAlumno, 'El historial detallado se sincronizará al conectar a la red.'],
    ['/profesor/tutorados.html', undefined, 'No hay conexión con el servidor.'],
  ] as const) {
    await page.goto(pagina);
    await abrir?.();
    // Lets the first visit finish its requests, so the device has its copy before requests start
    // to get lost.
    await page.waitForLoadState('networkidle');
    escuela.estorbar(() => ({ perder: 'peticion' }));
    await page.reload();
    await abrir?.();
    const aviso = page.getByRole('main').getByText(queja);
    await expect(aviso).toBeVisible();
    escuela.estorbar(() => undefined);
    // The browser itself was not offline, so it would not fire this event; the test sends it once
    // requests get through again.
    await page.evaluate(() => dispatchEvent(new Event('online')));
    await expect(aviso).toBeHidden();
  }
});

test.describe('before a day without a network', () => {
  // With the network off, page.goto can still open a page only if a service worker serves it.
  test.use({ serviceWorkers: 'allow' });

  test('one press brings the gradebook, the calendar and the agenda too', async ({ entrarComo, escuela }) => {
    const { tienda } = escuela.escuelas.cuenta('docente');
    const page = await entrarComo('docente', TELEFONO);
    await page.goto(INICIO);
    await listaParaSinRed(page);
    await page.getByRole('button', { name: 'Preparar sin conexión' }).click();
    await expect(toast(page).last()).toContainText('Datos sincronizados');
    await page.context().setOffline(true);
    // Neither this page nor the gradebook was opened online in this test, so what they show was
    // brought by the one press.
    await page.goto('/profesor/calendario.html');
    await expect(page.locator('#proximos-eventos')).toContainText('Feria de ciencias');
    await expect(page.getByRole('alert')).toHaveCount(0);
    await page.goto('/profesor/captura-calificaciones.html');
    const [alumno] = tienda.alumnosDe({ Id_Grado: '3', Id_Grupo: 'A', Id_Turno: 'MAT' });
    await expect(page.getByText(alumno?.Nombre_Completo ?? 'nobody').first()).toBeVisible();
  });
});

test.describe('on Friday', () => {
  test.use({ ahora: '2026-10-16T10:20:00', serviceWorkers: 'allow' });

  test('the phone knows Monday’s classes, and takes none of Friday’s for them', async ({
    entrarComo,
    pasarMinutos,
  }) => {
    const page = await entrarComo('docente', TELEFONO);
    await page.goto(INICIO);
    await listaParaSinRed(page);
    await expect(page.getByText('En línea')).toBeVisible();
    await page.context().setOffline(true);
    // 3 × 24 × 60 is 4320 minutes, from Friday 10:20 to Monday 10:20. The visibility event has to
    // follow the jump, so that the page looks at the new day.
    await pasarMinutos(3 * 24 * 60);
    await volverALaPagina(page);
    await expect(page.locator('#fecha-hoy')).toHaveText('lunes, 19 de octubre de 2026');
    // The heading has moved to Monday while the cache label keeps Friday, the day the data was
    // fetched.
    await expect(page.getByText('Caché: 16 oct')).toBeVisible();
    await page.reload();
    await expect(page.getByText('Caché: 16 oct')).toBeVisible();
    await expect(page.locator('#clases-dictadas')).toHaveText('1 de 3 dictadas');
    await clases(page)
      .nth(1)
      .getByRole('link', { name: /Pasar lista/ })
      .click();
    // Still offline, so the whole roll comes from the device.
    await expect(page.locator('.alumno-row')).toHaveCount(28);
  });
});
