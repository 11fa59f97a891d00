import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { corregirHora } from './comun/hora';
import { retener } from './comun/retener';
import { TELEFONO } from './comun/revision';
import { teclear, teclearHora } from './comun/teclas';
import { expect, test } from './journey';

const RUTA = '/profesor/horario.html';

const dialogo = (page: Page, name: string) => page.getByRole('dialog', { name });

/** Reads what a result or a warning says, and closes it. */
async function aceptar(page: Page, titulo: string, texto = '') {
  const aviso = dialogo(page, titulo);
  await expect(aviso).toContainText(texto);
  await aviso.getByRole('button').last().click();
  await expect(aviso).toBeHidden();
}

const enCuadricula = (page: Page, dia: string, hora: number) =>
  page.locator(`[data-dia="${dia}"][data-hora="${hora}"]`).getByRole('button');

/** Reads at which hours the teacher's classes of a day begin, from the server. */
function horasDe({ escuelas }: ServidorLocal, dia: string) {
  const { tienda, cuenta } = escuelas.cuenta('docente');
  if (cuenta.portal !== 'profesor') throw new Error('docente is no teacher');
  const suyas = tienda.horariosDe(cuenta.persona.Id_Profesor).filter(({ Dia_Semana }) => Dia_Semana === dia);
  return suyas.map(({ Hora_Inicio }) => Hora_Inicio).sort();
}

test('a teacher moves a class, and adds one while the server takes its time', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('docente', { viewport: { width: 1366, height: 768 } });
  await page.goto('/profesor/dashboard.html');
  await page.getByRole('link', { name: 'Mi horario' }).click();
  await expect(page.getByRole('listitem').filter({ hasText: 'En curso' })).toContainText('10:20');
  await comprobarAccesibilidad(page);

  await enCuadricula(page, 'Martes', 12).click();
  const mover = dialogo(page, 'Mover clase');
  await teclearHora(mover.getByLabel('Empieza'), '00:30');
  await page.keyboard.press('Enter');
  await expect(mover).toContainText('El valor más bajo es 06:00.');
  await teclearHora(mover.getByLabel('Empieza'), '10:30');
  await teclearHora(mover.getByLabel('Termina'), '11:00');
  await teclear(mover.getByLabel('Aula'), 'B-12');
  await expect(mover.getByLabel('Aula')).toHaveValue('B-12');
  await mover.getByLabel('Motivo').fill('Junta de academia');
  const boton = mover.getByRole('button', { name: 'Reubicar clase' });
  const reubicar = async () => {
    await boton.click();
    await page.getByRole('button', { name: 'Acepto la responsabilidad y reubicar' }).click();
  };
  await boton.click();
  await expect(dialogo(page, 'Aviso de responsabilidad docente')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(dialogo(page, 'Aviso de responsabilidad docente')).toBeHidden();
  await expect(boton).toBeFocused(); // the focus comes back before anybody can press again
  await reubicar();
  await aceptar(page, 'Conflicto de horario', 'Ya tienes otra clase el martes de 10:20 a 11:10.');
  await expect(mover.getByLabel('Empieza')).toHaveValue('10:30');
  await expect(boton).toBeFocused();

  await teclearHora(mover.getByLabel('Empieza'), '16:00');
  await teclearHora(mover.getByLabel('Termina'), '16:50');
  await reubicar();
  await aceptar(page, 'Horario reubicado exitosamente');
  await expect(enCuadricula(page, 'Martes', 16)).toHaveAccessibleName(/^Martes, 16:00 .* 3 B/);
  await expect(enCuadricula(page, 'Martes', 12)).toHaveCount(0);
  const [aviso] = escuela.escuelas.cuenta('docente').tienda.avisos.filter(({ destinatario }) => destinatario === '7');
  expect(aviso?.Mensaje).toContain('Motivo: Junta de academia');

  const llegan = await retener(page, '**/mis-asignaciones');
  await page.getByRole('button', { name: 'Agregar clase' }).click();
  const agregar = dialogo(page, 'Agregar clase');
  await agregar.getByLabel('Día').selectOption('Viernes');
  await teclearHora(agregar.getByLabel('Empieza'), '05:00');
  await page.keyboard.press('Enter');
  await expect(agregar).toContainText('El valor más bajo es 06:00.');
  await teclearHora(agregar.getByLabel('Empieza'), '17:00');
  await teclearHora(agregar.getByLabel('Termina'), '17:50');
  await llegan();
  await expect(agregar.getByLabel('Materia y grupo')).toContainText('Matemáticas III — Grupo: 3 A (Matutino)');
  await agregar.getByRole('button', { name: 'Agregar clase' }).dblclick();
  await aceptar(page, 'Clase agregada exitosamente');
  await expect(enCuadricula(page, 'Viernes', 17)).toHaveCount(1);
  expect(horasDe(escuela, 'Viernes')).toEqual(['09:30', '10:20', '12:00', '17:00']);
});

test('the result of a change waits until the question about the next one is answered', async ({ entrarComo }) => {
  const page = await entrarComo('docente', { viewport: { width: 1366, height: 768 } });
  await page.goto(RUTA);
  const mover = dialogo(page, 'Mover clase');
  const pregunta = dialogo(page, 'Aviso de responsabilidad docente');
  const reubicar = async (hora: number, a: number) => {
    await enCuadricula(page, 'Martes', hora).click();
    await teclearHora(mover.getByLabel('Empieza'), `${a}:00`);
    await teclearHora(mover.getByLabel('Termina'), `${a}:50`);
    await mover.getByRole('button', { name: 'Reubicar clase' }).click();
    await expect(pregunta).toBeVisible();
  };
  await reubicar(12, 16);
  const semana = await retener(page, '**/horario-semanal*');
  await pregunta.getByRole('button', { name: 'Acepto la responsabilidad y reubicar' }).click();
  await expect(mover).toBeHidden();
  await reubicar(10, 17);
  await semana();
  await page.clock.runFor(6000);
  await pregunta.getByRole('button', { name: 'Cancelar' }).click();
  await aceptar(page, 'Horario reubicado exitosamente');
  await mover.getByRole('button', { name: 'Cancelar' }).click();
  await expect(enCuadricula(page, 'Martes', 16)).toHaveCount(1);
  await expect(enCuadricula(page, 'Martes', 17)).toHaveCount(0);
});

test('a change of the timetable whose answer gets lost is told as made', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('docente', TELEFONO);
  await page.goto(RUTA);
  const cambios = '/api/profesor-asistencia';
  escuela.fallar({ metodo: 'POST', ruta: `${cambios}/agregar-horario-clase`, perder: 'respuesta' });
  escuela.fallar({ metodo: 'PUT', ruta: `${cambios}/mover-horario-clase`, perder: 'respuesta' });
  await page.getByRole('button', { name: 'Agregar clase' }).click();
  const agregar = dialogo(page, 'Agregar clase');
  await teclearHora(agregar.getByLabel('Empieza'), '17:00');
  await teclearHora(agregar.getByLabel('Termina'), '17:50');
  await agregar.getByRole('button', { name: 'Agregar clase' }).click();
  await aceptar(page, 'Clase agregada exitosamente');

  await page.getByRole('button', { name: 'Mover: Matemáticas III, 3 A, Martes 09:30' }).first().click();
  const mover = dialogo(page, 'Mover clase');
  await teclearHora(mover.getByLabel('Empieza'), '16:00');
  await teclearHora(mover.getByLabel('Termina'), '16:50');
  await mover.getByRole('button', { name: 'Reubicar clase' }).click();
  await page.getByRole('button', { name: 'Acepto la responsabilidad y reubicar' }).click();
  await aceptar(page, 'Horario reubicado exitosamente');
  expect(horasDe(escuela, 'Lunes')).toContain('17:00');
  expect(horasDe(escuela, 'Martes')).toContain('16:00');
});

test('a teacher has a timetable read from a picture, and no class is created that nobody chose', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('docente', TELEFONO);
  await page.goto(RUTA);
  await page.getByRole('button', { name: 'Leer con IA' }).click();
  const escaneo = dialogo(page, 'Leer horario con IA');
  await escaneo
    .getByLabel('Imagen de tu horario')
    .setInputFiles({ name: 'horario.png', mimeType: 'image/png', buffer: Buffer.from('x') });
  await escaneo.getByRole('button', { name: 'Analizar con IA' }).click();
  await expect(escaneo).toContainText('3 clase(s) detectada(s) por la IA');
  await comprobarAccesibilidad(page);

  const leidas = escaneo.locator('tbody tr');
  const marcas = leidas.getByRole('checkbox');
  await expect(leidas.nth(0).getByLabel('Día')).toHaveValue('Miércoles');
  await expect(marcas.nth(1)).toBeDisabled();
  await leidas.nth(1).getByLabel('Materia y grupo').selectOption({ label: 'Matemáticas III - 3 B (Matutino)' });
  await expect(marcas.nth(1)).toBeChecked();

  const autorizar = async (pregunta: string) => {
    await escaneo.getByRole('button', { name: 'Autorizar y crear clases' }).click();
    await dialogo(page, pregunta).getByRole('button', { name: 'Sí, autorizar y crear' }).click();
  };
  await autorizar('¿Crear 3 clase(s)?');
  await aceptar(page, 'Aviso sobre algunas clases', 'Se crearon 2 de 3 clases.');
  await expect(marcas.nth(0)).not.toBeChecked();
  await corregirHora(leidas.nth(2).getByLabel('Empieza'));
  await teclearHora(leidas.nth(2).getByLabel('Empieza'), '18:00');
  await teclearHora(leidas.nth(2).getByLabel('Termina'), '18:50');
  await autorizar('¿Crear 1 clase(s)?');
  await aceptar(page, 'Horario creado exitosamente');
  await expect(escaneo).toBeHidden();
  expect(horasDe(escuela, 'Lunes')).toEqual(['09:30', '10:20', '12:00', '18:00']);
  expect(horasDe(escuela, 'Miércoles')).toHaveLength(4);
});
