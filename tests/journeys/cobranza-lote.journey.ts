/*
 * Follows the three steps that charge a whole group: configure the charge, choose and preview the
 * students, confirm. The tests compare what the page announces with the charges that were added to
 * the book of the store. The preview decides who is eligible, so changing the charge makes it void
 * and blocks the way forward. Lost answers, a second tab and repeated runs must not charge a
 * student twice for the same concept, cycle and period.
 */
import type { Page } from '@playwright/test';
import { cobrar } from '../../local-server/tienda/cobranza/cargos';
import { libroDe } from '../../local-server/tienda/cobranza/libro';
import { elegirCargo, paso } from './comun/cobranza';
import { teclear } from './comun/teclas';
import { expect, test } from './journey';

test('a grade is charged once, after everybody has been seen who gets it', async ({ entrarComo, escuela }) => {
  const { tienda } = escuela.escuelas.cuenta('finanzas');
  const libro = libroDe(tienda);
  const Id_Ciclo = tienda.cicloActivo()?.Id_Ciclo ?? '';
  const delGrado = [...tienda.alumnos.values()].filter(
    ({ Id_Grado, Estado_Alu }) => Id_Grado === '1' && Estado_Alu === 'Activo',
  );
  // Looks for an active student of the grade with a 50 percent scholarship, who later shows
  // whether the discount reaches the charge.
  const [becado] = delGrado.filter(({ Id_Alumnado }) =>
    libro.becas.some((beca) => beca.Id_Alumnado === Id_Alumnado && beca.Porcentaje === 50),
  );
  // Two other students get this concept beforehand, so the preview has to leave them out. The
  // scholarship holder is kept apart because a new charge is expected for that student. Concept 13
  // is the laboratory material chosen on the page.
  const yaCobrados = delGrado.filter((uno) => uno !== becado).slice(0, 2);
  for (const { Id_Alumnado } of yaCobrados)
    cobrar(tienda, { Id_Alumnado, Id_Concepto: 13, Id_Ciclo, Monto: 10, Fecha_Vencimiento: null });
  const elegibles = delGrado.length - 2;

  const page = await entrarComo('finanzas');
  await page.goto('/admin/cobranza/cargos-lote.html');
  const cargo = paso(page, 'Configurar cargo');
  await cargo.getByRole('button', { name: 'Siguiente' }).click();
  await expect(cargo).toContainText('Selecciona un concepto y un ciclo escolar');
  await expect(cargo.getByRole('option', { name: /Transporte/ })).toHaveCount(0);
  // Typed before the concept is chosen. The choice brings a price of $415.75, which must not
  // replace an amount entered by hand; the confirmation shows $1,000.50.
  await teclear(cargo.getByLabel('Monto'), '1,000.50');
  await elegirCargo(page, 'Material de laboratorio - $415.75', Id_Ciclo);

  const destinatarios = paso(page, 'Seleccionar destinatarios');
  const previsualizar = destinatarios.getByRole('button', { name: 'Previsualizar' });
  const seguir = destinatarios.getByRole('button', { name: 'Siguiente' });
  await previsualizar.click();
  await expect(page.getByText('Selecciona al menos un filtro para previsualizar')).toBeVisible();
  await destinatarios.getByLabel('Grado').selectOption('Primer Semestre');
  await previsualizar.click();
  await expect(destinatarios).toContainText(`${elegibles} elegibles`);
  await expect(destinatarios).toContainText('2 ya tienen cargo');
  await expect(destinatarios.getByRole('row', { name: becado?.Nombre_Completo })).toContainText('50%');

  await destinatarios.getByRole('button', { name: 'Anterior' }).click();
  // Another concept has other students who already paid or owe it, so the earlier count no longer
  // holds. It must vanish, and the next step stays locked until a new preview.
  await elegirCargo(page, 'Seguro escolar - $95.00', Id_Ciclo);
  await expect(destinatarios.getByText(/elegibles/)).toBeHidden();
  await expect(seguir).toBeDisabled();
  await destinatarios.getByRole('button', { name: 'Anterior' }).click();
  await elegirCargo(page, 'Material de laboratorio - $415.75', Id_Ciclo);
  await previsualizar.click();
  await seguir.click();

  const confirmacion = paso(page, 'Confirmar generación de cargos');
  await expect(confirmacion).toContainText(/Monto unitario:\s*\$1,000.50/);
  await expect(confirmacion).toContainText(/Filtro aplicado:\s*Primer Semestre/);
  const generar = confirmacion.getByRole('button', { name: 'Generar cargos' });
  const pregunta = page.getByRole('dialog', { name: '¿Generar cargos masivos?' });
  // Charges are appended to the book, so its length before the first attempt marks where the new
  // ones begin.
  const antes = libro.cargos.length;
  await generar.click();
  for (const texto of [`${elegibles} cargos`, 'Material de laboratorio', 'Ciclo 2026-2027', 'Primer Semestre'])
    await expect(pregunta).toContainText(texto);
  await page.context().setOffline(true);
  await pregunta.getByRole('button', { name: 'Sí, generar cargos' }).click();
  await expect(confirmacion.getByRole('alert')).toContainText('No hay conexión con el servidor');
  // After a failed attempt the number of eligible students is unknown again and shows as a dash,
  // not as the old count.
  await expect(confirmacion).toContainText(/Alumnos elegibles:\s*—/);
  await page.context().setOffline(false);

  // The charges are made but the answer is lost. The page must find out what was done and report
  // the full number instead of an error.
  escuela.fallar({ metodo: 'POST', ruta: '/api/cobranza/cargos/lote', perder: 'respuesta' });
  await generar.click();
  await pregunta.getByRole('button', { name: 'Sí, generar cargos' }).click();
  const hecho = page.getByRole('dialog', { name: '¡Cargos generados!' });
  await expect(hecho).toContainText(`Cargos creados: ${elegibles}`);
  await hecho.getByRole('button', { name: 'Aceptar' }).click();
  const nuevos = libro.cargos.slice(antes);
  // Covers both attempts: the offline one added nothing, and the one with the lost answer added
  // each eligible student once.
  expect(nuevos).toHaveLength(elegibles);
  // Half of 1,000.50 is 500.25, so the scholarship is taken from the typed amount and the cents
  // survive.
  expect(nuevos.find(({ Id_Alumnado }) => Id_Alumnado === becado?.Id_Alumnado)?.Monto).toBe(500.25);

  await cargo.getByRole('button', { name: 'Siguiente' }).click();
  await previsualizar.click();
  // The same charge again finds nobody, because the whole grade now has it. The word boundary in
  // the pattern keeps a count such as 10 from matching.
  await expect(destinatarios).toContainText(/\b0 elegibles/);
  await expect(seguir).toBeDisabled();
  await expect(destinatarios).toContainText('cambia el periodo en el paso 1');

  await destinatarios.getByRole('button', { name: 'Anterior' }).click();
  // Another period makes the same concept chargeable again. With an amount of 0 the question must
  // state $0.00 openly instead of falling back to the price of the concept. This run is cancelled,
  // so it adds no charges.
  await teclear(cargo.getByLabel('Periodo'), '2');
  await teclear(cargo.getByLabel('Monto'), '0');
  await cargo.getByRole('button', { name: 'Siguiente' }).click();
  await previsualizar.click();
  await seguir.click();
  await generar.click();
  await expect(pregunta).toContainText('Se cobrarán $0.00');
  await pregunta.getByRole('button', { name: 'Cancelar' }).click();
  await confirmacion.getByRole('button', { name: 'Anterior' }).click();
  await destinatarios.getByRole('button', { name: 'Anterior' }).click();
  // The period and the zero typed before would otherwise carry over to the next concept, since
  // typed amounts are kept.
  for (const dato of ['Periodo', 'Monto']) await cargo.getByLabel(dato).fill('');
  await elegirCargo(page, 'Seguro escolar - $95.00', Id_Ciclo);
  await previsualizar.click();
  await seguir.click();
  await generar.click();
  await expect(pregunta).toBeVisible();
  // Both failures are armed after the preview has been made and the question is open. The batch is
  // carried out but its answer is lost, and the next preview request, which could tell what
  // happened, is lost too. So the page can only report a missing connection.
  for (const [ruta, perder] of [
    ['/api/cobranza/cargos/lote', 'respuesta'],
    ['/api/cobranza/cargos/lote/previsualizar', 'peticion'],
  ] as const)
    escuela.fallar({ metodo: 'POST', ruta, perder });
  await pregunta.getByRole('button', { name: 'Sí, generar cargos' }).click();
  await expect(confirmacion.getByRole('alert')).toContainText('No hay conexión con el servidor');
  await generar.click(); // only now the page learns that it was done
  // The whole grade is counted, including the two students left out earlier, because they had only
  // been charged for the laboratory material.
  await expect(hecho).toContainText(`Cargos creados: ${delGrado.length}`);
});

test('two people charge the same group: the second one reads that it is done, and nobody is charged twice', async ({
  entrarComo,
  escuela,
}) => {
  const libro = libroDe(escuela.escuelas.cuenta('finanzas').tienda);
  const primera = await entrarComo('finanzas');
  const segunda = await primera.context().newPage();
  // Both tabs are brought as far as the open question before either confirms. Each preview
  // therefore dates from before the first batch, and the second tab confirms on stale numbers.
  for (const page of [primera, segunda]) {
    await page.goto('/admin/cobranza/cargos-lote.html');
    await elegirCargo(page, 'Material de laboratorio - $415.75', { label: 'Ciclo 2026-2027 (Activo)' });
    const destinatarios = paso(page, 'Seleccionar destinatarios');
    await destinatarios.getByLabel('Grupo').selectOption('A');
    await destinatarios.getByRole('button', { name: 'Previsualizar' }).click();
    await destinatarios.getByRole('button', { name: 'Siguiente' }).click();
    await page.getByRole('button', { name: 'Generar cargos' }).click();
    const pregunta = page.getByRole('dialog', { name: '¿Generar cargos masivos?' });
    await expect(pregunta).toContainText('Ciclo 2026-2027');
    // A group chosen without a grade reaches across all grades, and the question must spell that
    // out.
    await expect(pregunta).toContainText('Filtro aplicado: Grupo A, de todos los grados');
  }
  const confirmar = (page: Page) => page.getByRole('button', { name: 'Sí, generar cargos' }).click();
  await confirmar(primera);
  await expect(primera.getByRole('dialog', { name: '¡Cargos generados!' })).toBeVisible();
  const cobrados = libro.cargos.length;
  await confirmar(segunda);
  await expect(segunda.getByRole('dialog', { name: 'Otra persona ya los generó' })).toContainText('Cargos creados: 0');
  // The length was taken after the first batch was reported as done, so a single extra charge from
  // the second tab would show here.
  expect(libro.cargos).toHaveLength(cobrados);
});

test('a shift is charged what the chosen cycle costs, and the question names that cycle and the day to pay', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('finanzas');
  const libro = libroDe(tienda);
  const Id_Ciclo = tienda.cicloActivo()?.Id_Ciclo ?? '';
  // An amount for this cycle that differs from the general price of $415.75. The 5 in
  // Fecha_Vencimiento_Mes comes back as the day of the due date, 2026-11-05.
  const delCiclo = { Id: 2, Id_Concepto: 13, Id_Ciclo, Monto: 500, Fecha_Vencimiento_Mes: 5, Activo: true };
  libro.conceptosCiclo.set(delCiclo.Id, delCiclo);
  const page = await entrarComo('finanzas');
  await page.goto('/admin/cobranza/cargos-lote.html');
  const cargo = paso(page, 'Configurar cargo');
  await cargo.getByLabel('Concepto de cobro *').selectOption({ label: 'Material de laboratorio - $415.75' });
  // Pressing Enter with no cycle chosen must not leave the first step. The complaint then names
  // only the cycle, since a concept is already selected.
  await cargo.getByLabel('Concepto de cobro *').press('Enter');
  await cargo.getByRole('button', { name: 'Siguiente' }).click();
  await expect(cargo).toContainText('Selecciona un ciclo escolar');
  await cargo.getByLabel('Ciclo escolar *').selectOption(Id_Ciclo);
  await expect(cargo).toContainText('Monto del concepto en este ciclo: $500.00');
  await expect(cargo.getByLabel('Fecha de vencimiento')).toHaveValue('2026-11-05');
  await cargo.getByRole('button', { name: 'Siguiente' }).click();

  const destinatarios = paso(page, 'Seleccionar destinatarios');
  await destinatarios.getByLabel('Grado').selectOption('Quinto Semestre');
  await destinatarios.getByLabel('Turno').selectOption('Vespertino');
  await destinatarios.getByRole('button', { name: 'Previsualizar' }).click();
  // One row of the right shift is awaited first; the check for no Matutino rows would also pass on
  // a list that is still empty.
  await expect(destinatarios.getByRole('row', { name: 'Vespertino' }).first()).toBeVisible();
  await expect(destinatarios.getByRole('row', { name: 'Matutino' })).toHaveCount(0);
  await destinatarios.getByRole('button', { name: 'Siguiente' }).click();
  await page.getByRole('button', { name: 'Generar cargos' }).click();
  const pregunta = page.getByRole('dialog', { name: '¿Generar cargos masivos?' });
  for (const texto of ['Ciclo: Ciclo 2026-2027', 'Vencimiento: 5 de noviembre de 2026', 'Vespertino', '$500.00'])
    await expect(pregunta).toContainText(texto);
  const antes = libro.cargos.length;
  await pregunta.getByRole('button', { name: 'Sí, generar cargos' }).click();
  await expect(page.getByRole('dialog', { name: '¡Cargos generados!' })).toBeVisible();
  const nuevos = libro.cargos.slice(antes);
  // Comparing sets proves two things at once: at least one charge was made, and none went to a
  // student of another shift.
  expect(new Set(nuevos.map(({ Id_Alumnado }) => tienda.alumnos.get(Id_Alumnado)?.Id_Turno))).toEqual(new Set(['VES']));
  expect(nuevos[0]).toMatchObject({ Monto: 500, Fecha_Vencimiento: '2026-11-05' });
});
