import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import type { Alumno } from '../../local-server/modelo/tipos';
import { asignarClase } from '../../local-server/tienda/personas/padron';
import { ponerTutorPrincipal } from '../../local-server/tienda/tutores/padron';
import { recibirHoja } from './comun/hoja';
import { retener } from './comun/retener';
import { expect, test } from './journey';

const PRIMERO_A = { Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' };
const TERCERO_B = { Id_Grado: '3', Id_Grupo: 'B', Id_Turno: 'MAT' };

const padronDe = (escuela: ServidorLocal) => escuela.escuelas.cuenta('control').tienda;

const lista = (page: Page) => page.locator('#alumnos');
const fila = (page: Page, { Nro_de_Control }: Alumno) =>
  lista(page).getByRole('row').filter({ hasText: Nro_de_Control.trim() });
const aviso = (page: Page) => page.locator('.tesmor-toast').last();
const pregunta = (page: Page) => page.locator('.swal2-popup');

const consultas = ({ peticiones }: ServidorLocal) => peticiones.filter(({ camino }) => camino === '/api/alumnos');

async function abrir(page: Page, { grado = '', grupo = '' } = {}) {
  await page.goto('/admin/alumnos.html');
  await expect(lista(page)).toContainText('Aplica filtros para consultar alumnos');
  await expect(page.getByLabel('Todos los grados')).toContainText('Tercer Semestre');
  if (grado) await page.getByLabel('Todos los grados').selectOption(grado);
  if (grupo) await page.getByLabel('Todos los grupos').selectOption(grupo);
}

test('who was left without a class is found in red, and is in the new class at once', async ({
  entrarComo,
  escuela,
}) => {
  const tienda = padronDe(escuela);
  const [alumno] = tienda.alumnosDe(PRIMERO_A);
  if (!alumno) throw new Error('the class is empty');
  alumno.Estado_Alu = 'Huerfano';
  const page = await entrarComo('control');
  await abrir(page);
  expect(consultas(escuela)).toHaveLength(0);
  await page.getByRole('button', { name: '3 Huérfanos' }).click();
  await expect(fila(page, alumno)).toHaveClass('is-alert');
  await expect(page.getByRole('radio', { name: 'Huérfanos' })).toBeChecked();

  await fila(page, alumno).getByRole('button', { name: 'Reasignar grupo y turno' }).click();
  const ficha = page.getByRole('dialog', { name: 'Reasignar alumno huérfano' });
  await ficha.getByRole('button', { name: 'Reasignar y activar' }).click();
  await expect(ficha).toContainText('Falta este dato.');
  await ficha.getByLabel('Grado destino').selectOption('3');
  await ficha.getByLabel('Grupo destino').selectOption('B');
  await ficha.getByLabel('Turno destino').selectOption('MAT');
  await ficha.getByRole('button', { name: 'Reasignar y activar' }).click();
  await expect(aviso(page)).toContainText('Alumno reasignado');
  await expect(page.getByRole('button', { name: '2 Huérfanos' })).toBeVisible();
  await expect(fila(page, alumno)).toHaveCount(0);
  expect(tienda.alumnosDe(TERCERO_B)).toContain(alumno);

  const solos = [...tienda.alumnos.values()].filter(({ Id_Alumnado }) => !tienda.tutoresDe(Id_Alumnado).length);
  const enPrimero = solos.filter(({ Id_Grado }) => Id_Grado === '1');
  await page.getByText('Sin tutor asignado').click();
  await expect(lista(page).locator('tbody tr')).toHaveCount(solos.length);
  await page.getByLabel('Todos los grados').selectOption('1');
  await expect(lista(page).locator('tbody tr')).toHaveCount(enPrimero.length);
});

test('a new student is saved with the mother, who stays herself when an aunt takes her place in the form', async ({
  entrarComo,
  escuela,
}) => {
  const tienda = padronDe(escuela);
  const [otro] = tienda.alumnosDe(PRIMERO_A);
  const page = await entrarComo('control');
  await page.goto('/admin/alumnos.html?action=nuevo');
  const ficha = page.getByRole('dialog', { name: 'Agregar nuevo alumno' });
  await expect(ficha.getByLabel('No. Control')).toBeFocused();
  await ficha.getByLabel('No. Control').fill(otro?.Nro_de_Control ?? '');
  await ficha.getByLabel('CURP Alumno').fill(' nuas120305mdfxvf0');
  await ficha.getByLabel('Nombre Completo').fill('Núñez Ávila Sofía');
  await ficha.getByLabel('Sexo').selectOption('M');
  await ficha.getByLabel('Grado').selectOption('1');
  await ficha.getByLabel('Grupo').selectOption('A');
  await ficha.getByLabel('Turno').selectOption('MAT');
  await ficha.getByLabel('Nombre(s)', { exact: true }).fill('Rosa María');
  await ficha.getByLabel('Apellido Paterno', { exact: true }).fill('Ávila');
  await ficha.getByLabel('Teléfono (Celular)').fill('55 1234 5678');
  const guardar = ficha.getByRole('button', { name: 'Guardar registro' });
  await guardar.click();
  await expect(ficha).toContainText('Debe tener 18 caracteres; van 17.');
  expect(consultas(escuela)).toHaveLength(0);

  await ficha.getByLabel('CURP Alumno').fill('nuas12o3o5mdfxvf09');
  await expect(ficha.getByLabel('CURP Alumno')).toHaveValue('NUAS120305MDFXVF09');
  await guardar.click();
  await expect(pregunta(page)).toContainText('Atención');
  await expect(pregunta(page)).toContainText(`es de ${otro?.Nombre_Completo}`);
  await pregunta(page).getByRole('button', { name: 'Aceptar' }).click();
  await expect(ficha.getByLabel('Nombre Completo')).toHaveValue('Núñez Ávila Sofía');
  await ficha.getByLabel('No. Control').fill('A777');
  await guardar.click();
  await expect(aviso(page)).toContainText('Alumno registrado correctamente');
  await lista(page).getByRole('row', { name: 'Sofía Núñez Ávila' }).getByRole('button', { name: 'Editar' }).click();
  const correccion = page.getByRole('dialog', { name: 'Editar alumno' });
  await expect(correccion.getByLabel('Nombre Completo')).toHaveValue('NÚÑEZ ÁVILA SOFÍA');
  await correccion.getByLabel('Nombre(s)', { exact: true }).fill('Rosa Elena');
  await correccion.getByRole('button', { name: 'Guardar registro' }).click();
  await expect(aviso(page)).toContainText('Alumno actualizado correctamente');

  await page.goto('/admin/tutores.html');
  await page.getByPlaceholder('Teléfono tutor...').fill('5512345678');
  for (const quien of ['ROSA MARÍA', 'ROSA ELENA'])
    await expect(page.locator('#tutores').getByRole('row', { name: `${quien} ÁVILA 5512345678` })).toContainText(
      'Ver (1)',
    );
});

test('a telephone that is written for the mother never becomes the father’s, whom a colleague puts in her place', async ({
  entrarComo,
  escuela,
}) => {
  const tienda = padronDe(escuela);
  const [alumno] = tienda.alumnosDe(PRIMERO_A);
  if (!alumno) throw new Error('the class is empty');
  const poner = (Nombre: string, Telefono: string) =>
    ponerTutorPrincipal(tienda, alumno, { Nombre, ApPaterno: 'Soto', ApMaterno: '', CURP: '', Email: '', Telefono });
  poner('Rosa', '5511112222');
  const page = await entrarComo('control');
  await abrir(page, { grado: '1', grupo: 'A' });
  await fila(page, alumno).getByRole('button', { name: 'Editar' }).click();
  const ficha = page.getByRole('dialog', { name: 'Editar alumno' });
  const telefono = ficha.getByLabel('Teléfono (Celular)');
  await telefono.fill('5533334444');
  await ficha.getByLabel('Domicilio').fill('Reforma 1');
  const pedro = poner('Pedro', '5522223333');
  const guardar = ficha.getByRole('button', { name: 'Guardar registro' });
  await guardar.click();
  await expect(ficha).toContainText('ahora es Pedro Soto 5522223333.');
  await expect(ficha).toContainText('Lo que cambiaste del anterior (5533334444) se corrige en Tutores.');
  await guardar.click(); // without having read that
  await expect(aviso(page)).toContainText('Alumno actualizado correctamente');
  expect([pedro.Telefono, alumno.Domicilio]).toEqual(['5522223333', 'REFORMA 1']);

  await fila(page, alumno).getByRole('button', { name: 'Editar' }).click();
  await ficha.getByLabel('Domicilio').fill('Reforma 2');
  poner('Rosa', '5511112222');
  await guardar.click();
  await expect(ficha).toBeHidden();
  expect([tienda.tutoresDe(alumno.Id_Alumnado)[0]?.Nombre, alumno.Domicilio]).toEqual(['Rosa', 'REFORMA 2']);
});

test('a slow server opens the record and shows the list that were asked for last', async ({ entrarComo, escuela }) => {
  const tienda = padronDe(escuela);
  const [lento, otro] = tienda.alumnosDe(PRIMERO_A);
  if (!lento || !otro) throw new Error('the class is empty');
  const page = await entrarComo('control');
  await abrir(page, { grado: '1', grupo: 'A' });
  const llega = await retener(page, `**/api/alumnos/${lento.Nro_de_Control.trim()}`);
  await fila(page, lento).getByRole('button', { name: 'Ver detalles' }).click();
  await fila(page, otro).getByRole('button', { name: 'Editar' }).click();
  const ficha = page.getByRole('dialog', { name: 'Editar alumno' });
  await expect(ficha.getByLabel('Nombre Completo')).toBeFocused();
  await llega();
  await expect(ficha.getByLabel('No. Control')).toHaveValue(otro.Nro_de_Control.trim());
  await expect(page.getByRole('dialog')).toHaveCount(1);
  await ficha.getByRole('button', { name: 'Cancelar' }).click();

  const llegaLaLista = await retener(page, '**/api/alumnos?*');
  await page.getByLabel('Todos los grupos').selectOption('B');
  await page.getByRole('button', { name: 'Limpiar', exact: true }).click();
  await llegaLaLista();
  await expect(lista(page)).toContainText('Aplica filtros para consultar alumnos');
  await expect(lista(page).getByRole('row')).toHaveCount(0);

  escuela.fallar({ metodo: 'GET', ruta: '/api/alumnos', estado: 401 });
  await page.getByRole('button', { name: 'Ver registros generales' }).click();
  await expect(lista(page)).toContainText('Sesión expirada o no autorizada.');
  await expect(lista(page).getByRole('link', { name: 'Iniciar sesión nuevamente' })).toHaveAttribute(
    'href',
    '/index.html?mode=personal&reauth=true',
  );
});

test('those who are ticked move or leave together, and stay ticked when the network is gone', async ({
  entrarComo,
  escuela,
}) => {
  const tienda = padronDe(escuela);
  const [uno, dos, tres] = tienda.alumnosDe(PRIMERO_A);
  if (!uno || !dos || !tres) throw new Error('the class is empty');
  const page = await entrarComo('control');
  await abrir(page, { grado: '1', grupo: 'A' });
  const lotes = page.getByRole('dialog', { name: 'Gestión por lotes de alumnos' });
  await page.getByRole('button', { name: 'Gestión por lotes' }).click();
  await lotes.getByRole('tab', { name: 'Baja por bloque' }).click();
  await lotes.getByRole('button', { name: 'Confirmar baja de bloque' }).click();
  await expect(pregunta(page)).toContainText('Filtro obligatorio');
  await pregunta(page).getByRole('button', { name: 'Aceptar' }).click();
  await lotes.getByRole('tab', { name: 'Promover grupo' }).click();
  await lotes.getByLabel('Grado actual').selectOption('5');
  await lotes.getByLabel('Grado destino').selectOption('3');
  await lotes.getByLabel('Grupo destino').selectOption('B');
  await lotes.getByRole('button', { name: 'Promover alumnos' }).click();
  await expect(pregunta(page)).toContainText(`Ahí ya hay ${tienda.alumnosDe(TERCERO_B).length} alumnos`);
  await pregunta(page).getByRole('button', { name: 'Cancelar' }).click();
  await lotes.getByRole('button', { name: 'Cancelar' }).click();

  for (const alumno of [uno, dos]) await fila(page, alumno).getByRole('checkbox').check();
  await lista(page).getByRole('button', { name: 'Promover' }).click();
  await lotes.getByLabel('Grado destino').selectOption('3');
  await lotes.getByLabel('Grupo destino').selectOption('B');
  await lotes.getByRole('button', { name: 'Promover alumnos' }).click();
  await expect(pregunta(page)).toContainText('Origen: 2 alumno(s) seleccionados actualmente');
  await expect(pregunta(page)).toContainText(`${uno.Nombre_Completo} y ${dos.Nombre_Completo}`);
  await expect(pregunta(page)).toContainText('Destino: Grado Tercer Semestre, Grupo B');
  await expect(pregunta(page)).not.toContainText('Ahí ya hay');
  await pregunta(page).getByRole('button', { name: 'Sí, promover grupo' }).click();
  await expect(aviso(page)).toContainText('2 alumnos promovidos.');
  await expect(fila(page, uno)).toHaveCount(0);
  const enTercero = tienda.alumnosDe(TERCERO_B);
  expect([uno, dos, tres].map((alumno) => enTercero.includes(alumno))).toEqual([true, true, false]);

  await fila(page, tres).getByRole('checkbox').check();
  await page.context().setOffline(true);
  await lista(page).getByRole('button', { name: 'Eliminar', exact: true }).click();
  await pregunta(page).getByRole('button', { name: 'Sí, dar de baja a 1 alumno(s)' }).click();
  await expect(pregunta(page)).toContainText('Error de red al procesar la baja por lote.');
  await pregunta(page).getByRole('button', { name: 'Cancelar' }).click();
  await expect(lista(page)).toContainText('1 alumno seleccionado');
  await page.context().setOffline(false);
  await lista(page).getByRole('button', { name: 'Eliminar', exact: true }).click();
  await pregunta(page).getByRole('button', { name: 'Sí, dar de baja a 1 alumno(s)' }).click();
  await expect(fila(page, tres)).toContainText('Eliminado');
  await expect(lista(page)).not.toContainText('seleccionado');

  const quedan = tienda.alumnosDe(PRIMERO_A);
  await page.getByRole('button', { name: 'Gestión por lotes' }).click();
  await lotes.getByRole('tab', { name: 'Baja por bloque' }).click();
  await lotes.getByLabel('Grado a afectar').selectOption('1');
  await lotes.getByLabel('Grupo a afectar').selectOption('A');
  await lotes.getByLabel('Turno a afectar').selectOption('MAT');
  await lotes.getByRole('button', { name: 'Confirmar baja de bloque' }).click();
  await expect(pregunta(page)).toContainText(`${quedan.length} alumnos de Grado Primer Semestre, Grupo A`);
  await pregunta(page).getByRole('button', { name: 'Cancelar' }).click();
  await lotes.getByRole('button', { name: 'Cancelar' }).last().click();

  const { nombre, filas } = await recibirHoja(page, () => page.getByRole('button', { name: 'Exportar Excel' }).click());
  expect(nombre).toBe('Reporte_Alumnos_TESMOR_20261013.xlsx');
  expect(filas.flat()).toContain(tres.Nro_de_Control);
  expect(filas.flat()).not.toContain(uno.Nro_de_Control);
});

test('a change of a whole class reaches whom its question has named, also when a colleague is quicker', async ({
  entrarComo,
  escuela,
}) => {
  const tienda = padronDe(escuela);
  const [primero, tercero] = [tienda.alumnosDe(PRIMERO_A), tienda.alumnosDe(TERCERO_B)];
  const page = await entrarComo('control');
  await abrir(page);
  await page.getByRole('button', { name: 'Gestión por lotes' }).click();
  const lotes = page.getByRole('dialog', { name: 'Gestión por lotes de alumnos' });
  await lotes.getByLabel('Grado actual').selectOption('3');
  await lotes.getByLabel('Grupo actual').selectOption('B');
  await lotes.getByLabel('Grado destino').selectOption('4');
  await lotes.getByLabel('Grupo destino').selectOption('B');
  await lotes.getByRole('button', { name: 'Promover alumnos' }).click();
  await expect(pregunta(page)).toContainText(`Grupo B: ${tercero.length}`);
  for (const alumno of tercero) Object.assign(alumno, { ...TERCERO_B, Id_Grado: '4' });
  for (const alumno of primero) Object.assign(alumno, TERCERO_B);
  await pregunta(page).getByRole('button', { name: 'Sí, promover grupo' }).click();
  await expect(aviso(page)).toContainText('¡Promoción exitosa!');
  expect(tienda.alumnosDe(TERCERO_B)).toHaveLength(primero.length);

  await page.getByRole('button', { name: 'Gestión por lotes' }).click();
  await lotes.getByRole('tab', { name: 'Baja por bloque' }).click();
  await lotes.getByLabel('Grado a afectar').selectOption('3');
  await lotes.getByLabel('Grupo a afectar').selectOption('B');
  await lotes.getByRole('button', { name: 'Confirmar baja de bloque' }).click();
  await expect(pregunta(page)).toContainText(`${primero.length} alumnos`);
  for (const alumno of tercero) Object.assign(alumno, TERCERO_B);
  await pregunta(page).getByRole('button', { name: 'Sí, confirmar baja' }).click();
  await expect(pregunta(page)).toContainText('En este grupo hay otros alumnos desde que empezaste.');
  expect(tienda.alumnosDe(TERCERO_B)).toHaveLength(primero.length + tercero.length);
});

test("a student's record shows what it can when billing does not answer", async ({ entrarComo, escuela }) => {
  const [alumno] = padronDe(escuela).alumnosDe({ ...PRIMERO_A, Id_Grupo: 'B' });
  if (!alumno) throw new Error('the class is empty');
  asignarClase(padronDe(escuela), alumno, PRIMERO_A);
  const page = await entrarComo('admin');
  await abrir(page, { grado: '1', grupo: 'A' });
  escuela.fallar({ metodo: 'GET', ruta: '/api/cobranza/estado-cuenta/:Id_Alumnado', estado: 500 });
  await fila(page, alumno).getByRole('button', { name: 'Ver detalles' }).click();
  const ficha = page.getByRole('dialog', { name: 'Detalles del alumno' });
  await expect(ficha.getByRole('tab', { name: 'Información' })).toBeFocused();
  await page.setViewportSize({ width: 1366, height: 650 });
  await ficha.getByRole('button', { name: 'Diagnosticar horario hoy' }).click();
  await expect(ficha.getByText('Horario del día: Martes · 10:20')).toBeInViewport();
  await ficha.getByRole('tab', { name: 'Financiero' }).click();
  await expect(ficha).toContainText('No se pudieron cargar los datos financieros.');
  await ficha.getByRole('tab', { name: 'Asistencia' }).click();
  await expect(ficha).toContainText('% Asistencia General');
  expect(Number(await ficha.locator('.figure').first().innerText())).toBeGreaterThan(5); // also days in the other class
  await ficha.getByRole('tab', { name: 'Historial' }).click();
  await expect(ficha.getByRole('tab', { name: 'Historial' })).toHaveText(/Historial \d+/);
  await ficha.getByRole('tab', { name: 'Financiero' }).click();
  await ficha.getByRole('button', { name: 'Reintentar' }).click();
  await expect(ficha.getByRole('link', { name: 'Ver estado de cuenta completo' })).toHaveAttribute(
    'href',
    `/admin/cobranza/estado-cuenta.html?alumno=${alumno.Id_Alumnado}`,
  );
});

test('a record that comes late opens over nothing else', async ({ entrarComo, escuela }) => {
  const [alumno] = padronDe(escuela).alumnosDe(PRIMERO_A);
  if (!alumno) throw new Error('the class is empty');
  const page = await entrarComo('control');
  await abrir(page, { grado: '1', grupo: 'A' });
  const llega = await retener(page, /\/api\/alumnos\/\w+$/);
  await fila(page, alumno).getByRole('button', { name: 'Editar' }).click();
  await page.getByRole('button', { name: 'Gestión por lotes' }).click();
  const lotes = page.getByRole('dialog', { name: 'Gestión por lotes de alumnos' });
  await expect(lotes).toBeVisible();
  await llega();
  await expect(page.getByRole('dialog')).toHaveCount(1);
  await lotes.getByRole('button', { name: 'Cerrar' }).first().click();
  await fila(page, alumno).getByRole('button', { name: 'Editar' }).click();
  await expect(page.getByRole('dialog', { name: 'Editar alumno' })).toBeVisible();
});

test('what is saved is what stood there at the press, however long the answers take', async ({
  entrarComo,
  escuela,
}) => {
  const [alumno] = padronDe(escuela).alumnosDe(PRIMERO_A);
  const [tutor] = padronDe(escuela).tutoresDe(alumno?.Id_Alumnado ?? 0);
  if (!alumno || !tutor) throw new Error('the class is empty');
  tutor.Telefono = '+1 (915) 555-0142';
  const page = await entrarComo('control');
  await abrir(page, { grado: '1', grupo: 'A' });
  await fila(page, alumno).getByRole('button', { name: 'Editar' }).click();
  const ficha = page.getByRole('dialog', { name: 'Editar alumno' });
  const nombre = ficha.getByLabel('Nombre completo');
  await nombre.fill('Abril Ávila Estrada');
  const soltar = await retener(page, `**/api/alumnos/${alumno.Id_Alumnado}`);
  await nombre.press('Enter');
  await expect(ficha.getByRole('button', { name: 'Guardando...' })).toBeVisible();
  await page.keyboard.press('ControlOrMeta+A');
  await page.keyboard.type('Ag');
  await ficha.getByRole('button', { name: 'Cancelar' }).click();
  await expect(ficha).toBeVisible();
  await soltar();
  await expect(aviso(page)).toContainText('Alumno actualizado correctamente');
  await expect(ficha).toBeHidden();
  expect([alumno.Nombre, tutor.Telefono]).toEqual(['Abril', '+1 (915) 555-0142']);

  await fila(page, alumno).getByRole('button', { name: 'Editar' }).click();
  await page.route(`**/api/alumnos/${alumno.Id_Alumnado}`, (ruta) => ruta.abort());
  await nombre.press('Enter');
  await pregunta(page).getByRole('button').last().click();
  await expect(nombre).toBeFocused();
});
