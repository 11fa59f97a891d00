import { utils, write } from '@e965/xlsx';
import type { Locator, Page } from '@playwright/test';
import { evaluarRiesgos } from '../../local-server/tienda/riesgo/riesgo';
import { elegirCargo, paso } from './comun/cobranza';
import { leerCodigo } from './comun/correo';
import { activar, cifras, TELEFONO } from './comun/pase-lista';
import { teclear } from './comun/teclas';
import { expect, test } from './journey';
import { entrar, ocultar } from './persona';

// A school that has nothing but its administrator is set up by the screens alone.

test.use({ ahora: '2026-08-31T08:05:00' });

const PLANTEL = { escuela: 'nueva' };
const CORREO = 'elena.torres@escuela.test';

/** List as the old system printed it, with those who sign it below the students. */
const LISTA = [
  ['No.', 'No. de control', 'Alumno', 'CURP', 'Grado', 'Grupo', 'Turno'],
  [1, '261001', 'PEÑA LUNA ANA', 'PELA110514MDFXNNA1', '1°', 'A', 'MATUTINO'],
  [2, '261002', 'SOTO GIL LUIS', 'SOGL110630HDFTLSA7', '1°', 'A', 'MATUTINO'],
  [],
  ['', '', 'MTRA. ROSA DÍAZ LUNA'],
  ['', '', 'DIRECTORA DEL PLANTEL'],
];

const aviso = (page: Page, texto: string) => page.locator('.tesmor-toast', { hasText: texto });
const dialogo = (page: Page, name: string | RegExp) => page.getByRole('dialog', { name });
const boton = (donde: Page | Locator, name: string) => donde.getByRole('button', { name, exact: true });

/** Fills in the form of that name, by its labels, and saves it. */
async function llenar(page: Page, titulo: string, datos: Record<string, string>, guardar = 'Guardar') {
  const ficha = dialogo(page, titulo);
  for (const [etiqueta, valor] of Object.entries(datos)) {
    const control = ficha.getByLabel(etiqueta, { exact: true });
    if (await control.evaluate((uno) => uno.matches('select'))) await control.selectOption(valor);
    else await control.fill(valor);
  }
  await boton(ficha, guardar).click();
  await expect(ficha).toBeHidden();
}

/** Follows a link that opens beside the page, does this there, and comes back. */
async function alLado(page: Page, enlace: string, hacer: (otra: Page) => Promise<void>) {
  const [otra] = await Promise.all([page.waitForEvent('popup'), page.getByRole('link', { name: enlace }).click()]);
  await hacer(otra);
  await otra.close();
  await ocultar(page, false);
}

test('a school that begins from nothing comes to its first roll call and its first payment', async ({
  entrarComo,
  abrirPortal,
  escuela,
}) => {
  test.slow(); // it opens twenty pages
  const oficina = await entrarComo('admin', PLANTEL);

  await test.step('nobody can be enrolled yet: the form leads to where grades, groups and shifts are made', async () => {
    await oficina.goto('/admin/alumnos.html');
    await boton(oficina, 'Agregar alumno').first().click();
    const ficha = dialogo(oficina, 'Agregar nuevo alumno');
    await expect(ficha).toContainText(/Aún no hay grados.*Aún no hay grupos.*Aún no hay turnos/s);
    await alLado(oficina, 'Crear grupos', async (gestion) => {
      await boton(gestion, 'Nuevo grupo').click();
      await llenar(gestion, 'Nuevo grupo', { 'ID del grupo *': 'A', 'Nombre del Grupo *': 'A' });
      await gestion.getByRole('tab', { name: 'Grados' }).click();
      await boton(gestion, 'Nuevo grado').click();
      await llenar(gestion, 'Nuevo grado', { 'ID del Grado *': '1SEM', 'Nombre *': 'Primer Semestre' });
      await gestion.getByRole('tab', { name: 'Turnos' }).click();
      await boton(gestion, 'Nuevo turno').click();
      await llenar(gestion, 'Nuevo turno', { 'ID del turno *': 'MAT', 'Nombre del turno *': 'Matutino' });
    });
    await expect(ficha.getByLabel('Grado', { exact: true })).toContainText('Primer Semestre');
    await expect(ficha).not.toContainText('Aún no hay');
  });

  await test.step('the school year, with its first period', async () => {
    await oficina.goto('/admin/ciclos-escolares.html');
    await boton(oficina, 'Nuevo ciclo').click();
    const dias = { 'Fecha Inicio *': '2026-08-31', 'Fecha Fin *': '2027-07-09' };
    await llenar(oficina, 'Nuevo ciclo escolar', dias);
    await boton(oficina, 'Activar 2026-2027').click();
    await boton(oficina, '2026-2027').click();
    await expect(oficina.getByText('Sin períodos de evaluación')).toBeVisible(); // the form proposes the next one's number
    await boton(oficina, 'Agregar período').click();
    const periodo = dialogo(oficina, 'Nuevo período');
    await expect(periodo).toContainText('Aún no hay tipos de período.');
    await alLado(oficina, 'Crear tipos de período', async (gestion) => {
      await boton(gestion, 'Nuevo tipo de período').click();
      await llenar(gestion, 'Nuevo tipo de período', { 'Nombre *': 'Parcial' });
    });
    await expect(periodo.getByLabel('Tipo de período *')).toContainText('Parcial');
    await llenar(
      oficina,
      'Nuevo período',
      { 'Nombre del período *': 'Primer parcial', 'Fecha de inicio *': '2026-08-31', 'Fecha de fin *': '2026-10-30' },
      'Agregar',
    );
  });

  await test.step('a teacher, a subject, the assignment', async () => {
    await oficina.goto('/admin/asignaciones.html');
    await boton(oficina, 'Nueva asignación').click();
    await boton(oficina, '+ Nuevo profesor').click();
    await llenar(
      oficina,
      'Registrar nuevo profesor',
      {
        'Nombre completo *': 'Elena Torres Luna',
        'Nro. empleado *': 'EMP1',
        'Teléfono (10 dígitos) *': '5512345678',
        'Correo electrónico institucional / personal': CORREO,
      },
      'Guardar profesor',
    );
    await expect(aviso(oficina, 'Profesor registrado')).toContainText(`Entra con su correo, ${CORREO}`);
    await boton(oficina, '+ Nueva').click();
    await llenar(
      oficina,
      'Registrar nueva materia',
      { 'Nombre de la materia *': 'Álgebra', 'Clave de materia *': 'ALG-1', 'Grado / Semestre *': '1SEM' },
      'Guardar y seleccionar',
    );
    const editor = dialogo(oficina, 'Nueva asignación multi-grupo');
    await expect(editor.getByLabel('Semestre / Grado *')).toHaveValue('1SEM');
    await expect(editor.getByLabel('Materia *').getByRole('option', { selected: true })).toContainText('Álgebra');
    await editor.getByLabel('Turno principal *').selectOption('MAT');
    await editor.getByRole('checkbox', { name: '1SEM A' }).check();
    await boton(editor, 'Guardar asignación').click();
    await expect(aviso(oficina, 'Asignación procesada')).toBeVisible();
  });

  await test.step('hours at the gate, and the first class', async () => {
    await oficina.goto('/admin/horarios-plantel.html');
    await boton(oficina, 'Agregar horario').first().click();
    await llenar(oficina, 'Agregar nuevo Horario', { Grado: '1SEM', Grupo: 'A', Turno: 'MAT' });
    await oficina.goto('/admin/horarios-clases.html');
    await boton(oficina, 'Programar clase').first().click();
    const editor = dialogo(oficina, 'Programar horario de clase');
    await editor.getByLabel('Grado *').selectOption('1SEM');
    await editor.getByLabel('Grupo *').selectOption('A');
    await editor.getByLabel('Turno *').selectOption('MAT');
    await editor.getByLabel('Materia *').selectOption({ index: 1 });
    await editor.getByLabel('Docente Asignado *').selectOption({ index: 1 });
    await boton(editor, 'Validar Horario').click();
    await boton(editor, 'Confirmar y Guardar').click();
    await expect(aviso(oficina, 'Clases programadas: 5')).toBeVisible();
  });

  await test.step('the students come with the list of the old system', async () => {
    await oficina.goto('/admin/alumnos.html');
    await boton(oficina, 'Importar Excel').click();
    const panel = dialogo(oficina, 'Importar alumnos');
    await expect(panel).toBeVisible();
    const buffer = write(utils.book_new(utils.aoa_to_sheet(LISTA)), { type: 'buffer', bookType: 'xlsx' });
    await oficina.locator('#import-file-input').setInputFiles({ name: 'lista.xlsx', mimeType: '', buffer });
    await expect(panel.getByRole('row').filter({ hasText: 'Reparado' })).toHaveCount(2);
    await boton(panel, 'Importar 2 alumnos').click(); // whoever signs the list is no student
    await expect(panel).toContainText('2 alumnos importados');
  });

  async function pasarLista() {
    const docente = await abrirPortal('profesor', { ...PLANTEL, ...TELEFONO });
    await test.step('the teacher gets in as the office was told', async () => {
      await docente.goto('/profesor/login.html');
      await boton(docente, '¿Olvidaste tu contraseña?').click();
      const recuperar = dialogo(docente, 'Recuperar acceso docente');
      await recuperar.getByLabel('Correo o usuario docente').fill(CORREO);
      await docente.keyboard.press('Enter');
      await expect(recuperar.getByLabel('Código PIN')).toBeFocused();
      await recuperar.getByLabel('Código PIN').fill(await leerCodigo(escuela));
      await recuperar.getByLabel('Nueva contraseña').fill('Nueva1234');
      await docente.keyboard.press('Enter');
      await expect(docente.locator('#error-message')).toContainText('Contraseña actualizada');
      await entrar(docente, CORREO, 'Nueva1234');
      await docente.waitForURL('**/profesor/dashboard.html');
    });

    await test.step('the first roll call', async () => {
      await docente.goto('/profesor/pase-lista.html');
      await docente.locator('.clase-card').click();
      await activar(docente);
      await expect(docente.locator('.alumno-row')).toContainText([/Ana Peña Luna.*261001/s, /Luis Soto Gil.*261002/s]);
      await boton(docente, 'Todos presentes').click();
      await expect.poll(() => cifras(docente)).toEqual(['2', '0', '0', '0']);
      await boton(docente.locator('.alumno-row', { hasText: '261002' }), 'Falta').click();
      const { tienda } = escuela.escuelas.cuenta('admin', PLANTEL.escuela);
      const riesgos = () => evaluarRiesgos(tienda, [...tienda.alumnos.values()]);
      await expect.poll(() => riesgos().map(({ clases }) => clases.faltas)).toEqual([0, 1]);
      expect(riesgos().map(({ nivel }) => nivel)).toEqual(['SIN_RIESGO', 'SIN_RIESGO']); // all of one day is little
    });
  }

  async function cobrar() {
    await oficina.goto('/admin/cobranza/conceptos.html');
    await boton(oficina, 'Nuevo concepto').click();
    await llenar(oficina, 'Nuevo concepto', {
      'Código *': 'INS',
      'Monto *': '500',
      'Nombre del concepto *': 'Inscripción',
    });
    await oficina.goto('/admin/cobranza/cargos-lote.html');
    await elegirCargo(oficina, 'Inscripción - $500.00', { label: '2026-2027 (Activo)' });
    const destinatarios = paso(oficina, 'Seleccionar destinatarios');
    await destinatarios.getByLabel('Grado').selectOption('Primer Semestre');
    await boton(destinatarios, 'Previsualizar').click();
    await boton(destinatarios, 'Siguiente').click();
    await boton(oficina, 'Generar cargos').click();
    await boton(oficina, 'Sí, generar cargos').click();
    await expect(dialogo(oficina, '¡Cargos generados!')).toContainText('Cargos creados: 2');

    await oficina.goto('/admin/cobranza/corte-caja.html');
    await teclear(oficina.getByLabel('Monto inicial de caja'), '200');
    await boton(oficina, 'Abrir caja').click();
    await expect(oficina.getByRole('alert')).toContainText('El plantel no tiene cajas activas.');
    await alLado(oficina, 'Ir a Cajas', async (configuracion) => {
      await boton(configuracion, 'Nueva caja').click();
      await llenar(configuracion, 'Nueva caja', { 'Nombre *': 'Ventanilla' });
    });
    await boton(oficina, 'Abrir caja').click();
    await expect(aviso(oficina, 'Caja abierta correctamente')).toBeVisible();

    await oficina.goto('/admin/cobranza/registro-pago.html');
    await oficina.getByRole('searchbox', { name: 'Buscar alumno' }).fill('261001');
    await oficina.getByRole('searchbox', { name: 'Buscar alumno' }).press('Enter');
    await oficina.getByRole('checkbox', { name: 'Inscripción' }).check();
    await alLado(oficina, 'Crear métodos de pago', async (configuracion) => {
      await boton(configuracion, 'Nuevo método').click();
      await llenar(configuracion, 'Nuevo método de pago', { 'Código *': 'EFECT', 'Nombre *': 'Efectivo' });
    });
    await boton(oficina, 'Efectivo').click();
    await boton(oficina, 'Registrar pago').click();
    await boton(oficina, 'Sí, registrar').click();
    await expect(dialogo(oficina, '¡Pago registrado!')).toContainText('Folio: REC-000001');
  }

  await Promise.all([pasarLista(), test.step('the first payment', cobrar)]);
});
