/*
 * Plays the roll with a simulated phone that hears students' devices by Bluetooth or NFC, and
 * checks the marks on the page, the saves and the movements that reach the server. Several
 * journeys begin through escuchar, which prepares the phone, activates the class and starts one
 * receiver. The page's clock moves only as far as a test needs, and a student goes missing when
 * his phone is left out of a call to oir. The later journeys deal with devices that cannot listen
 * and with what starts and stops the receivers.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { leccionDada } from '../../local-server/tienda/asistencia/asistencia';
import { cerrarClase } from '../../local-server/tienda/asistencia/clases';

import type { OpcionesTelefono } from '../../src/runtime/plataforma/simuladores/telefono';
import { ponerEnTelefono } from './comun/apps';
import { alumnoEnClase } from './comun/aula';
import {
  API,
  abrirClase,
  activar,
  cifras,
  fila,
  guardadas,
  marcar,
  receptoresAMano,
  TELEFONO,
} from './comun/pase-lista';
import { expect, test } from './journey';

const movimientos = ({ peticiones }: ServidorLocal) =>
  peticiones.filter(({ camino }) => camino === `${API}/movimiento-alumno`).map(({ cuerpo }) => cuerpo);

/**
 * Both types are derived from the helper, so they follow it when its result or its parameters
 * change.
 */
type Telefono = Awaited<ReturnType<typeof ponerEnTelefono>>;
type Baliza = Parameters<Telefono['oirBaliza']>[0];

/** Starts one of the receivers, from the panel with the tools. */
async function encender(page: Page, receptor: 'Radar BLE' | 'Receptor NFC') {
  await page.getByRole('button', { name: 'Ajustes y herramientas' }).click();
  await page.getByRole('button', { name: receptor, exact: true }).click();
  await page.keyboard.press('Escape');
}

/** Makes the Bluetooth signal of a student's phone, by the student's list number. */
async function telefono(page: Page, escuela: ServidorLocal, numero: number) {
  // The row gives the id, and the server's store gives the control number that goes into the
  // phone's name, so the list must be on the page first. The strength of -50 is what the first
  // movement reports as "Radar BLE (-50 dBm)".
  const id = Number(await fila(page, numero).getAttribute('data-id'));
  const alumno = escuela.escuelas.cuenta('docente').tienda.alumnos.get(id);
  return { name: `TQ_${alumno?.Nro_de_Control}`, rssi: -50 };
}

/** Reads the list number of a student whom the gate has not seen. */
const sinTorniquete = async (page: Page) =>
  Number(await page.locator('.alumno-row:has(.plantel-sin) .key').first().textContent());

/** Lets time pass while these phones go on sending. */
async function oir(page: Page, phone: Telefono, segundos: number, ...balizas: Baliza[]) {
  // Each round lets every given phone send once and then moves the page's clock by ten seconds:
  // 170 makes 17 rounds, and 25 would be rounded up to 30 seconds. Without any phones the time
  // passes in silence.
  for (let pasados = 0; pasados < segundos; pasados += 10) {
    for (const baliza of balizas) await phone.oirBaliza(baliza);
    await page.clock.runFor(10_000);
  }
}

/** Begins the class and has the teacher's phone listen for its students. */
async function escuchar(page: Page, receptor: 'Radar BLE' | 'Receptor NFC', opciones?: OpcionesTelefono) {
  // The order matters. On a phone, activating a class starts the receivers by itself, as the last
  // journey shows, so they are set to manual first; the press in encender then starts just the one
  // that is wanted.
  await receptoresAMano(page);
  const phone = await ponerEnTelefono(page, opciones);
  await abrirClase(page);
  await activar(page);
  await encender(page, receptor);
  return phone;
}

test('phones that are heard mark their owners, and who leaves the room comes back to his old mark', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente', TELEFONO);
  const phone = await escuchar(page, 'Radar BLE');
  await expect(page.getByText('Radar BLE iniciado: Detectando alumnos en el aula')).toBeVisible();
  const ana = await telefono(page, escuela, 1);
  const beto = await telefono(page, escuela, 2);
  // The gate has no entry for this student, so hearing his phone raises an alert and gives him no
  // mark. He is one of the 26 without a mark in the totals below.
  const sinEntrada = await telefono(page, escuela, await sinTorniquete(page));

  await phone.oirBaliza(ana);
  await expect(page.locator('#radar-ble-counter-badge')).toHaveText('1 detectados');
  await expect(fila(page, 1).locator('.ble-detected-badge')).toBeVisible();
  // Only the save is polled for. The movements are read right after it, so they have to have
  // arrived by then.
  await expect.poll(() => guardadas(escuela)).toHaveLength(1);
  expect(guardadas(escuela)[0]?.cuerpo).toMatchObject({
    asistencias: [{ estado: 'PRESENTE', observaciones: 'Bluetooth Low Energy' }],
  });
  expect(movimientos(escuela)).toMatchObject([
    { tipo_movimiento: 'ENTRADA_INICIAL', metodo_verificacion: 'BLE_PROXIMITY', observaciones: 'Radar BLE (-50 dBm)' },
  ]);

  await phone.oirBaliza(sinEntrada);
  await expect(page.getByText(/^Alerta de seguridad: /)).toBeVisible();
  await phone.oirBaliza(beto);
  // This change by hand is the mark that must come back later: both movements below carry RETARDO
  // as the state to restore.
  await marcar(page, 2, 'Retardo');
  await oir(page, phone, 170, ana, beto, sinEntrada);
  // After 170 seconds near the phone, Beto is weak for 30 seconds and silent for 50, and those 80
  // seconds count as leaving. Ana sends all the while, because a radar that hears nobody sends
  // nobody out, which the next journey checks.
  await oir(page, phone, 30, ana, { ...beto, rssi: -95 }); // from the corridor
  await oir(page, phone, 50, ana);
  await expect(page.locator('#radar-ble-live-feed')).toContainText('Fuera (baño)');
  await expect(fila(page, 2)).toHaveClass(/en-pausa/);
  for (const baliza of [beto, beto, sinEntrada]) await phone.oirBaliza(baliza);
  await expect(page.getByText('Reingreso al aula confirmado por radar')).toBeVisible();
  await expect(fila(page, 2).getByRole('button', { name: 'Retardo' })).toHaveAttribute('aria-pressed', 'true');
  // One present, none absent, one late and 26 unmarked make the class of 28.
  expect(await cifras(page)).toEqual(['1', '0', '1', '26']);
  // Skips the first two movements. The array must match in length too, so exactly one exit and one
  // return follow, and the student without a gate entry adds nothing after them.
  expect(movimientos(escuela).slice(2)).toMatchObject([
    { tipo_movimiento: 'SALIDA_TEMPORAL', motivo: 'Sanitario', tiempo_tolerado: 8, estado_restaurar: 'RETARDO' },
    { tipo_movimiento: 'REINGRESO', estado_restaurar: 'RETARDO' },
  ]);
});

test("nobody is sent out when the teacher's phone goes deaf, nor when the class is over", async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const page = await entrarComo('docente', TELEFONO);
  const phone = await escuchar(page, 'Radar BLE');
  const todos = await Promise.all([1, 2, 3].map((numero) => telefono(page, escuela, numero)));
  await oir(page, phone, 170, ...todos);
  // Nothing at all is heard for a minute. That has to be taken for a deaf phone and not for three
  // students leaving, so all three stay present.
  await oir(page, phone, 60);
  expect(await cifras(page)).toEqual(['3', '0', '0', '25']);

  await pasarMinutos(50);
  await page.getByRole('button', { name: 'Recargar' }).click();
  await encender(page, 'Radar BLE');
  await oir(page, phone, 170, ...todos);
  // This time the first phone goes on sending, so the radar is not deaf. The other two fall
  // silent, and they keep their marks because the class is over.
  await oir(page, phone, 60, ...todos.slice(0, 1));
  expect(await cifras(page)).toEqual(['3', '0', '0', '25']);
  // Searching the whole body as text finds any kind of exit, SALIDA_TEMPORAL included, in
  // whichever field it stands.
  expect(movimientos(escuela).some((cuerpo) => JSON.stringify(cuerpo).includes('SALIDA'))).toBe(false);
});

test("students touch the teacher's phone with theirs", async ({ entrarComo, escuela }) => {
  const page = await entrarComo('docente', TELEFONO);
  const phone = await escuchar(page, 'Receptor NFC');
  await expect(page.getByText('Receptor NFC activo: Acerca los teléfonos al reverso')).toBeVisible();
  const { name } = await telefono(page, escuela, 1);
  // The tags in the name must appear as plain letters: getByText compares rendered text, so the
  // notice is found only if they were not turned into markup. The notice uses the first word of
  // the name alone.
  const contacto = { alumnoId: name, nombre: '<b>Ana</b> Ruiz' };

  // An explicit false is refused, and the same contact with true is registered. The third touch,
  // which has no such field, meets the notice for a repeat.
  await phone.acercarTarjeta({ ...contacto, bio: false });
  await expect(page.getByText('Llave biométrica requerida: <b>Ana</b> debe validar')).toBeVisible();
  await phone.acercarTarjeta({ ...contacto, bio: true });
  await expect(page.getByText(/^¡Asistencia NFC! /)).toBeVisible();
  await expect(page.locator('#nfc-counter-badge')).toHaveText('1 registrados');
  await phone.acercarTarjeta(contacto);
  await expect(page.getByText('ya registrado previamente')).toBeVisible();
  await phone.acercarTarjeta({ uid: '04:a2:19' });
  await expect(page.getByText('Dispositivo no registrado en esta clase')).toBeVisible();
  // Of the four touches so far only one leads to a save.
  await expect.poll(() => guardadas(escuela)).toHaveLength(1);
  expect(guardadas(escuela)[0]?.cuerpo).toMatchObject({ asistencias: [{ observaciones: 'Contacto NFC' }] });

  // Once the teacher has changed the mark, a touch is no longer a repeat and marks the student
  // present again. The receiver still counts him once, as its closing notice shows.
  await marcar(page, 1, 'Falta'); // he left again
  await phone.acercarTarjeta(contacto);
  await expect(fila(page, 1).getByRole('button', { name: 'Presente' })).toHaveAttribute('aria-pressed', 'true');
  await page.getByRole('button', { name: 'Detener' }).click();
  await expect(page.getByText('Receptor NFC detenido (1 alumno registrado)')).toBeVisible();
});

test('a class that has closed by itself takes nobody by touch', async ({ entrarComo, escuela, pasarMinutos }) => {
  const page = await entrarComo('docente', TELEFONO);
  const phone = await escuchar(page, 'Receptor NFC');
  await expect(page.locator('#nfc-counter-badge')).toBeVisible();
  // The receiver is left running while the class ends, so the touch below does reach the page. It
  // is the class that turns it down, and the counter stays at 0.
  await pasarMinutos(56);
  await expect(page.locator('#badge-activacion-titulo')).toContainText('Clase concluida');
  const { name } = await telefono(page, escuela, 1);
  await phone.acercarTarjeta({ alumnoId: name });
  await expect(page.getByText('Debes activar la clase o ingresar a modo edición')).toBeVisible();
  await expect(page.locator('#nfc-counter-badge')).toHaveText('0 registrados');
  await expect(page.locator('.nfc-detected-badge')).toHaveCount(0);
});

test('a device that cannot listen says so', async ({ entrarComo }) => {
  const page = await entrarComo('docente', TELEFONO);
  // The phone lacks the NFC plugin altogether, while its Bluetooth scan exists but fails with this
  // text, which the page must repeat at the end of its own message.
  await escuchar(page, 'Receptor NFC', {
    sin: ['TesmorNfc'],
    fallas: { 'BluetoothLe.requestLEScan': 'Bluetooth apagado' },
  });
  await expect(page.getByText('No se pudo activar el receptor NFC: NFC no soportado en esta plataforma')).toBeVisible();
  await expect(page.locator('#panel-receptor-nfc')).toBeHidden();
  await encender(page, 'Radar BLE');
  await expect(page.getByRole('alert').last()).toContainText(
    'No se pudo activar la antena Bluetooth nativa: Bluetooth apagado',
  );
  await expect(page.locator('#panel-radar-ble')).toBeHidden(); // it is off: the next press starts it
});

test('a browser that hears no phones says so, and that the app does', async ({ entrarComo }) => {
  // No phone is put in place here, so the page runs as in a plain browser.
  const page = await entrarComo('docente', TELEFONO);
  await abrirClase(page);
  await activar(page);
  await encender(page, 'Radar BLE');
  await expect(page.getByRole('alert').last()).toContainText('Usa el radar desde la app de Tesmor en tu celular.');
  await expect(page.locator('#panel-radar-ble')).toBeHidden();
});

test('with Bluetooth and NFC off the teacher reads so when the class begins', async ({ entrarComo }) => {
  const page = await entrarComo('docente', TELEFONO);
  // Unlike a missing plugin, this one answers that NFC is supported but switched off, and gets a
  // notice of its own. Nothing sets the receivers to manual, so activating the class is what tries
  // both.
  await ponerEnTelefono(page, {
    respuestas: { 'TesmorNfc.isSupported': { supported: true, enabled: false } },
    fallas: { 'BluetoothLe.requestLEScan': 'Bluetooth apagado' },
  });
  await abrirClase(page);
  await activar(page);
  await expect(page.getByText('No se pudo activar la antena Bluetooth nativa: Bluetooth apagado')).toBeInViewport();
  await expect(page.getByText(/el NFC de este teléfono está apagado/)).toBeInViewport();
  for (const panel of ['#panel-radar-ble', '#panel-receptor-nfc']) await expect(page.locator(panel)).toBeHidden();
});

test('the phone stops listening when its teacher leaves the roll', async ({ entrarComo }) => {
  const page = await entrarComo('docente', TELEFONO);
  await ponerEnTelefono(page);
  await abrirClase(page);
  await activar(page);
  await expect(page.locator('#panel-radar-ble')).toBeVisible();
  await expect(page.locator('#panel-receptor-nfc')).toBeVisible();
  // What a page says while it is being left reaches nobody outside of the browser.
  await page.evaluate(() =>
    addEventListener('pagehide', () => {
      // Listeners on the same target run in the order in which they were added, so this one sees
      // the phone after those that the page had already set on the window.
      const siguen = ['BluetoothLe', 'TesmorNfc'].filter((uno) => window.telefonoSimulado?.recibe(uno));
      // The tab's sessionStorage outlives the move to the next page of the same origin. The key is
      // written even when no receiver is left, so a handler that never ran cannot pass for a phone
      // that has stopped.
      sessionStorage.setItem('siguen', siguen.join());
    }),
  );
  await page.getByRole('link', { name: 'Inicio', exact: true }).click();
  await page.waitForURL('**/profesor/dashboard.html');
  expect(await page.evaluate(() => sessionStorage.siguen)).toBe('');
});

test('the phone stops listening when its teacher closes the class on another device', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente', TELEFONO);
  await ponerEnTelefono(page);
  await abrirClase(page);
  await activar(page);
  const receptores = page.locator('#panel-radar-ble, #panel-receptor-nfc');
  await expect(receptores.filter({ visible: true })).toHaveCount(2);
  const { tienda, leccion } = alumnoEnClase(escuela);
  // Closes the class in the store, as another device would. The page is told nothing and has to
  // find out by itself within the minute that the clock then skips.
  const dada = leccionDada(tienda, leccion, escuela.reloj.hoy());
  if (dada) cerrarClase(tienda, leccion, dada);
  await page.clock.fastForward(60_000);
  await expect(receptores.filter({ visible: true })).toHaveCount(0);
});

test('the receivers start with the class, as the teacher has set them on this device', async ({ entrarComo }) => {
  const page = await entrarComo('docente', TELEFONO);
  await ponerEnTelefono(page);
  const [radar, nfc] = [page.locator('#panel-radar-ble'), page.locator('#panel-receptor-nfc')];
  await abrirClase(page);
  await activar(page);
  await expect(page.getByText('Modalidad dual activa: Bluetooth (Radar BLE) y NFC')).toBeVisible();
  await expect(radar).toBeVisible();
  await expect(nfc).toBeVisible();
  // The panels of both receivers must leave the first student's buttons on the screen.
  await expect(fila(page, 1).getByRole('button', { name: 'Presente' })).toBeInViewport();

  await page.locator('#btn-detener-receptor-nfc').click();
  await expect(nfc).toBeHidden();
  // The wait is set up before the clock moves, or the answer could arrive unnoticed. Once its body
  // is complete, one more second lets the page work it in; a fresh list must not restart a
  // receiver that the teacher has stopped.
  const otraLista = page.waitForResponse(`**${API}/smart-delta/*`);
  await page.clock.fastForward(60_000);
  await (await otraLista).finished();
  await page.clock.runFor(1000);
  await expect(nfc).toBeHidden();

  await page.getByRole('button', { name: 'Ajustes y herramientas' }).click();
  await page.getByRole('button', { name: /^Radar BLE automático.*Activo$/ }).click();
  await expect(page.getByText('Radar BLE de aula desactivado')).toBeVisible();
  await expect(radar).toBeHidden();

  // Opening the class again tells the two ways of stopping apart: NFC was only stopped for the
  // moment and starts again, while the radar was switched off in the settings and stays off.
  await abrirClase(page);
  await expect(nfc).toBeVisible();
  await expect(radar).toBeHidden();
  await page.getByRole('button', { name: 'Ajustes y herramientas' }).click();
  await expect(page.getByRole('button', { name: /^Radar BLE automático/ })).toContainText('Inactivo');
  // Two presses change this setting and change it back, so one of them turns it on whatever it was
  // before. The radar, off until now, must be running afterwards.
  await page.getByRole('button', { name: /^Salidas por Bluetooth/ }).click();
  await page.getByRole('button', { name: /^Salidas por Bluetooth/ }).click();
  await expect(radar).toBeVisible();
});
