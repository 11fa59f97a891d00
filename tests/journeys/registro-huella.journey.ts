/*
 * Registers fingerprints through a simulated USB reader in the browser and through the Windows
 * app's bridge, then compares the page with what the local server has stored. The reader or the
 * bridge is put in place before the page is opened. Both ways store under the student's id and the
 * number of the print, which is what the helpers read back. The remaining tests cover an ended
 * session and the way back to the list.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { ponerEnEscritorio } from './comun/apps';
import { ponerLector } from './comun/lector-de-huella';
import { expect, test } from './journey';
import { terminarEnServidor } from './persona';

/** Gives the address by which the list of students leads to the page. */
function direccionDe(escuela: ServidorLocal, usuario: string) {
  // Looks the account up in the school "orvic318", the same one whose prints are read below. The
  // portal check narrows the person to a student, who has the id and control number for the
  // address.
  const { cuenta } = escuela.escuelas.cuenta(usuario, 'orvic318');
  if (cuenta.portal !== 'alumno') throw new Error(`${usuario} is no student`);
  const { Id_Alumnado: id, Nro_de_Control: nro } = cuenta.persona;
  return { id, direccion: `/admin/Biometria/registro-huella.html?${new URLSearchParams({ id: String(id), nro })}` };
}

/**
 * Prints are kept under id and number, so student 7 has "7 1" and "7 2". A print not yet taken
 * gives undefined, which keeps the two places apart in comparisons.
 */
const huellasDe = ({ escuelas }: ServidorLocal, id: number) =>
  [1, 2].map((numero) => escuelas.tienda('orvic318')?.huellas.get(`${id} ${numero}`));

async function elegir(page: Page, mano: string, dedo: string) {
  await page.getByRole('group', { name: mano }).getByRole('button', { name: dedo }).click();
  await page.getByRole('button', { name: 'Iniciar captura' }).click();
}

test('school control registers two fingers of a student, though the reader is unplugged in between', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('control');
  const lector = await ponerLector(page);
  const { id, direccion } = direccionDe(escuela, 'alumno');
  await page.goto(direccion);
  await expect(page.getByText('Lector conectado U.are.U 4500')).toBeVisible();

  await elegir(page, 'Mano Derecha', 'Índice');
  // Two of four samples are taken before the reader is unplugged. After the restart four new ones
  // are read, so the finger is completed without relying on the earlier two.
  lector.leer(2);
  await expect(page.getByText('2 / 4')).toBeVisible();
  await comprobarAccesibilidad(page);
  lector.desenchufar();
  await expect(page.getByText('Verifique la conexión USB')).toBeVisible();
  await page.getByRole('button', { name: 'Conectar lector' }).click();
  await page.getByRole('button', { name: 'Reiniciar' }).click();
  await page.getByRole('button', { name: 'Iniciar captura' }).click();
  lector.leer(4);
  await expect(page.getByText('Ahora seleccione un dedo diferente para la Huella 2.')).toBeVisible();
  // The finger just registered is locked, so that the second print cannot come from the same one.
  await expect(
    page.getByRole('group', { name: 'Mano Derecha' }).getByRole('button', { name: 'Índice' }),
  ).toBeDisabled();

  await elegir(page, 'Mano Izquierda', 'Pulgar');
  // One reading more than needed: the stored print must still be sample 4, and the fifth must not
  // disturb the finished registration.
  lector.leer(5);
  await expect(page.getByRole('heading', { name: '¡Registro Completo!' })).toBeVisible();
  expect(huellasDe(escuela, id)).toEqual([btoa('muestra 4'), btoa('muestra 4')]);
  // After a reload the finished state has to come from the server. Even with a reader connected,
  // no new capture is offered.
  await page.reload();
  await expect(page.getByRole('heading', { name: '¡Registro Completo!' })).toBeVisible();
  await expect(page.getByText('Lector conectado U.are.U 4500')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Iniciar captura' })).toBeHidden();
});

test('in the Windows app the school gets what the machine made of all samples', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('control');
  const { llamadas } = await ponerEnEscritorio(page);
  const { id, direccion } = direccionDe(escuela, 'alumno');
  await page.goto(direccion);
  await elegir(page, 'Mano Izquierda', 'Medio');
  await expect(page.getByText('Ahora seleccione un dedo diferente para la Huella 2.')).toBeVisible();
  // Here the machine's finished template is stored, not a single sample. Only the first place is
  // filled, as one finger was captured.
  expect(huellasDe(escuela, id)).toEqual([btoa('plantilla'), undefined]);
  expect(llamadas).toContainEqual({ operacion: 'BIO_START_CAPTURE', datos: { alumnoId: String(id), numeroHuella: 1 } });
});

test('whoever is no longer signed in learns it and gets to the desktop sign-in', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('control');
  await ponerLector(page);
  // The session ends at the server before the page is opened, while the browser still looks signed
  // in. The page therefore learns of it only from an answer.
  await terminarEnServidor(page, escuela);
  await page.goto(direccionDe(escuela, 'alumno').direccion);
  await expect(page.getByText('Lector conectado U.are.U 4500')).toBeVisible();
  await expect(page.getByText('Su sesión ha expirado o no tiene permisos.')).toBeVisible();
  // The message stays for a moment before the page moves on, so the clock is advanced to bring the
  // redirect about.
  await page.clock.fastForward(2500);
  await page.waitForURL('**/login-desktop.html');
});

test('whoever comes back from a student far down a long list stands there again', async ({ entrarComo }) => {
  const page = await entrarComo('control');
  await page.goto('/admin/alumnos.html');
  await page.getByRole('button', { name: 'Ver registros generales' }).click();
  const huellas = page.getByRole('button', { name: /^Registrar huella de/ });
  // Counting starts at 0, so this is the thirtieth student, far enough down that a list starting
  // at the top would fail the check for the viewport.
  await huellas.nth(29).click();
  await page.getByRole('link', { name: 'Volver a alumnos' }).first().click();
  await expect(huellas.nth(29)).toBeInViewport();
});
