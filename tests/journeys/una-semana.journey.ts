import { utils, write } from '@e965/xlsx';
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { recibirHoja } from './hoja';
import { expect, test } from './journey';
import { abrirClase, activar, cifras, tarjeta } from './pase-lista';

// A school week in which staff and teachers work together: what one does, the others see, with the same figures.

const aviso = (page: Page, texto: string) => page.locator('.tesmor-toast', { hasText: texto });
const dialogo = (page: Page, name: string | RegExp) => page.getByRole('dialog', { name });

function nombreDe({ escuelas }: ServidorLocal, usuario: string): string {
  const { persona } = escuelas.cuenta(usuario).cuenta;
  if (!('Nombre_Completo' in persona)) throw new Error(`${usuario} has no full name`);
  return persona.Nombre_Completo;
}

test.describe('Monday', () => {
  test.use({ ahora: '2026-10-12T10:20:00' });

  const LISTA = [
    ['Matrícula', 'Apellido paterno', 'Apellido materno', 'Nombre(s)', 'CURP', 'Sexo'],
    ['00269001', 'PEÑA', 'LUNA', 'ANA', 'PELA110514MDFXNNA1', 'M'],
    ['00269002', 'SOTO', 'GIL', 'LUIS', 'SOGL110630HDFTLSA7', 'H'],
    ['00269003', 'DÍAZ', 'PAZ', 'IVÁN', 'DIPI1101', 'H'],
    ['00269004', 'RÍOS', 'VEGA', 'MARTA', '', 'M'],
  ];

  test('a new group gets its students, subject, teacher and hours, and he finds the class on his home', async ({
    entrarComo,
    escuela,
  }) => {
    const oficina = await entrarComo('control');
    const docente = await entrarComo('docente');
    await docente.goto('/profesor/dashboard.html');
    await expect(docente.locator('#clases-hoy article')).toHaveCount(3);

    await test.step('the good rows of a spreadsheet are enrolled, the faulty ones named', async () => {
      await oficina.goto('/admin/alumnos.html');
      await oficina.getByRole('button', { name: 'Importar Excel' }).click();
      const panel = dialogo(oficina, 'Importar alumnos');
      const buffer = write(utils.book_new(utils.aoa_to_sheet(LISTA)), { type: 'buffer', bookType: 'xlsx' });
      await oficina.locator('#import-file-input').setInputFiles({ name: 'nuevos.xlsx', mimeType: '', buffer });
      await panel.getByLabel('Grado...').selectOption('2');
      await panel.getByLabel('Grupo...').selectOption('B');
      await panel.getByLabel('Turno...').selectOption('MAT');
      await expect(panel.getByRole('row').filter({ hasText: 'Conflicto' })).toContainText(['DÍAZ PAZ', 'RÍOS VEGA']);
      await panel.getByRole('button', { name: 'Importar 2 alumnos válidos' }).click();
      await oficina.getByRole('button', { name: /^Sí, importar/ }).click();
      await expect(panel).toContainText('2 alumnos importados');
      await expect(panel).toContainText('Fila 4 (00269003)');
    });

    await test.step('the group has its hours at the gate', async () => {
      await oficina.goto('/admin/horarios-plantel.html');
      await oficina.getByRole('button', { name: 'Agregar horario' }).click();
      const editor = dialogo(oficina, 'Agregar nuevo Horario');
      await editor.getByLabel('Grado').selectOption('2');
      await editor.getByLabel('Grupo').selectOption('B');
      await editor.getByLabel('Turno').selectOption('MAT');
      await editor.getByRole('button', { name: 'Lun-Vie' }).click();
      await editor.getByRole('button', { name: 'Guardar' }).click();
      await expect(aviso(oficina, 'Horarios creados: 5')).toBeVisible();
    });

    await test.step('a new subject is given to the teacher', async () => {
      await oficina.goto('/admin/asignaciones.html');
      await oficina.getByRole('button', { name: 'Nueva materia' }).click();
      const materia = dialogo(oficina, 'Registrar nueva materia');
      await materia.getByLabel('Nombre de la materia *').fill('Robótica');
      await materia.getByLabel('Clave de materia *').fill('ROB-201');
      await materia.getByLabel('Grado / Semestre *').selectOption('2');
      await materia.getByRole('button', { name: 'Guardar y seleccionar' }).click();
      await expect(aviso(oficina, 'Materia registrada')).toBeVisible();
      await oficina.getByRole('button', { name: 'Nueva asignación' }).click();
      const editor = dialogo(oficina, 'Nueva asignación multi-grupo');
      await editor.getByLabel('Profesor *').selectOption({ label: nombreDe(escuela, 'docente') });
      await editor.getByLabel('Semestre / Grado *').selectOption('2');
      await editor.getByLabel('Materia *').selectOption({ label: 'Robótica (ROB-201)' });
      await editor.getByLabel('Turno principal *').selectOption('MAT');
      await editor.getByLabel('2° B').check();
      await editor.getByRole('button', { name: 'Guardar asignación' }).click();
      await expect(aviso(oficina, 'Asignación procesada')).toBeVisible();
      await oficina.getByRole('button', { name: 'Programar horario: Robótica' }).click();
    });

    await test.step('its hour must be free for him', async () => {
      const editor = dialogo(oficina, 'Programar horario de clase');
      await editor.getByLabel('Lunes').check();
      await editor.getByLabel('Hora Inicio').fill('12:00');
      await editor.getByLabel('Hora Fin').fill('12:50');
      await editor.getByRole('button', { name: 'Validar Horario' }).click();
      await expect(editor.getByRole('alert')).toContainText('Lunes');
      await editor.getByLabel('Hora Inicio').fill('12:50');
      await editor.getByLabel('Hora Fin').fill('13:40');
      await editor.getByRole('button', { name: 'Validar Horario' }).click();
      await editor.getByRole('button', { name: 'Confirmar y Guardar' }).click();
      await expect(aviso(oficina, 'Clases programadas: 5')).toBeVisible();
      await expect(oficina.locator('#stat-colisiones-count')).toHaveText('0');
    });

    await test.step('the teacher sees the class and its students', async () => {
      await docente.getByRole('button', { name: 'Actualizar' }).click();
      const clase = docente.locator('#clases-hoy article').filter({ hasText: 'Robótica' });
      await expect(clase).toContainText('12:50');
      await expect(docente.locator('#clases-hoy article')).toHaveCount(4);
      await docente.goto('/profesor/pase-lista.html');
      await tarjeta(docente, '12:50').click();
      await expect(docente.locator('.alumno-row')).toContainText(['PEÑA LUNA ANA', 'SOTO GIL LUIS']);
      await docente.goto('/profesor/horario.html');
      await expect(docente.locator('[data-dia="Lunes"][data-hora="12"]', { hasText: 'Robótica' })).toBeVisible();
    });
  });
});

test.describe('Wednesday', () => {
  test.use({ ahora: '2026-10-14T10:20:00' });

  /** Today's figures in the head's reports, of the gate and of the lessons. */
  async function leerReportes(page: Page) {
    const numero = async (id: string) => Number.parseFloat((await page.locator(`#${id}`).textContent()) ?? '');
    await page.getByRole('button', { name: 'Actualizar datos' }).click();
    await expect(page.locator('#loading-overlay')).toBeHidden();
    const enPuerta = await numero('kpi-plantel-faltas');
    await page.getByRole('tab', { name: 'Clases y materias' }).click();
    await expect(page.locator('#loading-overlay')).toBeHidden();
    await expect(page.locator('#kpi-clases-faltas')).toHaveText(/\d/);
    const [enClase, justificadas] = [await numero('kpi-clases-faltas'), await numero('kpi-clases-justificados')];
    await page.getByRole('tab', { name: 'Plantel escolar' }).click();
    return { enPuerta, enClase, justificadas };
  }

  test('an absence is explained by the teacher and approved by the office: every screen and sheet says so', async ({
    entrarComo,
    escuela,
    pasarMinutos,
  }) => {
    const nombre = nombreDe(escuela, 'alumno');
    const docente = await entrarComo('docente');
    const oficina = await entrarComo('control');
    const direccion = await entrarComo('direccion');
    const suya = docente.locator('.alumno-row', { hasText: nombre });

    await test.step('he is missing in class', async () => {
      await abrirClase(docente);
      await activar(docente);
      await docente.getByRole('button', { name: 'Todos presentes' }).click();
      await suya.getByRole('button', { name: 'Falta', exact: true }).click();
      await pasarMinutos(2 / 60);
      await expect(docente.getByText('Guardado', { exact: true })).toBeVisible();
      expect(await cifras(docente)).toEqual(['27', '1', '0', '0']);
    });
    await direccion.goto('/admin/reportes-estadisticas.html');
    await direccion.getByRole('button', { name: 'Hoy' }).click();
    await expect(direccion.locator('#kpi-plantel-dias')).toHaveText('1');
    const antes = await leerReportes(direccion);

    await test.step('the teacher explains it, the office approves', async () => {
      await docente.goto('/profesor/alumnos.html');
      await docente.getByRole('button', { name: 'Tercer Semestre - A' }).click();
      await docente.getByRole('button', { name: nombre, exact: true }).click();
      await docente.getByRole('button', { name: 'Justificar falta' }).click();
      await docente.getByLabel('Motivo principal').selectOption('Cita médica');
      await docente.getByLabel('Fecha a justificar').fill('2026-10-14');
      await docente.getByRole('button', { name: 'Guardar justificación' }).click();
      await expect(aviso(docente, 'Justificación registrada')).toBeVisible();
      await oficina.goto('/admin/justificaciones.html');
      const solicitud = oficina.locator('#justificaciones tbody tr').filter({ hasText: nombre }).first();
      await solicitud.getByRole('button', { name: 'Aprobar' }).click();
      await oficina.getByRole('dialog').getByRole('button', { name: 'Aprobar' }).click();
      await expect(solicitud).toContainText('Aprobada');
    });

    await test.step('the reports count it as justified, at the gate and in class', async () => {
      const despues = await leerReportes(direccion);
      expect(despues.enPuerta).toBe(antes.enPuerta - 1);
      expect(despues.enClase + despues.justificadas).toBe(antes.enClase + antes.justificadas);
      expect(despues.enClase).toBeLessThan(antes.enClase);
    });

    await test.step("the day's records say the same", async () => {
      await oficina.goto('/admin/gestionar-asistencia.html');
      await oficina.getByLabel('Búsqueda').fill(nombre);
      await expect(oficina.getByRole('row', { name: nombre })).toContainText('Justificad');
    });

    await test.step("so do the teacher's roll, report and spreadsheet", async () => {
      await abrirClase(docente);
      await expect(suya).toContainText('Justificad');
      await docente.goto('/profesor/reporte-asistencia.html');
      await docente.getByLabel('Clase', { exact: true }).selectOption('Matemáticas III — 3 A, Miércoles 10:20');
      await docente.getByLabel('Del día').fill('2026-10-14');
      await docente.getByLabel('Al día').fill('2026-10-14');
      await docente.getByRole('button', { name: 'Generar reporte' }).click();
      await expect(docente.locator('#stat-ausentes')).toHaveText('0');
      await expect(docente.locator('#stat-porcentaje')).toHaveText('100%');
      const { filas } = await recibirHoja(docente, () => docente.getByRole('button', { name: 'Excel' }).click());
      expect(filas[6]).toEqual([27, 0, 0, 1, '100%']);
    });
  });
});
