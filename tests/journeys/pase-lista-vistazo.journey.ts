/*
 * Checks on two screen sizes that enough students fit without scrolling, and that three long
 * notices leave the class title and the header's buttons within reach.
 */
import { abrirClase, fila, TELEFONO } from './comun/pase-lista';
import { pararReloj } from './comun/reloj';
import { expect, test } from './journey';

const PORTATIL = { viewport: { width: 1366, height: 768 } };

for (const [aparato, pantalla, alumnos] of [
  ['a school laptop', PORTATIL, 8],
  ['a phone', TELEFONO, 3],
] as const)
  test(`${aparato} shows ${alumnos} students at once, and no notice hides whose class it is`, async ({
    entrarComo,
  }) => {
    const page = await entrarComo('docente', pantalla);
    await abrirClase(page);
    await expect(fila(page, alumnos).locator('.btn-presente')).toBeInViewport({ ratio: 1 });
    await page.evaluate(() => {
      for (const nombre of ['Ana', 'Beto', 'Carla'])
        window.mostrarNotificacion(`Tiempo excedido: ${nombre} Montserrat Villaseñor de la Garza`, 'warning');
    });
    await expect(page.locator('.tesmor-toast')).toHaveCount(3);
    await pararReloj(page);
    // A trial click makes the checks of a real one, including that nothing else would receive it,
    // but does not press. A notice lying over one of these would fail it.
    for (const lugar of ['#clase-titulo', '#sidebar-notifications-btn', '#tesmor-user-menu-btn'])
      await page.locator(lugar).click({ trial: true });
  });
