/*
 * Takes a teacher through corrections on the roll page: what the gate recorded about students, who
 * belongs to the list, and a mark given by fingerprint in the desktop app. The first journey
 * writes an exit into the server's store before the browser opens, then works on rows that differ
 * in what the gate knows of them. Its steps build on one another, because the totals read near the
 * end must come back the same after a reload.
 */
import type { ServidorLocal } from '../../local-server/arranque';
import type { Alumno } from '../../local-server/modelo/tipos';
import { registrarAcceso } from '../../local-server/tienda/asistencia/accesos';
import { accesoDe } from '../../local-server/tienda/asistencia/asistencia';
import { ponerEnEscritorio } from './comun/apps';
import { alumnoEnClase } from './comun/aula';
import { abrirClase, activar, cifras, elegirDelMenu, fila, TELEFONO, tarjeta } from './comun/pase-lista';
import { expect, test } from './journey';

/** Has a student of the class leave the school before it begins. */
function irseAntes(escuela: ServidorLocal): Alumno {
  const { tienda, persona, leccion } = alumnoEnClase(escuela);
  // Passes over the student that alumnoEnClase returns and takes the first classmate with an entry
  // time today, so the exit recorded below follows an entry.
  const seVa = tienda
    .alumnosDe(tienda.asignacionDe(leccion))
    .find((uno) => uno !== persona && accesoDe(tienda, uno, tienda.reloj.hoy())?.Hora_ingreso);
  if (!seVa) throw new Error('nobody has come to school');
  registrarAcceso(tienda, seVa, { movimiento: 'SALIDA', metodo: 'QR', momento: new Date('2026-10-13T09:45:00') });
  return seVa;
}

test('a teacher puts right what the gate and the list have wrong', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const seFue = irseAntes(escuela);
  const page = await entrarComo('docente', TELEFONO);
  await abrirClase(page);
  await activar(page);
  const elegir = (numero: number, opcion: string) => elegirDelMenu(page, numero, opcion);
  // A locator is looked up again at each use, and this row loses its text once the student is
  // marked late at the gate. The list number is therefore read now, and the later steps go by it.
  const sinEntrada = page.locator('.alumno-row', { hasText: 'No entró al plantel' }).first();
  const numero = Number(await sinEntrada.locator('.key').textContent());

  await elegir(numero, 'Aviso a padres');
  await page.getByRole('button', { name: 'Sí, enviar aviso' }).click();
  await expect(fila(page, numero)).toContainText('Padres avisados');
  await elegir(numero, 'Marcar retardo en plantel');
  await page.getByRole('button', { name: 'Sí, marcar retardo al plantel' }).click();
  await expect(fila(page, numero)).toContainText('Entró al plantel (10:20) (retardo)');

  // Must not be the row just corrected: 28 normally, 27 if that student was number 28 himself. One
  // of 28 rows goes, so 27 remain.
  const otro = numero === 28 ? 27 : 28;
  const id = await fila(page, otro).getAttribute('data-id');
  await elegir(otro, 'Marcar alumno huérfano');
  await comprobarAccesibilidad(page);
  await page.getByRole('button', { name: 'Sí, marcar huérfano' }).click();
  await expect(page.locator('.alumno-row')).toHaveCount(27);

  const deQuienSeFue = page.locator(`.alumno-row[data-id="${seFue.Id_Alumnado}"]`);
  await expect(deQuienSeFue).toContainText('Salió (09:45)');
  // Takes somebody who came in between 08:00 and 08:59. The gate says he is in school, so his
  // absence set by hand is a mark that the comparison with the gate would contradict if it touched
  // marked rows.
  const seSaltaLaClase = await page
    .locator('.alumno-row', { hasText: 'Entró al plantel (08' })
    .first()
    .getAttribute('data-id');
  const falta = page.locator(`.alumno-row[data-id="${seSaltaLaClase}"]`).getByRole('button', { name: 'Falta' });
  await falta.click();
  await page.getByRole('combobox', { name: 'Marcar a todos' }).selectOption({ label: 'Cotejar con torniquetes' });
  await page.getByRole('button', { name: 'Solo a quien no tiene marca' }).click();
  await expect(page.getByText('Guardado', { exact: true })).toBeVisible();
  await expect(deQuienSeFue.getByRole('button', { name: 'Falta' })).toHaveAttribute('aria-pressed', 'true');
  await expect(falta).toHaveAttribute('aria-pressed', 'true');
  const guardado = await cifras(page);
  await page.reload();
  await tarjeta(page, '10:20').click();
  await expect.poll(() => cifras(page)).toEqual(guardado);
  await expect(page.locator(`.alumno-row[data-id="${id}"]`)).toHaveCount(0);
});

test("in the Windows app a student's finger marks him", async ({ entrarComo }) => {
  const page = await entrarComo('docente');
  const escritorio = await ponerEnEscritorio(page);
  await abrirClase(page);
  await activar(page);
  await fila(page, 2).getByRole('button', { name: 'Escanear huella' }).click();
  // The result is sent only after the page's request to capture has shown up as the latest call.
  await expect.poll(() => escritorio.llamadas.at(-1)?.operacion).toBe('BIO_START_CAPTURE');
  await escritorio.dice({ accion: 'BIO_RESULT', success: true });
  await expect(page.getByText('Huella verificada')).toBeVisible();
  await expect(fila(page, 2).getByRole('button', { name: 'Presente' })).toHaveAttribute('aria-pressed', 'true');
});
