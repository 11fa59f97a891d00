/*
 * Takes the school office through the register of guardians and, in a second portal, lets the
 * guardians sign in with what the office wrote down. Forms are filled in the page, while the store
 * supplies pupils and existing guardians and is read again to see what was saved. The tests follow
 * the telephone above all, since it is at once contact, search term and user name. Some change the
 * store beforehand to get a state they need, such as a guardian without pupils.
 */
import { readFile } from 'node:fs/promises';
import { read, utils } from '@e965/xlsx';
import { teclear } from './comun/teclas';
import { expect, test } from './journey';
import { entrar } from './persona';

test('a guardian gets an account with two children, and signs in with his telephone', async ({
  entrarComo,
  abrirPortal,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('control');
  // Two different pupils are needed, as the list must later offer 'Ver 2 alumnos'.
  const [uno, otro] = tienda.alumnosDe({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' });
  if (!uno || !otro) throw new Error('the class is empty');
  const page = await entrarComo('control');
  await page.goto('/admin/tutores.html');
  await page.getByRole('button', { name: 'Nuevo tutor' }).click();
  const ficha = page.getByRole('dialog', { name: 'Nuevo tutor' });
  await ficha.getByLabel('Nombre *').fill('Rosa');
  await ficha.getByLabel('Apellido paterno *').fill('Ávila');
  await ficha.getByLabel('Correo electrónico').fill('rosa@orvic318.test');
  await ficha.getByLabel('Contraseña').fill('Familia1');
  for (const { Nro_de_Control } of [uno, otro]) {
    await ficha.getByRole('button', { name: 'Vincular alumno' }).click();
    await ficha.getByLabel('Buscar alumno *').fill(Nro_de_Control);
    await ficha.locator('#nuevo-hijo-hallados').getByRole('button').click();
    await ficha.getByRole('button', { name: 'Agregar' }).click();
  }
  // Each has nine digits of its own. With the country code the second comes to eleven and the
  // third to ten, so a plain count of digits would let both through.
  for (const corto of ['55 1234 567', '+52 55 1234 567', '+1 602 555 012']) {
    await ficha.getByLabel('Teléfono *').fill(corto);
    await ficha.getByRole('button', { name: 'Guardar' }).click();
    await expect(ficha).toContainText('El telefono debe tener al menos 10 digitos');
  }
  // Typed without a click: after the refusal the focus must be in the telephone field, and the new
  // number has to take the place of the old one.
  await page.keyboard.type('+52 55 1234 5678');
  await ficha.getByRole('button', { name: 'Guardar' }).click();
  await expect(page.locator('.tesmor-toast')).toContainText('Tutor creado');

  await page.getByPlaceholder('Teléfono tutor...').fill('+52 55 1234 5678');
  const fila = page.locator('#tutores tbody tr').filter({ hasText: 'ROSA ÁVILA' });
  await fila.getByRole('button', { name: /^Ver 2 alumnos/ }).click();
  await expect(page.getByRole('dialog', { name: 'Alumnos vinculados' })).toContainText(otro.Nombre_Completo);

  const familia = await abrirPortal('tutor');
  await familia.goto('/index.html?mode=tutor');
  // Entered with +52 and spaces, the number must be known here by its ten digits alone.
  await entrar(familia, '5512345678', 'Familia1');
  await familia.waitForURL(/\/tutor\//);
});

test('a telephone that is typed over another takes its place, and an old one that is none holds up no surname', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('control');
  // Looked up afresh at each call and without regard to case, because she doesn't exist until the
  // form is saved.
  const rosalia = () => [...tienda.tutores.values()].find(({ Nombre }) => /rosalía/i.test(Nombre));
  const guardado = () => rosalia()?.Telefono;
  const page = await entrarComo('control');
  await page.goto('/admin/tutores.html');
  await page.getByRole('button', { name: 'Nuevo tutor' }).click();
  const telefono = page.getByLabel('Teléfono *');
  await teclear(page.getByLabel('Nombre *'), 'Rosalía');
  // A number that is too short, sent while the surname is missing too. The form must stay open, so
  // that both can be completed below.
  await teclear(telefono, '+34 612');
  await page.keyboard.press('Enter');
  await teclear(page.getByLabel('Apellido paterno *'), 'Ávila');
  await teclear(telefono, '5553813712');
  await page.keyboard.press('Enter');
  await expect.poll(guardado).toBe('5553813712');
  await page.getByPlaceholder('Nombre tutor...').fill('Rosalía');
  const editar = page.getByRole('button', { name: /^Editar datos de Rosalía/i });
  await editar.click();
  // The +55 is no country code to be cut off here: with the eight digits after it, it makes up the
  // ten of 5599887766.
  await teclear(telefono, '+55 9988 7766');
  await page.keyboard.press('Enter');
  await expect.poll(guardado).toBe('5599887766');
  await expect(telefono).toBeHidden();

  // Puts an old entry of zeros straight into the store. Changing the surname must not fail on it,
  // and the save leaves the telephone empty.
  Object.assign(rosalia() ?? {}, { Telefono: '0000000000' });
  await editar.click();
  await page.getByLabel('Apellido paterno *').fill('Ibarra');
  await page.keyboard.press('Enter');
  await expect.poll(rosalia).toMatchObject({ ApPaterno: 'Ibarra', Telefono: '' });
});

test('the other parent, registered without an e-mail or a password, gets in as the office reads it', async ({
  entrarComo,
  abrirPortal,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('control');
  const [hijo] = tienda.alumnosDe({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' });
  if (!hijo) throw new Error('the class is empty');
  const page = await entrarComo('control');
  await page.goto('/admin/tutores.html');
  await page.getByRole('button', { name: 'Nuevo tutor' }).click();
  const ficha = page.getByRole('dialog', { name: 'Nuevo tutor' });
  await ficha.getByLabel('Nombre *').fill('Pedro');
  await ficha.getByLabel('Apellido paterno *').fill('Soto');
  await ficha.getByLabel('Teléfono *').fill('5533334444');
  await ficha.getByRole('button', { name: 'Vincular alumno' }).click();
  await ficha.getByLabel('Buscar alumno *').fill(hijo.Nro_de_Control);
  await ficha.locator('#nuevo-hijo-hallados').getByRole('button').click();
  await ficha.getByRole('button', { name: 'Agregar' }).click();
  await ficha.getByRole('button', { name: 'Guardar' }).click();
  const aviso = page.locator('.tesmor-toast');
  // Neither password nor e-mail was typed, so this notice is where the office reads what to tell
  // the father.
  await expect(aviso).toContainText('con la CURP de su hijo/a como contraseña');
  await page.getByRole('button', { name: 'Nuevo tutor' }).click(); // the notice leaves its fields free
  // The right edge of the notice, x + width. It is polled because the notice may still be moving,
  // and must end left of where the dialog begins.
  const borde = async () => (await aviso.boundingBox().then((caja) => caja && caja.x + caja.width)) ?? 0;
  await expect.poll(borde).toBeLessThan((await ficha.boundingBox())?.x ?? 0);

  const familia = await abrirPortal('tutor');
  await familia.goto('/index.html?mode=tutor');
  // The CURP is typed in small letters and has to be accepted as the password all the same.
  await entrar(familia, '5533334444', hijo.CURP.toLowerCase());
  await familia.waitForURL(/\/tutor\//);
});

test('a link stays although the form is left, and the roster holds what the list shows', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('control');
  const [tutor, solo] = tienda.tutores.values();
  const [nuevo] = tienda.alumnosDe({ Id_Grado: '5', Id_Grupo: 'B', Id_Turno: 'MAT' });
  if (!tutor || !solo || !nuevo) throw new Error('nobody there');
  // Takes all pupils from the second guardian, so that the filter for guardians without pupils has
  // someone to find.
  const suyos = tienda.vinculos.filter(({ Id_Tutor }) => Id_Tutor !== solo.Id);
  // Empties and refills the same array, so that whoever holds a reference to it sees the change
  // too.
  tienda.vinculos.splice(0, tienda.vinculos.length, ...suyos);
  const page = await entrarComo('control');
  await page.goto('/admin/tutores.html');
  await page.getByPlaceholder('Teléfono tutor...').fill(tutor.Telefono);
  await page
    .getByRole('button', { name: `Editar datos de ${tutor.Nombre} ${tutor.ApPaterno} ${tutor.ApMaterno}` })
    .click();
  const ficha = page.getByRole('dialog', { name: 'Editar tutor' });
  await ficha.getByRole('button', { name: 'Vincular alumno' }).click();
  await ficha.getByLabel('Buscar alumno *').fill(nuevo.Nro_de_Control);
  await ficha.locator('#nuevo-hijo-hallados').getByRole('button').click();
  await ficha.getByRole('button', { name: 'Agregar' }).click();
  await expect(ficha.locator('#lista-alumnos-form-tutor')).toContainText(nuevo.Nombre_Completo);
  // Guardar is never pressed: the link was already stored by Agregar, and leaving the form must
  // not undo it.
  await ficha.getByRole('button', { name: 'Cancelar' }).last().click();
  expect(tienda.hijosDe(tutor.Id)).toContain(nuevo);

  // The telephone typed above would otherwise still narrow the list and hide the guardian without
  // pupils.
  await page.getByRole('button', { name: 'Limpiar', exact: true }).click();
  await page.getByText('Sin alumnos vinculados', { exact: true }).click();
  await expect(page.locator('#tutores')).toContainText('de 1 tutores');
  // The wait has to begin before the click, or the download could start unobserved.
  const bajada = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Exportar Excel' }).click();
  // The download is text and not a binary workbook, hence utf8 and the type 'string'.
  const { Sheets } = read(await readFile(await (await bajada).path(), 'utf8'), { type: 'string' });
  const hoja = Sheets['Padrón de tutores'];
  const filas = hoja ? utils.sheet_to_json<unknown[]>(hoja, { header: 1 }) : [];
  // With header 1 the rows come as plain arrays. The first four are skipped; of the rest, column 1
  // is the full name and column 5 is 0 for a guardian without pupils. One row must remain, as in
  // the filtered list.
  expect(filas.slice(4).map((fila) => [fila[1], fila[5]])).toEqual([
    [`${solo.Nombre} ${solo.ApPaterno} ${solo.ApMaterno}`, 0],
  ]);
});

test('a mother with a new telephone reads where the messages go, and the office writes it down', async ({
  entrarComo,
  abrirPortal,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('control');
  // An account that has not been activated has the pupil's CURP as its user name, which leads to
  // the pupil and from there to the mother.
  const curp = tienda.cuentas.find(({ portal, activada }) => portal === 'tutor' && !activada)?.usuario ?? '';
  const hijo = [...tienda.alumnos.values()].find(({ CURP }) => CURP === curp);
  const [madre] = tienda.tutoresDe(hijo?.Id_Alumnado ?? 0);
  if (!hijo || !madre) throw new Error('everybody has an account');
  const anterior = madre.Telefono;
  // Ends in the same two digits as the old number: if that ends in 12, the new one is 5512345612.
  // The ending alone cannot tell them apart, so the page has to compare whole numbers.
  const nuevo = `55123456${anterior.slice(-2)}`;
  const familia = await abrirPortal('tutor', { viewport: { width: 360, height: 740 } });
  await familia.goto(`/tutor/registro.html?curp=${curp}&auto=1`);
  await familia.getByLabel('Número de celular').fill(nuevo);
  await familia.keyboard.press('Enter');
  await expect(familia.getByRole('dialog', { name: '¡Cuenta activada con éxito!' })).toContainText(
    `termina en ${anterior.slice(-2)}. Ahí llegan los avisos por WhatsApp.`,
  );

  const page = await entrarComo('control');
  await page.goto('/admin/tutores.html');
  // The office still holds the old number, so the search must also find her by the one she signs
  // in with.
  await page.getByPlaceholder('Teléfono tutor...').fill(nuevo);
  await expect(page.locator('#tutores')).toContainText(`Entra con ${nuevo}`);
  const editar = page.getByRole('button', { name: `Editar datos de ${madre.Nombre} ${madre.ApPaterno}` });
  await editar.click();
  const ficha = page.getByRole('dialog', { name: 'Editar tutor' });
  await expect(ficha).toContainText(`Abrió su cuenta con ${nuevo}. Si es su número nuevo, escríbelo aquí.`);
  await ficha.getByRole('button', { name: `Quitar a ${hijo.Nombre_Completo}` }).click();
  // Removing the link would not be enough to shut her out, and the question has to say so before
  // it is confirmed.
  await expect(page.getByRole('dialog', { name: 'Desvincular alumno?' })).toContainText(
    `¿Ya no debe ver a ${hijo.Nombre_Completo}? Con la CURP aún podría`,
  );
  // Two dialogs are open and both can be cancelled; the last button belongs to the question on
  // top. The link stays.
  await page.getByRole('button', { name: 'Cancelar' }).last().click();
  await ficha.getByLabel('Teléfono *').fill(nuevo);
  await ficha.getByRole('button', { name: 'Guardar' }).click();
  await expect(page.locator('.tesmor-toast')).toContainText('Tutor actualizado');
  // The object taken from the store at the start is itself updated, so it needs no second look-up.
  expect(madre.Telefono).toBe(nuevo);

  await editar.click(); // one digit was wrong
  await ficha.getByLabel('Teléfono *').click();
  // After a click into the field, Backspace must take away one digit and not the whole number,
  // otherwise a small correction would mean typing it all again.
  await page.keyboard.press('Backspace');
  await expect(ficha.getByLabel('Teléfono *')).toHaveValue(nuevo.slice(0, -1));
  await ficha.getByRole('button', { name: 'Cancelar' }).click();

  // Goes no further than the question, which must warn that her account would be lost with the
  // entry.
  await page.getByRole('button', { name: `Eliminar a ${madre.Nombre} ${madre.ApPaterno}` }).click();
  await expect(page.getByRole('dialog', { name: 'Eliminar tutor?' })).toContainText('tendrás que crearle otra cuenta');
});
