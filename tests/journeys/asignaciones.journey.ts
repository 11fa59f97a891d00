/*
 * Works the assignments page in a browser as `control` and checks the outcome twice: in what the
 * page shows, and in the local server's store, which the tests read and change directly.
 * `escenario` picks the teacher and subject from that store, so most expected names and ids come
 * from the data and not from fixed text. A change made straight in the store reaches an open page
 * only once that page loads its data again, which is why some steps write first and then reload or
 * navigate.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { asignar } from '../../local-server/tienda/personas/plantilla';
import { teclear } from './comun/teclas';
import { expect, test } from './journey';
import { entrar } from './persona';

const PAGINA = '/admin/asignaciones.html';

const dialogo = (page: Page, name: string | RegExp) => page.getByRole('dialog', { name });
const aviso = (page: Page, texto: string) => page.locator('.tesmor-toast', { hasText: texto });
const carga = (page: Page, deQuien: string) => page.locator('.carga').filter({ hasText: deQuien });

/** Finds `docente` and a subject of his grade that somebody else gives. */
function escenario({ escuelas }: ServidorLocal) {
  // The store comes through the account of `control`, the teacher through that of `docente`.
  // `suyas` is a function so that each call reads the store afresh; it gives one string per
  // assignment of this subject, as shift, group and weekly hours, for example 'MAT A 5'.
  const { tienda } = escuelas.cuenta('control');
  const { persona } = escuelas.cuenta('docente').cuenta;
  const materia = [...tienda.materias.values()].find(({ Nombre_Materia }) => Nombre_Materia === 'Ecosistemas');
  // The `in` check also narrows the type: past this line `persona` is known to have an
  // `Id_Profesor`.
  if (!('Id_Profesor' in persona) || !materia) throw new Error('nobody there');
  const suyas = () =>
    tienda
      .asignacionesDe(persona.Id_Profesor)
      .filter(({ Id_Materia }) => Id_Materia === materia.Id_Materia)
      .map(({ Id_Turno, Id_Grupo, Horas_Semana }) => `${Id_Turno} ${Id_Grupo} ${Horas_Semana}`);
  return { tienda, docente: persona, materia, suyas };
}

test('a teacher gets a subject in two groups, and a change of one leaves the others alone', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, docente, materia, suyas } = escenario(escuela);
  const ciclo = tienda.cicloActivo();
  if (!ciclo) throw new Error('no cycle');
  // A second, later cycle goes into the store before the page loads, so that the form has a choice
  // to make. It must still preselect the active cycle and not the last one in the list.
  tienda.ciclos.push({ ...ciclo, Id_Ciclo: 'SIG', Fecha_Inicio: '2027-08-16', Fecha_Fin: '2028-07-07' });
  const page = await entrarComo('control');
  await page.goto(PAGINA);
  await expect(carga(page, docente.Nombre_Completo)).toBeVisible();
  await page.getByRole('button', { name: 'Nueva asignación' }).click();
  const editor = dialogo(page, 'Nueva asignación multi-grupo');
  await editor.getByLabel('Profesor *').selectOption({ label: docente.Nombre_Completo });
  await editor.getByLabel('Semestre / Grado *').selectOption('3');
  await editor.getByLabel('Materia *').selectOption(materia.Id_Materia);
  await editor.getByLabel('Turno principal *').selectOption('MAT');
  await expect(editor.getByLabel('Ciclo escolar *')).toHaveValue(ciclo.Id_Ciclo);
  // No group is ticked yet, so this first save has to be refused, with the editor left open and
  // its fields kept for the second try.
  await editor.getByRole('button', { name: 'Guardar asignación' }).click();
  await expect(editor).toContainText('Por favor selecciona al menos un grupo para asignar');
  for (const grupo of ['3° A', '3° B']) await editor.getByLabel(grupo).check();
  await editor.getByRole('button', { name: 'Guardar asignación' }).click();
  // Group B already has a teacher for this subject, so saving asks before taking it over, while
  // group A is free and needs no question. The test types no hours: A ends up with 5, and B comes
  // over with 8.
  const relevo = dialogo(page, `¿Pasa a ${docente.Nombre_Completo}?`);
  await expect(relevo).toContainText(' da Ecosistemas en Tercer Semestre B Matutino.');
  await relevo.getByRole('button', { name: 'Sí, con su horario' }).click();
  await expect(aviso(page, 'Asignación procesada')).toBeVisible();
  expect(suyas()).toEqual(['MAT A 5', 'MAT B 8']);

  const profesor = await entrarComo('docente');
  await profesor.goto('/profesor/captura-calificaciones.html');
  await expect(profesor.locator('.clase-card', { hasText: 'Ecosistemas' })).toHaveCount(2);

  const { Id_Materia, Id_Grado } = materia;
  // Two afternoon groups are added directly to the store, giving the teacher four assignments of
  // the subject. Group B now occurs in both shifts, so an edit that matched by group or subject
  // alone would touch the wrong ones.
  const deTarde = { Id_Turno: 'VES', Horas_Semana: 3, Activo: true, Id_Materia, Id_Grado };
  const Periodo_Escolar = ciclo.Id_Ciclo;
  asignar(tienda, { ...deTarde, Id_Profesor: docente.Id_Profesor, Periodo_Escolar }, ['B', 'C']);
  await page.reload();
  const suya = carga(page, docente.Nombre_Completo).locator('li', { hasText: 'A Matutino' });
  await suya.getByRole('button', { name: 'Editar: Ecosistemas' }).click();
  const cambios = dialogo(page, /^Editar asignación/);
  // The editor of one assignment must tick its own group and not the teacher's other three.
  await expect(cambios.getByRole('checkbox', { name: /3°/, checked: true })).toHaveCount(1);
  const horas = cambios.getByLabel('Horas estimadas/semana');
  await teclear(horas, '4');
  // A focused number field can change its value when the wheel turns over it. The pointer is put
  // there on purpose, and the 4 typed before must be what is saved.
  await horas.hover();
  await page.mouse.wheel(0, 100); // scrolls the page, and leaves the number alone
  await cambios.getByRole('button', { name: 'Guardar cambios' }).click();
  await expect(aviso(page, 'Asignación actualizada')).toBeVisible();
  // Only morning group A moves, from 5 hours to 4; the other three entries read as they did before
  // the edit.
  expect(suyas()).toEqual(['MAT A 4', 'MAT B 8', 'VES B 3', 'VES C 3']);

  const deLaTarde = carga(page, docente.Nombre_Completo).locator('li', { hasText: 'B Vespertino' });
  await deLaTarde.getByRole('button', { name: 'Eliminar: Ecosistemas' }).click();
  await expect(dialogo(page, /^¿Desactivar/)).toContainText(
    `Ecosistemas, de ${docente.Nombre_Completo}, en Tercer Semestre B Vespertino: 3 horas a la semana`,
  );
  await page.getByRole('button', { name: 'Sí, desactivar' }).click();
  // Locators are looked up again at each use, so this finds the row after the page has redrawn it.
  // A deactivated assignment stays in the list with a mark.
  await expect(deLaTarde).toContainText('Inactiva');

  await suya.getByRole('button', { name: 'Programar horario: Ecosistemas' }).click();
  await page.waitForURL(
    new RegExp(
      `/admin/horarios-clases.html\\?asignacion=A-[^&]+&materia=${Id_Materia}&grupo=A&profesor=${docente.Id_Profesor}$`,
    ),
  );
});

test('who gives one group to another teacher reads of his other classes at those hours', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, docente } = escenario(escuela);
  const clases = tienda.horariosDe(docente.Id_Profesor);
  // Returns the teacher's own class that starts on the same day at the same hour as the given one,
  // or undefined if he is free then.
  const choca = ({ Dia_Semana, Hora_Inicio }: (typeof clases)[number]) =>
    clases.find((suya) => suya.Dia_Semana === Dia_Semana && suya.Hora_Inicio === Hora_Inicio);
  // Looks for a class of somebody else that coincides with one of `docente`. That colleague is
  // then sure to be busy when he is offered the class `suya`, which is what brings up the warning
  // about his hours.
  const ajena = [...tienda.horariosClase.values()].find((una) => !clases.includes(una) && choca(una));
  const suya = ajena && choca(ajena);
  if (!suya) throw new Error('nobody else teaches then');
  const { Id_Asignacion, Id_Materia, Id_Grupo } = tienda.asignacionDe(suya);
  const otra = tienda.profesores.get(tienda.asignacionDe(ajena).Id_Profesor);
  // This array is filled before the handover and read again after it. The final check therefore
  // counts on the store changing these same records: exactly one of them must then carry another
  // teacher.
  const hermanas = tienda.asignacionesDe(docente.Id_Profesor).filter((una) => una.Id_Materia === Id_Materia);

  const page = await entrarComo('control');
  await page.goto(PAGINA);
  const materia = carga(page, docente.Nombre_Completo).locator('section', { hasText: tienda.materiaDe(Id_Materia) });
  await materia
    .locator('li', { hasText: Id_Grupo })
    .getByRole('button', { name: /^Editar/ })
    .click();
  const cambios = dialogo(page, `Editar asignación (${Id_Asignacion})`);
  await cambios.getByLabel('Profesor *').selectOption({ label: otra?.Nombre_Completo });
  await cambios.getByRole('button', { name: 'Guardar cambios' }).click();
  const pregunta = dialogo(page, `¿Pasa a ${otra?.Nombre_Completo}?`);
  await expect(pregunta).toContainText(`${otra?.Nombre_Completo} ya tiene clase a esas horas: `);
  // Cancelling the question must leave the store untouched and the editor open with the new
  // teacher still chosen, because the next save does not select him again.
  await pregunta.getByRole('button', { name: 'Cancelar' }).click();
  expect(tienda.asignacionDe(suya).Id_Profesor).toBe(docente.Id_Profesor);
  await cambios.getByRole('button', { name: 'Guardar cambios' }).click();
  await pregunta.getByRole('button', { name: 'Sí, con su horario' }).click();
  await expect(aviso(page, 'Asignación actualizada')).toBeVisible();
  expect(hermanas.filter(({ Id_Profesor }) => Id_Profesor !== docente.Id_Profesor)).toEqual([
    tienda.asignacionDe(suya),
  ]);
});

test('a teacher is registered from inside an assignment, and leaves the school once he has no classes', async ({
  entrarComo,
  abrirPortal,
  escuela,
}) => {
  const { tienda, docente, materia } = escenario(escuela);
  // Kept to prove that the double click on save further down registers one teacher and not two.
  const cuantos = tienda.profesores.size;
  const page = await entrarComo('control');
  await page.goto(PAGINA);
  await page.getByRole('button', { name: 'Nueva asignación' }).click();
  const editor = dialogo(page, 'Nueva asignación multi-grupo');
  // These three entries are made before the inner dialog opens, two of them to be checked again
  // after it closes: registering a teacher must not clear the half-filled assignment.
  await editor.getByLabel('Semestre / Grado *').selectOption('5');
  await editor.getByLabel('5° B').check();
  await editor.getByLabel('Observaciones').fill('Cubre una licencia');
  await editor.getByRole('button', { name: '+ Nuevo profesor' }).click();
  const alta = dialogo(page, 'Registrar nuevo profesor');
  await expect(alta).toBeVisible();
  // Escape has to close the inner dialog alone; the next step presses a button of the editor
  // beneath it.
  await page.keyboard.press('Escape');
  await expect(alta).toBeHidden();
  await editor.getByRole('button', { name: '+ Nuevo profesor' }).click();
  await alta.getByLabel('Nombre completo *').fill('Rosa Núñez Ávila');
  await alta.getByLabel('Nro. empleado *').fill('E777');
  await alta.getByLabel('Teléfono (10 dígitos) *').fill('+52 55 1234 5678');
  await alta.getByLabel('RFC').fill('nuar-850312-xx1');
  await alta.getByRole('button', { name: 'Guardar profesor' }).dblclick();
  await expect(aviso(page, 'Profesor registrado')).toBeVisible();
  expect(tienda.profesores.size).toBe(cuantos + 1);
  // A Map keeps insertion order, so the last value is the newest teacher. The phone is stored
  // without country code and spaces, '+52 55 1234 5678' becoming '5512345678', and the RFC in
  // capitals without hyphens.
  expect([...tienda.profesores.values()].at(-1)).toMatchObject({ Telefono: '5512345678', RFC: 'NUAR850312XX1' });
  await expect(editor.getByLabel('Profesor *').locator('option:checked')).toHaveText('Rosa Núñez Ávila');
  await expect(editor.getByLabel('5° B')).toBeChecked();
  await expect(editor.getByLabel('Observaciones')).toHaveValue('Cubre una licencia');
  await editor.getByRole('button', { name: 'Cancelar' }).click();

  await page.getByRole('tab', { name: 'Plantilla de profesores' }).click();
  // The search has to reduce the typed phone in the same way, or the number as written would not
  // match the stored digits.
  await page.getByPlaceholder('Buscar por nombre, empleado o teléfono...').fill('+52 55 1234 5678');
  await expect(page.locator('#total-profesores-badge')).toHaveText('1');
  // Waits for the count to fall to 1 before clicking, so that the filter has taken effect. It does
  // not wait for an outcome, since one caller expects a refusal and the other a success.
  const darDeBaja = async (nombre: string) => {
    await page.getByPlaceholder('Buscar por nombre, empleado o teléfono...').fill(nombre);
    await expect(page.locator('#total-profesores-badge')).toHaveText('1');
    await page.getByRole('button', { name: `Dar de baja a ${nombre}` }).click();
    await page.getByRole('button', { name: 'Sí, dar de baja' }).click();
  };
  await darDeBaja(docente.Nombre_Completo);
  const negativa = dialogo(page, 'No se puede dar de baja');
  await expect(negativa).toContainText('asignaciones activas');
  await negativa.getByRole('button').click();
  const [rosa] = [...tienda.profesores.values()].slice(-1);
  const [pasado] = tienda.ciclos;
  if (!rosa || !pasado) throw new Error('nobody there');
  const { Id_Materia, Id_Grado } = materia;
  const delPasado = { Id_Materia, Id_Grado, Id_Turno: 'MAT', Periodo_Escolar: pasado.Id_Ciclo };
  // Rosa gets an active assignment too, but in the first cycle of the list. Unlike those of
  // `docente`, it must not keep her from leaving.
  asignar(tienda, { ...delPasado, Id_Profesor: rosa.Id_Profesor, Horas_Semana: 3, Activo: true }, ['A']);
  await darDeBaja('Rosa Núñez Ávila');
  await expect(aviso(page, 'Docente dado de baja')).toBeVisible();

  const portal = await abrirPortal('profesor');
  await portal.goto('/index.html');
  // The same credentials are tried twice: refused while the account is closed, and accepted once
  // `control` has reactivated her.
  await entrar(portal, 'E777', 'Orvic318');
  await expect(portal.getByText('Esta cuenta está cerrada.')).toBeVisible();
  await page.getByRole('button', { name: 'Reactivar a Rosa Núñez Ávila' }).click();
  await page.getByRole('button', { name: 'Sí, reactivar' }).click();
  await expect(aviso(page, 'Docente reactivado')).toBeVisible();
  await entrar(portal, 'E777', 'Orvic318');
  await portal.waitForURL(/\/profesor\/dashboard/);
  await page.getByRole('tab', { name: 'Asignaciones y carga docente' }).click();
  await page.locator('#filtro-ciclo').selectOption(pasado.Id_Ciclo);
  // The assignment was stored as active, so her leaving switched it off, and her return has not
  // switched it on again.
  await expect(carga(page, rosa.Nombre_Completo)).toContainText('Inactiva');
});

test('what could not be loaded is never called empty, and comes when asked for again', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('control');
  // Requests whose path ends in either name are answered with 503; undefined lets the others
  // through. It is set before the page opens so that the very first load fails.
  escuela.estorbar(({ camino }) => (/asignaciones$|profesores$/.test(camino) ? { estado: 503 } : undefined));
  await page.goto(PAGINA);
  const asignaciones = page.getByRole('tabpanel', { name: 'Asignaciones y carga docente' });
  await expect(asignaciones.getByRole('alert')).toContainText('Error al cargar los datos');
  // An unknown figure shows as dashes, because a number here would pass a failed load off as a
  // result.
  await expect(page.locator('#stat-cobertura-pro')).toHaveText('--');
  await page.getByRole('tab', { name: 'Plantilla de profesores' }).click();
  const profesores = page.getByRole('tabpanel', { name: 'Plantilla de profesores' });
  await expect(profesores.getByRole('alert')).toContainText('Error al cargar los datos');
  await expect(page.getByText(/No se encontraron|No hay asignaciones/)).toHaveCount(0);

  escuela.estorbar(() => undefined);
  // This retry brings back the teachers alone. Their subject counts stay at '--' until the
  // assignments are asked for again on the other tab, and only then does the coverage figure
  // appear.
  await profesores.getByRole('button', { name: 'Reintentar' }).click();
  await expect(profesores.getByText('-- materia(s)').first()).toBeVisible();
  await page.getByRole('tab', { name: 'Asignaciones y carga docente' }).click();
  await asignaciones.getByRole('button', { name: 'Reintentar' }).click();
  await expect(page.locator('.carga').first()).toBeVisible();
  await expect(page.locator('#stat-cobertura-pro')).toHaveText('100%');
});
