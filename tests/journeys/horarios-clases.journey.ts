import { utils, write } from '@e965/xlsx';
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import type { HorarioClase } from '../../local-server/modelo/horarios';
import { alumnoEnClase, pedirComo } from './comun/aula';
import { recibirHoja } from './comun/hoja';
import { corregirHora } from './comun/hora';
import { contarHojas } from './comun/papel';
import { teclear, teclearHora } from './comun/teclas';
import { expect, test } from './journey';

const PAGINA = '/admin/horarios-clases.html';
const ANCHA = { viewport: { width: 1366, height: 768 } };

const dialogo = (page: Page, name: string | RegExp) => page.getByRole('dialog', { name });
const aviso = (page: Page, texto: string) => page.locator('.tesmor-toast', { hasText: texto });
const filas = (page: Page) => page.locator('#horarios tbody tr');
const filtrar = (page: Page, nombre: string, opcion: string | { label: string }) =>
  page.locator(`#filtros [name="${nombre}"]`).selectOption(opcion);

/** Opens the page with Fridays alone: all three hundred classes would take the browser long. */
async function abrir(page: Page, consulta = '') {
  await page.goto(PAGINA + consulta);
  await filtrar(page, 'dia', 'Viernes');
  await expect(filas(page).first()).toBeVisible();
}

async function verSemana(page: Page, ...clase: [grado: string, grupo: string, turno: string]) {
  const opciones = await page.locator('#parrilla-grupo select').all();
  for (const [cual, codigo] of clase.entries()) await opciones[cual]?.selectOption(codigo);
  await page.getByRole('button', { name: 'Ver horario semanal' }).click();
}

/** Has a spreadsheet read in the dialog that is open. */
async function entregarHoja(page: Page, name: string, celdas: unknown[][]) {
  const digitalizacion = dialogo(page, /^Digitalización/);
  const buffer = write(utils.book_new(utils.aoa_to_sheet(celdas)), { type: 'buffer', bookType: 'xlsx' });
  await digitalizacion.locator('input[type="file"]').setInputFiles({ name, mimeType: '', buffer });
  await digitalizacion.getByRole('button', { name: 'Analizar con IA' }).click();
  await expect(digitalizacion).toContainText(/[1-9] detectados/);
}

/** Finds the class that `docente` gives to `alumno` now, and the other classes of that group. */
function escenario(escuela: ServidorLocal) {
  const { tienda, leccion } = alumnoEnClase(escuela);
  const asignacion = tienda.asignacionDe(leccion);
  const delGrupo = (dia: string) =>
    [...tienda.horariosClase.values()].filter(
      (una) => una.Dia_Semana === dia && una.Aula === leccion.Aula && tienda.asignacionDe(una).Id_Turno === 'MAT',
    );
  return { tienda, leccion, asignacion, delGrupo };
}

test('an assignment gets its classes of the week: what clashes is not saved, what is free is there for everybody, once', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const { asignacion, delGrupo } = escenario(escuela);
  const [movida] = delGrupo('Miércoles');
  Object.assign(movida as HorarioClase, { Hora_Inicio: '16:00', Hora_Fin: '16:50' });
  const otra = await entrarComo('admin', ANCHA);
  await abrir(otra);
  await filtrar(otra, 'idMateria', asignacion.Id_Materia);
  const antes = await filas(otra).count();

  const page = await entrarComo('control', ANCHA);
  await abrir(page, `?${new URLSearchParams({ asignacion: `${asignacion.Id_Asignacion}  ` })}`);
  await expect(aviso(page, 'Asignación precargada para programación de clase')).toBeVisible();
  const editor = dialogo(page, 'Programar horario de clase');
  await expect(editor.getByLabel('Docente Asignado')).toHaveValue(asignacion.Id_Asignacion);
  await editor.getByRole('button', { name: 'Lun-Mié-Vie' }).click();
  await teclear(editor.getByLabel('Hora Inicio'), '1600');
  await teclear(editor.getByLabel('Hora Fin'), '17');
  await page.keyboard.press('Enter');
  const guardar = editor.getByRole('button', { name: 'Confirmar y Guardar' });
  await expect(editor.getByRole('alert').getByText('•')).toHaveText([/^• Miércoles: El grupo 3 A/]);
  await expect(guardar).toBeHidden();

  await editor.getByLabel('Hora Inicio').click();
  await page.keyboard.type('5:00');
  await editor.getByLabel('Hora Fin').click();
  await page.keyboard.type('05:45');
  await expect(editor.getByLabel('Hora Inicio')).toHaveValue('17:00');
  expect(await aviso(page, 'La hora de inicio debe ser menor').count()).toBe(0); // at once: notices go by themselves
  const validar = editor.getByRole('button', { name: 'Validar Horario' });
  escuela.fallar({ metodo: 'POST', ruta: '/api/horarios-clases/validar-solapamiento', estado: 500 });
  await validar.click();
  await expect(editor.getByRole('alert')).toContainText('No se pudo comprobar el horario');
  await expect(guardar).toBeHidden();
  await validar.click();
  await expect(editor).toContainText('17:00 - 17:45 (45m)');
  await editor.getByRole('button', { name: 'Mar-Jue' }).click();
  await expect(editor).toContainText('Día(s):Martes, Jueves');
  await editor.getByRole('button', { name: 'Lun-Mié-Vie' }).click();
  await comprobarAccesibilidad(page);
  await guardar.dblclick();
  await expect(aviso(page, 'Clases programadas: 3')).toBeVisible();

  await expect(filas(otra)).toHaveCount(antes + 1); // under the filters that he had set
  await expect(filas(otra).last()).toContainText('17:00 - 17:45');
  const suSemana = await pedirComo(escuela, 'docente', '/api/profesor-asistencia/horario-semanal');
  expect(JSON.stringify(suSemana)).toContain('17:45');

  await filtrar(page, 'dia', 'Lunes');
  await filtrar(page, 'idMateria', asignacion.Id_Materia);
  const nueva = filas(page).filter({ hasText: '17:00 - 17:45' });
  await nueva.getByRole('button', { name: /^Editar/ }).click();
  const edicion = dialogo(page, 'Editar horario de clase');
  await edicion.getByLabel('Aula / Espacio').fill('Lab 1');
  await edicion.getByRole('button', { name: 'Validar Horario' }).click();
  await edicion.getByRole('button', { name: 'Confirmar y Guardar' }).click();
  await expect(nueva).toContainText('Lab 1');
  await nueva.getByRole('button', { name: /^Eliminar/ }).click();
  await expect(dialogo(page, /^¿Eliminar/)).toContainText('Lunes, de 17:00 a 17:45');
  await page.getByRole('button', { name: 'Sí, eliminar' }).click();
  await expect(nueva).toHaveCount(0);
});

test('a subject of another grade is planned for those who have it, and for nobody else', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('control');
  const todas = [...tienda.asignaciones.values()];
  const ajena = todas.find((una) => tienda.materias.get(una.Id_Materia)?.Id_Grado !== una.Id_Grado);
  const propia = todas.find((una) => una !== ajena && una.Id_Materia === ajena?.Id_Materia);
  if (!ajena || !propia) throw new Error('no subject is given in two grades');
  const page = await entrarComo('control', ANCHA);
  for (const [una, otra] of [
    [ajena, propia],
    [propia, ajena],
  ] as const) {
    await abrir(page, `?${new URLSearchParams({ asignacion: una.Id_Asignacion })}`);
    const docente = dialogo(page, 'Programar horario de clase').getByLabel('Docente Asignado');
    await expect(docente).toHaveValue(una.Id_Asignacion);
    await expect(docente.locator(`option[value="${otra.Id_Asignacion}"]`)).toHaveCount(0);
  }
});

test("a group's week has every class; one is moved into the next for a while, which the audit finds, and put back", async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const { leccion } = escenario(escuela);
  const page = await entrarComo('control', ANCHA);
  await abrir(page);
  await expect(page.locator('#stat-colisiones-count')).toHaveText('0');
  await page.getByRole('tab', { name: 'Parrilla semanal' }).click();
  await verSemana(page, '1', 'C', 'VES');
  await expect(page.getByText('35 Clases')).toBeVisible();
  await expect(page.locator('.clase')).toHaveCount(35);
  await verSemana(page, '3', 'A', 'MAT');
  await expect(page.locator('.clase')).toHaveCount(42);
  await comprobarAccesibilidad(page);
  await page.emulateMedia({ media: 'print' });
  const seCorta = (una: Element) => una.scrollHeight > una.clientHeight || una.scrollWidth > una.clientWidth;
  expect(await page.getByRole('region', { name: 'Horario semanal' }).evaluate(seCorta)).toBe(false);
  expect(await contarHojas(page)).toBe(1);
  await page.emulateMedia({ media: 'screen' });

  await page.getByRole('button', { name: 'Asignar clase el jueves a las 07:00' }).click();
  const editor = dialogo(page, 'Programar horario de clase');
  await expect(editor.getByRole('checkbox', { checked: true })).toHaveAccessibleName('Jueves');
  await expect(editor.getByLabel('Hora Fin')).toHaveValue('08:00');
  await page.keyboard.press('Escape');

  const tarjeta = page.locator('.clase', { hasText: '10:20 - 11:10' }).nth(1); // Tuesday's
  await tarjeta.getByRole('button', { name: /^Ajuste temporal/ }).click();
  await page.getByLabel('Ajuste inicio:').fill('10');
  await page.getByLabel('Ajuste fin:').fill('10');
  await expect(page.getByText('Cambios: Inicio atrasado 10 min, Fin atrasado 10 min')).toBeVisible();
  await page.getByRole('button', { name: 'Aplicar' }).click();
  await expect(page.locator('.clase', { hasText: '10:30 - 11:20' })).toBeVisible();
  await expect(page.locator('#stat-colisiones-count')).toHaveText('2'); // the group, and its room
  const docente = await entrarComo('docente');
  await docente.goto('/profesor/pase-lista.html');
  await expect(docente.locator('.clase-card', { hasText: '10:30 -' })).toBeVisible();

  await page.getByRole('button', { name: 'Auditoría de colisiones' }).click();
  const auditoria = dialogo(page, 'Auditoría de colisiones horarias');
  await auditoria.getByRole('tab', { name: 'Grupos con empalme (1)' }).click();
  await expect(auditoria.getByRole('tabpanel')).toContainText('10:30 - 11:20');
  await comprobarAccesibilidad(page);
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Restaurar' }).click();
  await expect(page.locator('#stat-colisiones-count')).toHaveText('0');
  expect(leccion.Hora_Inicio).toBe('10:20');
  const aplicar = page.getByRole('button', { name: 'Aplicar' });
  await expect(aplicar).toBeVisible();
  const hasta = aplicar.waitFor({ state: 'hidden' }); // the button of the former class goes first
  escuela.fallar({ metodo: 'GET', ruta: '/api/horarios-clases/estado/:id', hasta });
  const eleccion = page.locator('#horario-clase-select');
  await page.bringToFront(); // Firefox tells a page behind another nothing of its focus
  await eleccion.focus();
  await eleccion.selectOption({ index: 20 });
  await hasta;
  await expect(aplicar).toBeVisible();
  await page.getByRole('button', { name: 'Auditoría de colisiones' }).click();
  await expect(auditoria.getByRole('tabpanel', { name: /^Grupos/ })).toContainText('¡Sin colisiones detectadas!');
});

test('a week in a spreadsheet becomes classes, once what nobody knows has been chosen', async ({
  entrarComo,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('control', ANCHA);
  await abrir(page);
  await page.getByRole('button', { name: 'Digitalizar con IA' }).click();
  const digitalizacion = dialogo(page, /^Digitalización/);
  const plantilla = await recibirHoja(page, () =>
    digitalizacion.getByRole('button', { name: /^Descargar plantilla/ }).click(),
  );
  expect(plantilla.nombre).toBe('Plantilla_Horarios_Clases_TESMOR.xlsx');
  const [titulos = []] = plantilla.filas;
  const entregar = (name: string) =>
    entregarHoja(page, name, [
      titulos,
      ['16:00 - 16:50', 'Inglés III', 'RECESO', 'Ecosistemas\nProf. Nadie\nLab 3'],
      ['16:50 - 17:40', 'Alquimia'],
    ]);
  const autorizar = digitalizacion.getByRole('button', { name: 'Autorizar e implementar en lote' });
  await entregar('horario.xlsx');
  await autorizar.click();
  await expect(aviso(page, 'Hay 1 fila(s) sin materia asignada')).toBeVisible();
  await digitalizacion.getByRole('button', { name: 'Descartar la fila 3' }).click();
  await autorizar.click();
  await expect(aviso(page, 'Hay 2 fila(s) sin grupo asignado')).toBeVisible();
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Seguir escribiendo' }).click();
  await digitalizacion.getByRole('button', { name: 'Descartar y volver a cargar' }).click();

  const elegirDocente = () =>
    digitalizacion
      .locator('tbody tr')
      .nth(1)
      .getByLabel('Docente')
      .selectOption({ label: 'Dulce María Cortés Herrera' });
  await entregar('Horario 3A matutino.xlsx');
  await expect(digitalizacion).toContainText('Elige quién es «Prof. Nadie».');
  await elegirDocente();
  await expect(digitalizacion).toContainText('2 válidos');
  await comprobarAccesibilidad(page);
  const tercera = digitalizacion.locator('tbody tr').last();
  await tercera.getByLabel('Materia').selectOption({ label: 'Ecosistemas' });
  await autorizar.click();
  await expect(aviso(page, 'Fila 3: Elige un docente')).toBeVisible();
  await tercera.getByLabel('Docente').selectOption({ index: 1 });
  await expect(digitalizacion).toContainText('3 válidos');
  const pregunta = dialogo(page, '¿Autorizar implementación en lote?');
  const aceptar = pregunta.getByRole('button', { name: 'Sí, autorizar e implementar' });
  const queTrae = dialogo(page, '¿Qué trae el archivo?');
  await autorizar.click();
  await expect(queTrae).toContainText('En Tercer Semestre A Matutino ya hay también');
  await comprobarAccesibilidad(page);
  await page.keyboard.press('Enter'); // in haste
  await queTrae.getByRole('button', { name: 'Solo una parte quedan 45 clases, con las otras 42' }).click();
  await expect(pregunta).toContainText('Tercer Semestre A Matutino 42 45');
  await aceptar.click();
  await expect(dialogo(page, '¡Implementación exitosa!')).toContainText('3 horarios de clase');
  await page.keyboard.press('Escape');
  await filtrar(page, 'idGrado', '3');
  await filtrar(page, 'dia', 'Miércoles');
  await filtrar(page, 'idMateria', { label: 'Ecosistemas' });
  await expect(filas(page).filter({ hasText: 'Lab 3' })).toContainText('16:00 - 16:50');

  await page.getByRole('button', { name: 'Digitalizar con IA' }).click();
  await entregar('Horario 3A matutino.xlsx');
  await elegirDocente();
  await digitalizacion.getByRole('button', { name: 'Descartar la fila 3' }).click();
  await autorizar.click();
  await queTrae.getByRole('button', { name: 'La semana completa quedan 2 clases, sin las otras 43' }).dblclick();
  await expect(pregunta).toContainText('Tercer Semestre A Matutino 45 2');
  await aceptar.click();
  await expect(dialogo(page, '¡Implementación exitosa!')).toContainText('2 horarios de clase');
  await page.keyboard.press('Escape');
  await page.getByRole('tab', { name: 'Parrilla semanal' }).click();
  await verSemana(page, '3', 'A', 'MAT');
  await expect(page.getByText('2 Clases')).toBeVisible();
});

test('next year’s timetable goes into next year, though the office has given both years one name', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('control');
  const [actual] = tienda.ciclos.slice(-1);
  if (!actual) throw new Error('there is no school year');
  tienda.ciclos.push({ ...actual, Id_Ciclo: 'C-NUEVO', Fecha_Inicio: '2027-08-23', Fecha_Fin: '2028-07-14' });
  const semana = (ciclo: string) =>
    [...tienda.horariosClase.values()].filter((una) => tienda.asignacionDe(una).Periodo_Escolar === ciclo);
  const antes = semana(actual.Id_Ciclo);
  const page = await entrarComo('control', ANCHA);
  await abrir(page);
  await page.getByRole('button', { name: 'Digitalizar con IA' }).click();
  await entregarHoja(page, 'Horario 3A matutino.xlsx', [
    ['Hora', 'Lunes'],
    ['08:40 - 09:30', 'Inglés III'],
    ['09:30 - 10:20', 'Ecosistemas'],
  ]);
  await page.getByRole('button', { name: 'Autorizar e implementar en lote' }).click();
  await dialogo(page, '¿Para qué ciclo es este horario?')
    .getByRole('button', { name: 'del 23 de agosto de 2027' })
    .dblclick();
  await expect(dialogo(page, '¿Autorizar implementación en lote?')).toContainText('Tercer Semestre A Matutino 0 2');
  await page.getByRole('button', { name: 'Sí, autorizar e implementar' }).click();
  await expect(dialogo(page, '¡Implementación exitosa!')).toContainText('2 horarios de clase');
  expect(semana('C-NUEVO')).toHaveLength(2);
  expect(semana(actual.Id_Ciclo)).toEqual(antes);
});

test("a teacher's week of one subject is entered in one go, and never twice", async ({
  entrarComo,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('control');
  await abrir(page);
  await page.getByRole('button', { name: 'Asistente semanal' }).click();
  const asistente = dialogo(page, 'Asistente de inyección de agenda escolar');
  await asistente.getByLabel('Profesor asignado:').selectOption({ index: 1 });
  await asistente.getByLabel('Materia curricular:').selectOption({ label: 'Ecosistemas (ECO-304)' });
  await teclear(asistente.getByLabel('Grupo:'), 'a ');
  await teclear(asistente.getByLabel('Aula por defecto:'), 'A-301');
  await asistente.getByRole('button', { name: 'Prellenar 4 módulos (Lun a Jue)' }).click();
  const aulas = asistente.getByLabel('Aula', { exact: true });
  await teclear(aulas.last(), 'A-302');
  for (const [lugar, aula] of ['A-301', 'A-301', 'A-301', 'A-302'].entries())
    await expect(aulas.nth(lugar)).toHaveValue(aula);
  const inyectar = asistente.getByRole('button', { name: 'Validar e inyectar agenda' });
  await teclearHora(asistente.getByLabel('Hora inicio').first(), '02:15');
  await inyectar.click();
  await expect(asistente.getByRole('alert')).toContainText('Ninguna clase empieza antes de las 06:00.');
  await teclearHora(asistente.getByLabel('Hora inicio').first(), '10:15');
  await inyectar.click();
  await expect(asistente.getByRole('alert')).toContainText('Fallo en inyección: Lunes: ');
  await comprobarAccesibilidad(page);
  await corregirHora(asistente.getByLabel('Hora inicio').first());
  for (const [lugar, inicio] of (await asistente.getByLabel('Hora inicio').all()).entries()) {
    await teclearHora(inicio, '18:00');
    await teclearHora(asistente.getByLabel('Hora fin').nth(lugar), '18:50');
  }
  await inyectar.click();
  await expect(aviso(page, 'Agenda inyectada exitosamente: 4 módulos creados')).toBeVisible();
  await page.getByRole('button', { name: 'Asistente semanal' }).click();
  await inyectar.click();
  await expect(aviso(page, 'Agenda inyectada exitosamente: 0 módulos creados')).toBeVisible();
});
