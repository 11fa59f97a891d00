/*
 * Sends students out of the room for a few minutes and checks that each gets back the mark he had.
 * The first journey starts the exit on the roll page and follows its timer through a reload to the
 * end of the tolerated time. The second plants in localStorage the record of an exit begun
 * elsewhere and opens the roll with an address that names the student.
 */
import { ponerEnTelefono } from './comun/apps';
import { API, abrirClase, activar, fila, marcar, TELEFONO, tarjeta } from './comun/pase-lista';
import { expect, test } from './journey';

test('a student goes out for eight minutes and gets his mark back', async ({ entrarComo, escuela, pasarMinutos }) => {
  const page = await entrarComo('docente', TELEFONO);
  const telefono = await ponerEnTelefono(page);
  const pulsos = () => telefono.llamadas.filter(({ operacion }) => operacion === 'Haptics.impact').length;
  await abrirClase(page);
  await activar(page);
  await marcar(page, 3, 'Retardo');
  await expect(page.getByText('Guardado', { exact: true })).toBeVisible();
  await fila(page, 3).getByRole('button', { name: 'Salida temporal al baño' }).click();
  await page.getByRole('button', { name: 'Sanitario' }).click();
  // Whoever is out moves to the top of the list, so number 3 is now the first row.
  await expect(page.locator('.alumno-row').first().locator('.key')).toHaveText('3');
  // Counted after the exit, so that vibrations from the presses before it do not matter.
  const alSalir = pulsos();
  await pasarMinutos(6);
  await expect(fila(page, 3)).toContainText(/[67]:\d\d \/ 8m - Sanitario/);
  expect(pulsos()).toBe(alSalir);
  // Six minutes bring no vibration, and half a minute more brings exactly one. With the 1.5
  // minutes after the reload that makes the full 8, and the notice of exceeded time appears.
  await pasarMinutos(0.5);
  await expect.poll(pulsos).toBe(alSalir + 1);

  await page.reload();
  await tarjeta(page, '10:20').click();
  await expect(fila(page, 3)).toContainText(/[67]:\d\d \/ 8m - Sanitario/);
  await pasarMinutos(1.5);
  await expect(page.getByText(/Tiempo excedido: /)).toBeVisible();
  await page.getByRole('button', { name: 'Reingreso', exact: true }).click();
  await expect(page.getByText(/Permaneció fuera: \d+ min \d\d s \(Sanitario\)/)).toBeVisible();
  await expect(fila(page, 3).getByRole('button', { name: 'Retardo' })).toHaveAttribute('aria-pressed', 'true');
  await expect(page.locator('#banner-alumnos-fuera-aula')).toBeHidden();
  const movimientos = escuela.peticiones.filter(({ camino }) => camino === `${API}/movimiento-alumno`);
  expect(movimientos.map(({ cuerpo }) => cuerpo)).toMatchObject([
    { tipo_movimiento: 'SALIDA_TEMPORAL', tiempo_tolerado: 8, estado_restaurar: 'RETARDO' },
    { tipo_movimiento: 'REINGRESO', estado_restaurar: 'RETARDO' },
  ]);
});

test("a student sent out from the teacher's home comes back for good", async ({ entrarComo }) => {
  const page = await entrarComo('docente', TELEFONO);
  await abrirClase(page);
  await activar(page);
  await marcar(page, 5, 'Retardo');
  await expect(page.getByText('Guardado', { exact: true })).toBeVisible();
  const idAlu = await fila(page, 5).getAttribute('data-id');
  const idHorario = await tarjeta(page, '10:20').getAttribute('data-id');
  await page.evaluate(
    ([alumno, clase]) => {
      // The exit began a minute ago and may last 300 seconds, hence "1:xx / 5m" below. The record
      // gives PRESENTE as the earlier mark although the roll has Retardo, and it is Retardo that
      // must come back.
      const salida = { idAlu: alumno, idHorario: clase, inicioEpoch: Date.now() - 60_000, duracionSegundos: 300 };
      localStorage.setItem(
        `tesmor_banio_${clase}_${alumno}`,
        JSON.stringify({ ...salida, motivo: 'Sanitario', estadoPrevio: 'PRESENTE' }),
      );
    },
    [idAlu, idHorario],
  );
  await page.goto(`/profesor/pase-lista.html?horario=${idHorario}&marcarBanio=${idAlu}`);
  await expect(page.getByText('Salida al baño registrada')).toBeVisible();
  await expect(page.locator('.alumno-row').first()).toContainText(/1:\d\d \/ 5m - Sanitario/);
  await fila(page, 5).getByRole('button', { name: 'Marcar reingreso del aula' }).click();

  // Asked three times: after the return, after reloading the data and after reloading the page,
  // whose address still names the student. None of these may send him out again.
  const volvio = async () => {
    await expect(fila(page, 5).getByRole('button', { name: 'Retardo' })).toHaveAttribute('aria-pressed', 'true');
    await expect(fila(page, 5)).not.toContainText('Sanitario');
  };
  await volvio();
  await page.getByRole('button', { name: 'Recargar' }).click();
  await expect(page.getByText('Datos recargados')).toBeVisible();
  await volvio();
  await page.reload();
  await volvio();
});
