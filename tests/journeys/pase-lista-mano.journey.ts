/*
 * Checks that marking by hand stays predictable while rows move and other pupils check in at the
 * same time. aulaDe links the rows on the page with the pupils in the local school's store, so a
 * test can let someone check in behind the page's back and read the absences from the store rather
 * than from the screen. The pointer tests press fixed points of the window, as a hand would,
 * instead of letting the runner follow a button. Where the timing of moving rows matters, the
 * page's clock is stopped and run on by hand.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { marcaDe } from '../../local-server/tienda/asistencia/asistencia';
import { registrarEnClase } from '../../local-server/tienda/asistencia/registros';
import { ponerEnTelefono } from './comun/apps';
import { alumnoEnClase } from './comun/aula';
import { soloEnChromium } from './comun/firefox';
import { abrirClase, activar, fila, TELEFONO } from './comun/pase-lista';
import { pararReloj } from './comun/reloj';
import { leerConUsb } from './comun/teclas';
import { expect, test } from './journey';

/**
 * List numbers in rising order. The absences are compared with this list as a sequence, so the
 * order counts.
 */
const FALTAN = [8, 9, 12, 14, 17];
/** Who checks in between presses. They have come through the gate, else the radar marks nobody. */
const LLEGAN_MIENTRAS = [20, 23, 27];

/**
 * Reads the rows once, so it has to be called after the class is open. Later moves of the rows do
 * not matter, because pupils are kept under their list number and not their position.
 */
const aulaDe = async (page: Page, escuela: ServidorLocal) => {
  const { tienda, leccion } = alumnoEnClase(escuela);
  const grupo = tienda.alumnosEnClase(leccion, escuela.reloj.hoy());
  const numeros = await page
    .locator('.alumno-row')
    .evaluateAll((filas) =>
      filas.map((una) => [una.getAttribute('data-id'), Number(una.querySelector('.key')?.textContent)] as const),
    );
  // The attribute on the row is text, hence the String around the store's id. A row with no match
  // gives undefined, which the functions below pass over.
  const alumnos = new Map(numeros.map(([id, numero]) => [numero, grupo.find((uno) => String(uno.Id_Alumnado) === id)]));
  return {
    numeros: [...alumnos.keys()],
    controlDe: (numero: number) => alumnos.get(numero)?.Nro_de_Control,
    /** Has a student read the class's code. */
    entra(numero: number) {
      // This writes to the store only. The page's counters follow when it next hears from the
      // server, so a test must wait for them.
      const alumno = alumnos.get(numero);
      if (alumno) registrarEnClase(tienda, alumno, leccion, escuela.reloj.ahora());
    },
    /** Gives who is absent, as the school has it. */
    ausentes: () =>
      [...alumnos]
        .filter(([, uno]) => uno && marcaDe(tienda, leccion, escuela.reloj.hoy(), uno)?.Estado_Asistencia === 'AUSENTE')
        .map(([numero]) => numero),
  };
};

/** Gives the list number of who stands without a mark at this height of the screen, where a press would reach him. */
const quienEspera = (page: Page, altura: number) =>
  page.evaluate((y) => {
    // The first button gives the column for all rows, and 9 pixels further right lies inside it.
    // The height comes from the caller.
    const marcas = document.querySelector('.btn-ausente')?.getBoundingClientRect();
    // elementFromPoint returns whatever is on top at that point, so a button covered by something
    // else does not count.
    const boton = document.elementFromPoint((marcas?.x ?? 0) + 9, y)?.closest('.btn-ausente');
    // Gives 0 when there is no such button or its row already has a mark. Callers poll until the
    // number is above 0.
    return Number(boton?.closest('.sin-marcar')?.querySelector('.key')?.textContent ?? 0);
  }, altura);

for (const [mano, pantalla, letra] of [
  ['a thumb on a phone with large text', TELEFONO, '150%'],
  ['a mouse on a laptop', { viewport: { width: 1366, height: 700 } }, '100%'],
] as const)
  test(`${mano} stays in its place and meets all who are missing, while others check in by code, radar and USB reader`, async ({
    entrarComo,
    escuela,
  }) => {
    const page = await entrarComo('docente', pantalla);
    // Compares the object itself, so the table above must hold TELEFONO and not a copy of it.
    const telefono = pantalla === TELEFONO ? await ponerEnTelefono(page) : undefined;
    // Has to be registered before the class is opened, since it only affects documents loaded from
    // then on.
    await page.addInitScript((tamano) => {
      addEventListener('DOMContentLoaded', () => document.documentElement.style.setProperty('font-size', tamano));
    }, letra);
    await abrirClase(page);
    await activar(page);
    const aula = await aulaDe(page, escuela);
    await fila(page, 13).evaluate((una) => una.scrollIntoView({ block: 'center' }));
    // All check in except the five absentees and the three who come later, so 8 remain without a
    // mark.
    for (const numero of aula.numeros) if (![...FALTAN, ...LLEGAN_MIENTRAS].includes(numero)) aula.entra(numero);
    if (telefono) await page.clock.fastForward(60_000); // the app asks each minute
    await expect(page.locator('#stat-sin-marcar')).toHaveText('8');

    const primero = page.locator('.alumno-row.sin-marcar .btn-ausente');
    const cajas = await primero.evaluateAll((botones) =>
      botones.map((boton) => {
        const { x, y, width, height } = boton.getBoundingClientRect();
        const [medioX, medioY] = [x + width / 2, y + height / 2];
        // A button is taken as visible only if it is hit both near its top edge and at its centre.
        // One half hidden under something at the top is left out.
        const seVe = [y + 2, medioY].every((altura) => boton.contains(document.elementFromPoint(medioX, altura)));
        return { x: medioX, y: medioY, seVe };
      }),
    );
    // With nobody in view the point 0, 0 makes the next check fail under its own message.
    const lugar = cajas.find(({ seVe }) => seVe) ?? { x: 0, y: 0 };
    expect(lugar.y, 'somebody without a mark is in view').toBeGreaterThan(0);
    const porLlegar = [...LLEGAN_MIENTRAS];
    // There is no step in the loop head: a round counts only when an absentee has been pressed,
    // and the set ignores the same number twice.
    for (const marcados = new Set<number>(); marcados.size < FALTAN.length; ) {
      await expect.poll(() => quienEspera(page, lugar.y)).toBeGreaterThan(0);
      const numero = await quienEspera(page, lugar.y);
      // If the pupil under the hand is one of the late arrivals, he checks in now, before a press
      // could mark him absent. Otherwise the last on the list does: with 8 under the hand that is
      // 27, then 23, then 20, and after that nobody.
      const llega = porLlegar.includes(numero) ? numero : porLlegar.at(-1);
      if (llega) {
        porLlegar.splice(porLlegar.indexOf(llega), 1);
        if (telefono) await telefono.oirBaliza({ name: `TQ_${aula.controlDe(llega)}`, rssi: -50 });
        else await leerConUsb(page, aula.controlDe(llega) ?? '');
        await expect(fila(page, llega)).toHaveClass(/ marcado/);
      }
      // He has just been marked by checking in, so "Falta" is not pressed on him. The press goes
      // 80 pixels to the left and the round is not counted.
      if (llega === numero) {
        await page.mouse.click(lugar.x - 80, lugar.y);
        continue;
      }
      // The same point each time; a locator would look for the button and scroll to it, and so
      // hide a row that failed to move under the hand.
      await page.mouse.click(lugar.x, lugar.y);
      marcados.add(numero);
    }
    // The 8 open rows are now 5 absences and 3 arrivals, which leaves none without a mark.
    await expect.poll(aula.ausentes).toEqual(FALTAN);
    await expect(page.locator('#stat-sin-marcar')).toHaveText('0');
  });

test('by keyboard, and after a search, each press meets the next one without a mark', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente');
  await abrirClase(page);
  await activar(page);
  const aula = await aulaDe(page, escuela);
  for (const numero of aula.numeros) if (!FALTAN.includes(numero)) aula.entra(numero);
  await expect(page.locator('#stat-sin-marcar')).toHaveText('5');
  const falta = page.locator('.sin-marcar .btn-ausente');
  await falta.first().focus();
  // Only the first button is focused by the test. Each Enter must move the focus to the next open
  // row, so three presses mark 8, 9 and 12.
  for (const quedan of [4, 3, 2]) {
    await expect(page.locator('.sin-marcar .btn-ausente:focus')).toBeVisible();
    await page.keyboard.press('Enter');
    await expect(page.locator('#stat-sin-marcar')).toHaveText(String(quedan));
  }
  const buscador = page.getByRole('searchbox', { name: 'Buscar alumno' });
  // Marks 17 out of turn, which leaves 14 as the only open row.
  await buscador.fill('#17');
  await fila(page, 17).getByRole('button', { name: 'Falta' }).click();
  await buscador.fill('');
  // Without first(), this click fails unless exactly one button matches, so it also proves that a
  // single pupil was left.
  await falta.click();
  await expect.poll(aula.ausentes).toEqual(FALTAN);
});

test('who marks with the mouse and reads on with the keys marks nobody by that; Tab goes on from there', async ({
  entrarComo,
}) => {
  const page = await entrarComo('docente', { viewport: { width: 1366, height: 650 } });
  await abrirClase(page);
  await activar(page);
  await fila(page, 1).getByRole('button', { name: 'Falta' }).click();
  await expect(fila(page, 2).getByRole('button', { name: 'Falta' })).toBeInViewport();
  // Pupil 1's row has left the top once marked, and pupil 2 leads the list.
  await expect(page.locator('.alumno-row').first().locator('.key')).toHaveText('2');
  // Started before the key is pressed and awaited after it, so the end of the scroll cannot be
  // missed. A scroll that ends at the top is ignored.
  const leidaUnaPagina = page.evaluate(
    () => new Promise<void>((parar) => addEventListener('scrollend', () => scrollY > 0 && parar())),
  );
  await page.keyboard.press('Space');
  await leidaUnaPagina;
  // 27 is the one mark made by mouse and no more: the space bar scrolled and pressed no button.
  await expect(page.locator('#stat-sin-marcar')).toHaveText('27');
  await page.keyboard.press('Tab');
  await expect(fila(page, 2).locator(':focus')).toBeInViewport();

  soloEnChromium(); // in Firefox the runner's keys go past an open list to the page
  const menu = fila(page, 2).getByRole('combobox');
  await menu.focus();
  // The first arrow opens the list and must not mark. The second moves to a choice, and Enter puts
  // it, which takes the count from 27 to 26.
  await page.keyboard.press('ArrowDown');
  await expect(page.locator('#stat-sin-marcar')).toHaveText('27');
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(page.locator('#stat-sin-marcar')).toHaveText('26');
  await expect(fila(page, 3).locator(':focus')).toBeInViewport();
});

test('who lets a student out and in with the mouse, and reads on with the space bar, changes nothing by that', async ({
  entrarComo,
}) => {
  const page = await entrarComo('docente', { viewport: { width: 1366, height: 650 } });
  await abrirClase(page);
  await activar(page);
  await page.getByRole('button', { name: 'Todos presentes' }).click(); // from now on rows stay where they are
  const salida = fila(page, 1).getByRole('button', { name: 'Salida temporal al baño' });
  const motivo = page.getByRole('button', { name: 'Sanitario' });
  await salida.click();
  await expect(motivo).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(motivo).toBeHidden();
  // If the focus went back to this button, the next press of the space bar would open the reasons
  // again.
  await expect(salida).not.toBeFocused();
  await salida.click();
  await motivo.click();
  const reingreso = fila(page, 1).getByRole('button', { name: 'Marcar reingreso del aula' });
  await expect(reingreso).toBeVisible();
  // The button to come back in has taken the place of the one just used. Were it focused, the
  // space bar would press it; instead the page must scroll and the pupil stay out.
  await page.keyboard.press('Space');
  await expect.poll(() => page.evaluate(() => scrollY)).toBeGreaterThan(0);
  await reingreso.click();
  await expect(salida).toBeVisible();
  await expect(salida).not.toBeFocused();
});

test('who comes late, after "Todos presentes" or beside a menu, is marked by the USB reader', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente');
  await abrirClase(page);
  await activar(page);
  const aula = await aulaDe(page, escuela);
  const llega = async (numero: number) => {
    await leerConUsb(page, aula.controlDe(numero) ?? '');
    await expect(fila(page, numero).getByRole('button', { name: 'Presente' })).toHaveAttribute('aria-pressed', 'true');
  };
  // These two are absent beforehand, and "Solo a quien no tiene marca" passes over them. The
  // reader therefore has to turn an absence into a presence.
  for (const numero of [8, 9]) await fila(page, numero).getByRole('button', { name: 'Falta' }).click();
  await page.getByRole('button', { name: 'Todos presentes' }).click();
  await page.getByRole('button', { name: 'Solo a quien no tiene marca' }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await llega(8);
  // The focus rests on pupil 10's menu while 9 is read, and the reading must still reach 9.
  await fila(page, 10).getByRole('combobox').focus();
  await llega(9);
});

test('the page stays where it is when the hand has gone on to another place', async ({ entrarComo }) => {
  const page = await entrarComo('docente');
  await abrirClase(page);
  await activar(page);
  // An instant scroll is finished when the call returns, so no movement is left to blur the
  // position read later.
  await fila(page, 8).evaluate((una) => una.scrollIntoView({ block: 'center', behavior: 'instant' }));
  const desplazada = () => page.evaluate(() => scrollY);
  await pararReloj(page);
  // Two marks, above and below row 8, fall before the stopped clock lets the rows settle. force
  // skips the runner's wait for a button to stand still.
  for (const numero of [7, 9]) await fila(page, numero).locator('.btn-presente').click({ force: true });
  const antes = await desplazada(); // in Firefox the test runner itself scrolls before it clicks
  await page.clock.runFor(1000);
  await expect(page.locator('.se-va')).toHaveCount(0);
  expect(await desplazada()).toBe(antes);
});

for (const [donde, pantalla] of [
  ['a phone', TELEFONO],
  ['a large screen', { viewport: { width: 1920, height: 1200 } }],
] as const)
  test(`on ${donde}, whoever marks faster than the rows settle marks nobody else, and reads which mark was not put`, async ({
    entrarComo,
  }) => {
    const page = await entrarComo('docente', pantalla);
    await abrirClase(page);
    await activar(page);
    await pararReloj(page);
    const aviso = page.getByRole('alert').filter({ hasText: 'Esa marca no se puso. Tócala otra vez.' });
    // Gives the centre of the button at this moment, as a pair that can be spread into a click.
    // After rows move it must be asked again.
    const lugarDe = (numero: number) =>
      fila(page, numero)
        .locator('.btn-ausente')
        .evaluate((boton) => {
          const { x, y, width, height } = boton.getBoundingClientRect();
          return [x + width / 2, y + height / 2] as const;
        });
    const ausentes = page.locator('.alumno-row:has(.btn-ausente[aria-pressed=true]) .key');

    // Picks the lowest row that ends more than 80 pixels above the bottom of the window.
    const ultimo = await page.locator('.alumno-row').evaluateAll((filas) => {
      const aLaVista = filas.filter((una) => una.getBoundingClientRect().bottom < innerHeight - 80);
      return Number(aLaVista.at(-1)?.querySelector('.key')?.textContent);
    });
    // Both points are taken before the first click, because the second is meant to be out of date
    // when it is used.
    const [lugar, suLugar] = [await lugarDe(1), await lugarDe(ultimo)];
    await page.mouse.click(...lugar);
    await page.clock.runFor(200);
    // 200 ms after the first press the same spot is pressed again. This must neither mark the next
    // pupil nor raise the notice.
    await page.mouse.click(...lugar); // the second half of a double tap
    await expect(aviso).toHaveCount(0);
    await page.clock.runFor(400);
    // At 600 ms the old place of the last row is pressed twice. Nobody is marked, one notice
    // appears rather than two, and the intended row is highlighted.
    for (const _ of [1, 2]) await page.mouse.click(...suLugar); // her eyes chose it before the rows moved
    await expect(aviso).toHaveCount(1);
    await expect(fila(page, ultimo)).toHaveClass(/scanned-highlight/);
    await expect(ausentes).toHaveText(['1']);
    await page.clock.runFor(800);
    // Now at 1400 ms and with the place measured anew, the press counts. In the page's order pupil
    // 1 comes after this one, as his row has moved down.
    await page.mouse.click(...(await lugarDe(ultimo)));
    await expect(ausentes).toHaveText([String(ultimo), '1']);
  });
