/*
 * Browser journeys through the import of students from spreadsheets and CSV files. A test builds a
 * small list in memory, hands it to the import dialog through elegir or soltarDos, corrects or
 * assigns what the page asks about, and imports. Most then compare the page's report with the
 * school's store, which they hold as live objects and in places change themselves to set the
 * scene. The recurring concerns are that no student is enrolled twice, that corrections survive
 * errors and stray keys, and that nobody changes class or comes back without a clear answer.
 */
import { readFile } from 'node:fs/promises';
import { utils, write } from '@e965/xlsx';
import type { Locator, Page } from '@playwright/test';
import { teclear } from './comun/teclas';
import { expect, test } from './journey';
import { entrar, ocultar, terminarEnServidor } from './persona';

/**
 * setInputFiles does not check that anything is visible, so the wait for the dialog comes first.
 */
async function elegir(page: Page, name: string, buffer: Buffer) {
  await expect(page.getByRole('dialog', { name: 'Importar alumnos' })).toBeVisible();
  await page.locator('#import-file-input').setInputFiles({ name, mimeType: '', buffer });
}

/** Drops two files together on whatever stands there. */
const soltarDos = (donde: Locator, name: string, buffer: Buffer) =>
  donde.evaluate(
    (lugar, { name, bytes }) => {
      // The files have to be made inside the browser, because arguments to evaluate are serialised
      // on the way. That is why the buffer travels as a plain array of numbers.
      const dataTransfer = new DataTransfer();
      dataTransfer.items.add(new File([Uint8Array.from(bytes)], name));
      dataTransfer.items.add(new File(['%PDF-1.4'], 'otra.pdf'));
      // The event must bubble: it is fired on a heading, while the handler may sit on an element
      // around it.
      lugar.dispatchEvent(new DragEvent('drop', { bubbles: true, cancelable: true, dataTransfer }));
    },
    { name, bytes: [...buffer] },
  );

/**
 * Takes sheets of rows of cells. Sheets get the library's default names in order, Sheet1, Sheet2
 * and so on, which the test with several sheets relies on. sheetStubs keeps null cells as empty
 * cells instead of dropping them.
 */
function libro(hojas: unknown[][][]): Buffer {
  const libro = utils.book_new();
  for (const filas of hojas) utils.book_append_sheet(libro, utils.aoa_to_sheet(filas, { sheetStubs: true }));
  return write(libro, { type: 'buffer' });
}

/**
 * A sheet that has 40 rows but no content. Placed before the list, it checks that the import does
 * not simply settle for the first sheet.
 */
const PORTADA = Array.from({ length: 40 }, () => [null, null]);
/**
 * Ten title rows push everything down: the two heading rows are 11 and 12, and the first student
 * stands in row 13. The row numbers in the messages below depend on this.
 */
const SOBRE_LA_LISTA = Array.from({ length: 10 }, () => ['ESCUELA SECUNDARIA ORVIC 318']);

test('an official list is corrected, and enrolled once although the connection broke', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const { tienda } = escuela.escuelas.cuenta('control');
  // Two students who are enrolled already. Their rows in the list must be recognised and left out
  // of the count of new ones.
  const inscritos = [...tienda.alumnos.values()].slice(0, 2);
  const antes = tienda.alumnos.size;
  // The headings take two rows: the plain Nombre belongs to the guardian only because PADRE O
  // TUTOR stands above it. The rows each carry a different trouble: a missing sex, a sex that
  // disagrees with the CURP, a phone that is too short, a missing control number, a CURP cut to 8
  // characters, and a teacher's name where a student would be.
  const lista = [
    ...SOBRE_LA_LISTA,
    ['ALUMNO', '', '', '', '', '', 'PADRE O TUTOR'],
    [
      'Matrícula',
      'Apellido paterno',
      'Apellido materno',
      'Nombre del alumno',
      'CURP',
      'Sexo',
      'Nombre',
      'Celular',
      'Beca',
      'Grupo',
    ],
    ['00269001', 'PEÑA', 'LUNA', 'ANA', 'PELA110514MDFXNNA1', '', 'ROSA LUNA DÍAZ', '55 8765 4321', '', 'A'],
    ['00269002', 'SOTO', 'GIL', 'LUIS', 'SOGL110630HDFTLSA7', 'Mujer', 'PEDRO SOTO', '551234', '', 'C'],
    ['', 'RÍOS', 'VEGA', 'MARTA', 'RIVM110101MDFSGRA3', 'M'],
    ['00269004', 'DÍAZ', 'PAZ', 'IVÁN', 'DIPI1101', 'H'],
    ...inscritos.map((uno) => [uno.Nro_de_Control, uno.Apellido_Paterno, '', uno.Nombre, uno.CURP, uno.Sexo]),
    ['', '', '', 'PROFRA. ANA GIL'],
  ];
  const page = await entrarComo('control');
  await page.goto('/admin/alumnos.html');
  await page.getByRole('button', { name: 'Importar Excel' }).click();
  const panel = page.getByRole('dialog', { name: 'Importar alumnos' });
  await expect(panel).toBeVisible();
  await elegir(page, 'lista.xlsx', libro([PORTADA, lista]));

  const fila = (texto: string) => panel.locator('tbody tr').filter({ hasText: texto });
  // Her sex cell is empty; the eleventh character of the CURP, M in PELA110514M, supplies it.
  await expect(fila('PEÑA LUNA ANA')).toContainText('Sexo deducido de la CURP (M)');
  await expect(fila(inscritos[0]?.Nro_de_Control ?? '')).toContainText('En BD');
  await expect(panel).toContainText('No se importa la columna Beca.');
  await expect(panel).toContainText('No se importa lo que no parece un alumno: PROFRA. ANA GIL.');
  // Row 14 is ten titles, two headings and the second student. His guardian's phone, 551234, has
  // only six digits, so the guardian is left out while the student stays.
  await expect(panel).toContainText(/1 tutor no se registra, .*: PEDRO SOTO \(fila 14\)\./);
  await comprobarAccesibilidad(page);
  await panel.getByRole('button', { name: 'Auto-reparar con IA' }).click();
  await page.getByRole('button', { name: 'Aceptar' }).click();
  // This row says Mujer while its CURP has an H in the place for the sex.
  await expect(fila('SOTO GIL LUIS')).toContainText('Reparado');

  // The first button of the row opens the control number, which is empty for her. The number typed
  // first belongs to another row of the same list, so it must be refused in the dialog, before
  // anything is sent.
  await fila('RÍOS VEGA MARTA').getByRole('button').first().click();
  await expect(page.getByRole('textbox', { name: 'Nro_de_Control' })).toBeFocused();
  await page.keyboard.type('00269001');
  await page.keyboard.press('Enter');
  await expect(page.locator('.swal2-validation-message')).toContainText('Ya lo tiene PEÑA LUNA ANA');
  await teclear(page.getByRole('textbox', { name: 'Nro_de_Control' }), '00269003');
  await page.keyboard.press('Enter');
  await fila('RÍOS VEGA MARTA').getByRole('button', { name: 'Grupo' }).click();
  // A class set for one student outranks the one chosen later for the whole list: she ends in 1 C
  // while the others go to 3 B.
  const suClase = page.getByRole('dialog', { name: 'Grupo de RÍOS VEGA MARTA' });
  for (const [parte, codigo] of Object.entries({ Grado: '1', Grupo: 'C', Turno: 'MAT' }))
    await suClase.getByLabel(parte).selectOption(codigo);
  await page.getByRole('button', { name: 'Guardar' }).click();
  await expect(fila('RÍOS VEGA MARTA')).toContainText('C Matutino');

  // Six students were read and two are enrolled already, which leaves four. The locator is used
  // again after the failure, so the count must still be the same then.
  const importar = panel.getByRole('button', { name: 'Importar 4 alumnos' });
  await importar.click();
  await page.getByRole('button', { name: 'Aceptar' }).click(); // a class has yet to be chosen
  await panel.getByLabel('Grado...').selectOption('3');
  await panel.getByLabel('Grupo...').selectOption('B');
  await panel.getByLabel('Turno...').selectOption('MAT');
  // The server carries out the import but its answer never arrives. The page cannot know that, so
  // the second attempt sends students who are already stored.
  escuela.fallar({ metodo: 'POST', ruta: '/api/alumnos/importar', perder: 'respuesta' });
  // Three and not four, because one student has a class of her own. The list puts the others in A
  // and C, or in no group, and gathering them in one class needs a yes each time.
  const juntarlos = async () => {
    await importar.click();
    await expect(page.locator('.swal2-popup')).toContainText(
      /Quedarán 3 alumnos en .*B Matutino\. La lista los llama «A» y «C»\./,
    );
    await page.getByRole('button', { name: 'Sí, todos juntos' }).click();
  };
  await juntarlos();
  await expect(panel).toContainText('Error de comunicación al importar alumnos. Por favor intenta de nuevo.');
  // Going back after the error has to show the corrected list, including the control number typed
  // by hand.
  await panel.getByRole('button', { name: 'Revisar datos' }).click();
  await expect(fila('RÍOS VEGA MARTA')).toContainText('00269003');
  await juntarlos();
  await expect(panel).toContainText('¡Importación completada!');
  // The short CURP does not stop the others: this student alone is refused, with his row, 10 + 2 +
  // 4 = 16.
  await expect(panel).toContainText('DÍAZ PAZ IVÁN Fila 16 (00269004): La CURP del alumno debe tener 18 caracteres.');
  await expect(panel).toContainText(`Ya estaban en BD: ${inscritos[0]?.Apellido_Paterno.toUpperCase()}`);
  await page.keyboard.press('Escape');
  await expect(panel).toBeHidden();

  // Four were sent, twice, and one was refused: three new students prove that the repeated import
  // added nobody a second time.
  expect(tienda.alumnos.size).toBe(antes + 3);
  const ana = tienda.alumnoConControl('00269001');
  // Stored values differ from the cells: the capitals of the list become Ana Peña Luna, and the
  // sex is the one taken from the CURP.
  expect(ana).toMatchObject({
    Id_Grado: '3',
    Id_Grupo: 'B',
    Id_Turno: 'MAT',
    Sexo: 'M',
    Nombre_Completo: 'Ana Peña Luna',
  });
  // The phone was written with spaces and is stored as ten bare digits, and the guardian's first
  // name is separated from the surnames.
  expect(tienda.tutoresDe(ana?.Id_Alumnado ?? 0)).toMatchObject([{ Nombre: 'Rosa', Telefono: '5587654321' }]);
  expect(tienda.alumnoConControl('00269003')).toMatchObject({ Id_Grado: '1', Id_Grupo: 'C' });
  expect(tienda.tutoresDe(tienda.alumnoConControl('00269002')?.Id_Alumnado ?? 0)).toEqual([]);
  await expect(page.locator('#alumnos tbody tr').filter({ hasText: 'Ana Peña Luna' })).toBeVisible();
});

test('a report ends with its file, and nobody loses corrections unasked', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('control');
  await page.goto('/admin/alumnos.html');
  await page.getByRole('button', { name: 'Importar Excel' }).click();
  const panel = page.getByRole('dialog', { name: 'Importar alumnos' });
  const filas = panel.locator('tbody tr');
  // The wait starts before the click, so that a quick download is not missed; it is awaited only
  // when the file is read.
  const bajada = page.waitForEvent('download');
  await panel.getByRole('button', { name: 'Descargar plantilla' }).click();
  const plantilla = await readFile(await (await bajada).path());

  // The handler neither answers nor passes the request on, so the analysis hangs. It applies once,
  // which lets the next files through.
  await page.route('**/api/alumnos/import/preflight', () => {}, { times: 1 }); // no answer comes
  // In Latin-1 the Ñ and the í are single bytes that do not form valid UTF-8, so the text must not
  // be read as UTF-8 without a check.
  await elegir(page, 'lista.csv', Buffer.from('Matrícula,Nombre\n00123456,PEÑA LUNA ANA', 'latin1'));
  await expect(panel.getByText('Extrayendo texto de PDF/Excel')).toBeVisible();
  // The new files must take over from the analysis that never ends. Of the two, the workbook has
  // to be read and the PDF beside it ignored; the rows expected next are the template's example.
  await soltarDos(panel.getByRole('heading').first(), 'plantilla.xlsx', plantilla); // while the other one is being analysed
  await expect(filas).toContainText('HERNÁNDEZ MUÑOZ JOSÉ ÁNGEL');
  await expect(filas).toContainText('rosa.munoz@ejemplo.com');

  await panel.getByRole('button', { name: 'Cambiar archivo' }).click();
  const lista = 'Matrícula,Nombre,CURP\n00123456,PEÑA LUNA ANA,PELA110514MDFXNNA1';
  await elegir(page, 'lista.csv', Buffer.from(lista, 'latin1'));
  await expect(filas).toContainText('00123456');
  await filas.getByRole('button', { name: 'PEÑA LUNA ANA' }).click();
  await page.getByRole('textbox', { name: 'Nombre_Completo' }).fill('peña luna ana sofía');
  await page.keyboard.press('Enter');
  await expect(filas).toContainText('PEÑA LUNA ANA SOFÍA');
  // Both a click outside and Escape could close the panel and lose the corrected name. The
  // question has to come first, and going on keeps the correction.
  await page.mouse.click(5, 300); // beside the panel
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Seguir escribiendo' }).click();
  await expect(filas).toContainText('PEÑA LUNA ANA SOFÍA');

  await panel.getByLabel('Grado...').selectOption('3');
  await panel.getByLabel('Grupo...').selectOption('B');
  await panel.getByLabel('Turno...').selectOption('MAT');
  // With the session ended on the server, the import cannot go through, and the panel offers a
  // link to sign in.
  await terminarEnServidor(page, escuela);
  await panel.getByRole('button', { name: 'Importar 1 alumno' }).click();
  // Waiting for the popup and clicking start together; a wait begun after the click could miss the
  // window.
  const [entrada] = await Promise.all([
    page.waitForEvent('popup'),
    panel.getByRole('link', { name: 'Iniciar sesión' }).click(),
  ]);
  await entrar(entrada, 'control', escuela.clave);
  await entrada.waitForURL(/\/admin\//);
  // Signing in took place in the other window, so this page was never reloaded. The same draft is
  // sent again and is now accepted.
  await panel.getByRole('button', { name: 'Revisar datos' }).click();
  await panel.getByRole('button', { name: 'Importar 1 alumno' }).click();
  await expect(panel).toContainText('¡Importación completada!');
});

test('an old list brings back nobody unasked, and corrects the others only if that is wanted', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('control');
  // These are the store's own objects, not copies: setting a status on one is seen by the server,
  // and an import shows up in their fields. Two active students are needed.
  const [inscrito, seFue] = [...tienda.alumnos.values()].filter(({ Estado_Alu }) => Estado_Alu === 'Activo');
  if (!inscrito || !seFue) throw new Error('the school is empty');
  const page = await entrarComo('control');
  await page.goto('/admin/alumnos.html');
  const panel = page.getByRole('dialog', { name: 'Importar alumnos' });
  const omitir = panel.getByLabel('Omitir alumnos ya en BD');
  const lista = [
    ['Matrícula', 'Alumno', 'CURP', 'Domicilio'],
    ...[inscrito, seFue].map((uno) => [uno.Nro_de_Control, uno.Nombre_Completo, uno.CURP, 'Calle Vieja 1']),
  ];
  // The expected count leaves out the heading row, so a list must have exactly one.
  const abrirLista = async (filas = lista) => {
    await page.getByRole('button', { name: 'Importar Excel' }).click();
    await elegir(page, 'lista.xlsx', libro([filas]));
    await expect(panel.locator('tbody tr')).toHaveCount(filas.length - 1);
  };
  await abrirLista();
  // The option is switched off and the panel closed without importing. When it opens again the box
  // must be ticked: the choice is not remembered from one list to the next.
  await omitir.uncheck();
  await page.keyboard.press('Escape');
  await expect(panel).toBeHidden();

  // From here on this student is no longer enrolled. The enrolled one is skipped, so the single
  // student offered for import is the one who left.
  seFue.Estado_Alu = 'Eliminado';
  await abrirLista();
  await expect(omitir).toBeChecked();
  await panel.getByRole('button', { name: 'Importar 1 alumno' }).click();
  await expect(page.getByText('1 alumno está dado de baja en el plantel')).toBeVisible();
  await page.getByRole('button', { name: 'No, dejar fuera' }).click();
  // Row 3 follows from the heading in row 1 and the enrolled student in row 2.
  await expect(panel).toContainText('(fila 3): Está dado de baja en el plantel.');
  await expect(panel).toContainText('Sus datos no cambiaron.');
  await expect(panel).toContainText('Quien ya no está en la lista sigue inscrito');
  expect(seFue.Estado_Alu).toBe('Eliminado');
  // While enrolled students are skipped, the old address in the list must not reach the store.
  expect(inscrito.Domicilio).not.toBe('Calle Vieja 1');

  await page.keyboard.press('Escape');
  // The group is copied now because inscrito is live: comparing it with itself after the import
  // would prove nothing.
  const { Id_Grupo } = inscrito;
  const otroGrupo = Id_Grupo === 'A' ? 'B' : 'A';
  // Keeps the heading and the enrolled student, and adds a column: position 0 gets the title
  // Grupo, position 1 a group other than the student's own.
  await abrirLista(lista.slice(0, 2).map((fila, lugar) => [...fila, lugar ? otroGrupo : 'Grupo']));
  await omitir.uncheck();
  await panel.getByRole('button', { name: 'Importar 1 alumno' }).click();
  await expect(page.locator('.swal2-popup')).toContainText('1 alumno ya inscrito cambiaría de grupo con esta lista');
  // Refusing the change of group does not cancel the import. The address is still updated, and the
  // group stays as it was.
  await page.getByRole('button', { name: 'No, dejar en su grupo' }).click();
  await expect(panel).toContainText('tienen ahora los datos de esta lista. Su número de control no cambia.');
  expect(inscrito).toMatchObject({ Id_Grupo, Domicilio: 'Calle Vieja 1' });
});

test("next year's list moves students into the class above it, once somebody says that this is theirs", async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('control');
  const page = await entrarComo('control');
  await page.goto('/admin/alumnos.html');
  const panel = page.getByRole('dialog', { name: 'Importar alumnos' });
  const titulos = ['Matrícula', 'Alumno', 'CURP', 'Tutor', 'Teléfono', 'Correo'];
  // Both families give the same phone number under different guardians, so it cannot be assigned
  // to either and has to be reported for both.
  const ana = ['PEÑA LUNA ANA', 'PELA110514MDFXNNA1', 'ROSA LUNA', '5587654321', 'rosa@gmail.com'];
  const luis = ['SOTO GIL LUIS', 'SOGL110630HDFTLSA7', 'EVA GIL', '5587654321', 'eva@gmail.com'];
  const abrirLista = async (...filas: string[][]) => {
    await page.getByRole('button', { name: 'Importar Excel' }).click();
    await elegir(page, 'lista.xlsx', libro([filas]));
    await expect(panel.locator('tbody tr')).toHaveCount(2);
  };
  // Reads the store anew at each call, since the classes are compared before and after each
  // import. A student who is not found yields blanks, which match no expected class.
  const clases = () =>
    ['00269001', '00269002'].map((control) => {
      const { Id_Grado, Id_Grupo, Id_Turno } = tienda.alumnoConControl(control) ?? {};
      return [Id_Grado, Id_Grupo, Id_Turno].join(' ');
    });

  // Both rows carry 00269002 on purpose; the first is corrected to 00269001 before the import, or
  // two students would share one number.
  await abrirLista(['GRUPO 1° A MATUTINO'], titulos, ['00269002', ...ana], ['00269002', ...luis]);
  await expect(panel).toContainText('No se toma el teléfono 5587654321: la lista lo da a varias familias.');
  await expect(panel.locator('tbody tr').last()).toContainText(
    'No se toma el teléfono 5587654321: la lista lo da también a otras familias.',
  );
  await panel.locator('tbody tr').first().getByRole('button', { name: 'No. Control' }).click();
  await page.getByRole('textbox', { name: 'Nro_de_Control' }).fill('00269001');
  await page.keyboard.press('Enter');
  // The title above the list is offered as a button. Pressing it takes grade, group and shift from
  // the title, so none has to be selected.
  await panel.getByRole('button', { name: 'GRUPO 1° A MATUTINO' }).click();
  await panel.getByRole('button', { name: 'Importar 2 alumnos' }).click();
  await expect(panel).toContainText('¡Importación completada!');
  expect(clases()).toEqual(['1 A MAT', '1 A MAT']);
  await page.keyboard.press('Escape');

  const abrirOtroAnio = async () => {
    await abrirLista(['GRUPO 3° B MATUTINO'], titulos, ['00269001', ...ana], ['00269002', ...luis]);
    await panel.getByLabel('Omitir alumnos ya en BD').uncheck();
  };
  // The title now names 3 B, but nobody presses it. The import still completes for both students,
  // and they must stay in 1 A.
  await abrirOtroAnio();
  await panel.getByRole('button', { name: 'Importar 2 alumnos' }).click();
  await expect(panel).toContainText('2 alumnos siguen en el grupo que tenían.');
  expect(clases()).toEqual(['1 A MAT', '1 A MAT']);
  await page.keyboard.press('Escape');

  await abrirOtroAnio();
  // Pressing the title says that this class is theirs. Even then the move waits for a separate
  // yes, and only after it do both stand in 3 B.
  await panel.getByRole('button', { name: 'GRUPO 3° B MATUTINO' }).click();
  await panel.getByRole('button', { name: 'Importar 2 alumnos' }).click();
  await page.getByRole('button', { name: 'Sí, cambiar' }).click();
  await expect(panel).toContainText('¡Importación completada!');
  await expect(panel).not.toContainText('en el grupo que tenía');
  expect(clases()).toEqual(['3 B MAT', '3 B MAT']);
});

test('a workbook with a sheet for each group is imported sheet by sheet, each into its own class', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const { tienda } = escuela.escuelas.cuenta('control');
  const page = await entrarComo('control');
  await page.goto('/admin/alumnos.html');
  const panel = page.getByRole('dialog', { name: 'Importar alumnos' });
  const hoja = (...alumno: string[]) => [['Matrícula', 'Alumno', 'CURP'], alumno];
  // The first check matters most for the second sheet: the group chosen for the sheet before must
  // not be carried over, or its student would land in the wrong class.
  const meter = async (grupo: string) => {
    await expect(panel.getByLabel('Grupo...')).toHaveValue('');
    for (const [parte, codigo] of Object.entries({ 'Grado...': '3', 'Grupo...': grupo, 'Turno...': 'MAT' }))
      await panel.getByLabel(parte).selectOption(codigo);
    await panel.getByRole('button', { name: 'Importar 1 alumno' }).click();
    await expect(panel).toContainText('¡Importación completada!');
  };
  await page.getByRole('button', { name: 'Importar Excel' }).click();
  const hojas = [
    hoja('00269001', 'PEÑA LUNA ANA', 'PELA110514MDFXNNA1'),
    hoja('00269002', 'SOTO GIL LUIS', 'SOGL110630HDFTLSA7'),
  ];
  await elegir(page, 'grupos.xlsx', libro(hojas));
  await expect(panel).toContainText('grupos.xlsx, hoja Sheet1');
  await comprobarAccesibilidad(page);
  await meter('A');
  // Once a sheet is done, those still waiting are offered by name. After the second import no such
  // button may be left.
  await panel.getByRole('button', { name: 'Sheet2' }).click();
  await expect(panel.locator('tbody tr')).toContainText('SOTO GIL LUIS');
  await meter('B');
  await expect(panel.getByRole('button', { name: /^Sheet/ })).toHaveCount(0);
  expect(['00269001', '00269002'].map((control) => tienda.alumnoConControl(control)?.Id_Grupo)).toEqual(['A', 'B']);
});

test('a new school makes the classes that its list names, and is asked about those that it calls otherwise', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  // This is another school with a store of its own, and it has no classes yet. Its grades, groups
  // and shifts are put in further down, while the list is already open.
  const { tienda } = escuela.escuelas.cuenta('admin', 'nueva');
  const page = await entrarComo('admin', { escuela: 'nueva' });
  await page.goto('/admin/alumnos.html');
  await page.getByRole('button', { name: 'Importar Excel' }).click();
  const panel = page.getByRole('dialog', { name: 'Importar alumnos' });
  // 1°A appears with both M and V under JORNADA, so one name covers two classes. Única is a group
  // name that the school does not have, so somebody must say which group is meant.
  const lista = [
    ['Matrícula', 'Alumno', 'CURP', 'Grupo', 'JORNADA'],
    ['A1', 'PEÑA LUNA ANA', 'PELA110514MDFXNNA1', '1°A', 'M'],
    ['A2', 'SOTO GIL LUIS', 'SOGL110630HDFTLSA7', '1°A', 'V'],
    ['A3', 'RÍOS VEGA MARTA', 'RIVM110101MDFSGRA3', '2° Única', 'M'],
    ['A4', 'NAVA SOTO LUIS', 'NASL110514HDFVTSA1', '2° Única', 'M'],
  ];
  await elegir(page, 'lista.xlsx', libro([lista]));
  await expect(panel).toContainText('La lista trae «1°A» y «2° Única». Crea primero los grados, grupos y turnos');

  const [grado] = escuela.escuelas.cuenta('control').tienda.grados.values();
  if (!grado) throw new Error('the other school has no grades');
  // A grade of the other school serves as the model for the remaining fields; the id and name come
  // after the spread and replace its own. Object.entries turns the keys 1 and 2 into the strings
  // used as ids.
  for (const [Id_Grado, NomGrado] of Object.entries({ 1: 'Primero', 2: 'Segundo' }))
    tienda.grados.set(Id_Grado, { ...grado, Id_Grado, NomGrado });
  for (const Id_Grupo of ['A', 'B']) tienda.grupos.set(Id_Grupo, { Id_Grupo, Grupo: Id_Grupo });
  for (const [Id_Turno, Turno] of Object.entries({ MAT: 'Matutino', VES: 'Vespertino' }))
    tienda.turnos.set(Id_Turno, { Id_Turno, Turno });
  // Hiding and showing the page stands for a visit to another tab. On return the panel has to
  // offer the new classes without a reload and without losing the list.
  await ocultar(page, true);
  await ocultar(page, false);

  // The 1 in 1°A is enough to choose the grade. The shift is not part of that name and has to be
  // picked.
  await expect(panel.getByLabel('Grado de «1°A»')).toHaveValue('1');
  await panel.getByLabel('Turno de «1°A»').selectOption('MAT');
  await panel.getByLabel('Grupo de «2° Única»').selectOption('B');
  await panel.getByLabel('Turno de «2° Única»').selectOption('MAT');
  await comprobarAccesibilidad(page);
  const importar = panel.getByRole('button', { name: 'Importar 4 alumnos' });
  await importar.click();
  const pregunta = page.locator('.swal2-popup');
  // Two students from different shifts would be put into the morning class. The question points to
  // the column that tells them apart, and Revisar goes back without importing.
  await expect(pregunta).toContainText('Quedarán 2 alumnos en Primero A Matutino. La lista los llama «1°A».');
  await expect(pregunta).toContainText('También trae «JORNADA»');
  await page.getByRole('button', { name: 'Revisar' }).click();
  // Using the column splits each group by shift, which changes its label to «2° Única M». The
  // group for that new name has to be chosen, while M and V lead to the right shifts by
  // themselves.
  await panel.getByRole('button', { name: 'JORNADA: M y V' }).click();
  await panel.getByLabel('Grupo de «2° Única M»').selectOption('B');
  await importar.click();
  await expect(panel).toContainText('¡Importación completada!');
  // A Map keeps the order of insertion, so the classes come out in the order of the list; the two
  // students of 1°A end up in different shifts.
  const clases = [...tienda.alumnos.values()].map((uno) => `${uno.Id_Grado} ${uno.Id_Grupo} ${uno.Id_Turno}`);
  expect(clases).toEqual(['1 A MAT', '1 A VES', '2 B MAT', '2 B MAT']);
});

test('a list whose groups have names is read by those that the school gives them', async ({ entrarComo, escuela }) => {
  const { tienda } = escuela.escuelas.cuenta('admin', 'nueva');
  const [grado] = escuela.escuelas.cuenta('control').tienda.grados.values();
  if (!grado) throw new Error('the other school has no grades');
  for (const [Id_Grado, NomGrado] of Object.entries({ 1: 'Primero', 2: 'Segundo' }))
    tienda.grados.set(Id_Grado, { ...grado, Id_Grado, NomGrado });
  // Group ids here are whole words, so a title such as DELTA can only be understood by comparing
  // it with the groups of this school, whatever its capitals.
  for (const Id_Grupo of ['Delta', 'Alfa']) tienda.grupos.set(Id_Grupo, { Id_Grupo, Grupo: Id_Grupo });
  tienda.turnos.set('MAT', { Id_Turno: 'MAT', Turno: 'Matutino' });
  const page = await entrarComo('admin', { escuela: 'nueva' });
  await page.goto('/admin/alumnos.html');
  await page.getByRole('button', { name: 'Importar Excel' }).click();
  // Title rows set the class for the students below them. ALFA brings no new grade, so it stays
  // under PRIMERO, and DELTA after SEGUNDO means another class than the first DELTA. The headings
  // appear once and hold for the later blocks too.
  const lista = [
    ...[['PRIMERO'], ['DELTA'], ['Matrícula', 'Alumno', 'CURP'], ['A1', 'PEÑA LUNA ANA', 'PELA110514MDFXNNA1']],
    ...[['ALFA'], ['A2', 'SOTO GIL LUIS', 'SOGL110630HDFTLSA7']],
    ...[['SEGUNDO'], ['DELTA'], ['A3', 'RÍOS VEGA MARTA', 'RIVM110101MDFSGRA3']],
  ];
  await elegir(page, 'lista.xlsx', libro([lista]));
  // No class is selected before this click: grade and group come from the titles, and the school
  // has a single shift.
  await page.getByRole('button', { name: 'Importar 3 alumnos' }).click();
  await expect(page.getByText('¡Importación completada!')).toBeVisible();
  const clases = [...tienda.alumnos.values()].map((uno) => `${uno.Id_Grado} ${uno.Id_Grupo}`);
  expect(clases).toEqual(['1 Delta', '1 Alfa', '2 Delta']);
});
