import { idClase } from '../../local-server/tienda/asistencia/id-de-clase';
import { leerCifra } from './comun/cifras';
import { recibirHoja } from './comun/hoja';
import { acompanar } from './comun/recorrido';
import { revisar, TELEFONO } from './comun/revision';
import { teclearDia } from './comun/teclas';
import { exigirNinguna, expect, test } from './journey';

const REPORTE = '/profesor/reporte-asistencia.html';
const CLASE = 'Matemáticas III — 3 A, Lunes 09:30';

test('at the end of the month a teacher hands in a class’s attendance, on paper and as a spreadsheet', async ({
  entrarComo,
}) => {
  const page = await entrarComo('docente');
  const toast = page.locator('.tesmor-toast');
  const filas = page.locator('#tabla-alumnos tbody tr');
  const generar = async (desde: string, hasta: string) => {
    await teclearDia(page.getByLabel('Del día'), desde);
    await teclearDia(page.getByLabel('Al día'), hasta);
    await page.getByRole('button', { name: 'Generar reporte' }).click();
  };
  await page.goto(REPORTE);
  await page.getByRole('button', { name: 'Generar reporte' }).click();
  await expect(toast).toHaveText('Selecciona una clase');
  const clase = page.getByLabel('Clase', { exact: true });
  await clase.selectOption('Matemáticas III — 3 A');
  await generar('2026-09-01', '2026-09-30');
  await expect(page.locator('#reporte-clase')).toHaveText('Matemáticas III — 3 A, todas sus horas (Matutino)');
  await expect(filas).toHaveCount(28);
  const enTotal = await leerCifra(page.locator('#stat-presentes'));
  await clase.selectOption(CLASE);
  await generar('2026-09-01', '2026-09-30');
  await expect(filas).toHaveCount(28);
  await expect(page.locator('#reporte-clase')).toHaveText(CLASE);
  await expect(page.locator('#reporte-periodo')).toHaveText('Del 01/09/2026 al 30/09/2026');
  for (const grafica of ['tendencia', 'distribucion']) await expect(page.locator(`#chart-${grafica}`)).toBeVisible();
  await page.getByPlaceholder('Buscar alumno...').fill('zamora');
  await expect(filas).toHaveCount(1);
  await expect(filas).toContainText('28');

  await page.emulateMedia({ media: 'print' });
  await expect(page.getByRole('navigation')).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Imprimir' })).toBeHidden();
  await expect(page.locator('#tabla-alumnos thead')).toHaveCSS('display', 'table-header-group');
  await page.emulateMedia({ media: null });

  const enHoja = async () => {
    const { nombre, filas: hoja } = await recibirHoja(page, () => page.getByRole('button', { name: 'Excel' }).click());
    expect(nombre).toBe('Reporte_Asistencia_Matemáticas_III_3_A_Lunes_09-30_2026-10-13.xlsx');
    return hoja;
  };
  const presentes = Number(await page.locator('#stat-presentes').textContent());
  expect(enTotal).toBeGreaterThan(presentes * 8); // it has twelve hours in the week
  const hoja = await enHoja();
  expect(hoja[1]).toEqual(['Materia: Matemáticas III', undefined, 'Grupo: 3 A, Lunes 09:30']);
  expect(hoja[6]?.[0]).toBe(presentes);
  expect(hoja.slice(10)).toHaveLength(28);

  await page.context().setOffline(true);
  await generar('2026-10-01', '2026-10-13');
  await expect(toast).toContainText(['Mostrando reporte almacenado en caché local']);
  await expect(page.locator('#reporte-periodo')).toHaveText('Del 01/09/2026 al 30/09/2026');
  expect((await enHoja())[2]?.[2]).toBe('Período: 2026-09-01 a 2026-09-30');
});

test('the report of one class is found by its address; another address leads back home', async ({
  entrarComo,
  escuela,
}) => {
  /** Finds the report of last Tuesday's class at a school. */
  function buscar(nombre?: string) {
    const { tienda, cuenta } = escuela.escuelas.cuenta('docente', nombre);
    if (cuenta.portal !== 'profesor') throw new Error('docente is no teacher');
    const horario = tienda.horariosDe(cuenta.persona.Id_Profesor).find(({ Dia_Semana }) => Dia_Semana === 'Martes');
    const dada = idClase(horario?.Id_Horario_Clase ?? 0, '2026-10-06');
    return { direccion: `/profesor/reporte.html?idClase=${dada}`, profesor: cuenta.persona.Nombre_Completo };
  }
  const { direccion, profesor } = buscar();
  const page = await entrarComo('docente');
  await page.goto(direccion);
  await expect(page.locator('#tabla-body tbody tr')).toHaveCount(28);
  await expect(page.locator('#fecha-clase')).toHaveText('06/10/2026');
  await expect(page.getByText('ORVIC 318 · 2026')).toBeVisible();
  const { nombre, filas } = await recibirHoja(page, () => page.getByRole('button', { name: 'Excel' }).click());
  expect(nombre).toBe('Reporte_Clase_Matemáticas_III_3_A_2026-10-06.xlsx');
  expect(filas[4]).toEqual(['Profesor', profesor, '', 'Fecha', '06/10/2026']);

  escuela.estorbar(({ camino }) => (camino.includes('profesor-reportes') ? { perder: 'peticion' } : undefined));
  await page.reload();
  await expect(page.locator('.tesmor-toast')).toContainText('Reporte cargado desde almacenamiento local');
  await expect(page.locator('#fecha-clase')).toHaveText('06/10/2026');
  escuela.estorbar(() => undefined);

  await page.goto('/profesor/reporte.html?idClase=7');
  await expect(page.getByRole('heading', { name: 'Error al cargar el reporte' })).toBeVisible();
  await expect(page.getByText('HTTP 404')).toBeVisible();
  await page.goto('/profesor/reporte.html');
  await expect(page.getByText('Clase no especificada')).toBeVisible();
  await page.getByRole('button', { name: 'Entendido' }).click();
  await page.waitForURL('**/profesor/dashboard.html');

  const conMarcas = await entrarComo('docente', { escuela: 'marcas', ...TELEFONO });
  const enCalma = await acompanar(conMarcas);
  await conMarcas.goto(buscar('marcas').direccion);
  await expect(conMarcas.locator('#tabla-body tbody tr').first()).toBeVisible();
  await enCalma();
  exigirNinguna(await revisar(conMarcas));
});
