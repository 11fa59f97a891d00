import type { Page } from '@playwright/test';
import { nombreDeTutor } from '../../local-server/modelo/tipos';
import { registrarAcceso } from '../../local-server/tienda/asistencia/accesos';
import { accesoDe } from '../../local-server/tienda/asistencia/asistencia';
import { archivarAviso } from '../../local-server/tienda/avisos/avisos';
import { vincular } from '../../local-server/tienda/tutores/por-quien-responde';
import { alumnoEnClase } from './comun/aula';
import { leerCifra } from './comun/cifras';
import { retener } from './comun/retener';
import { leerPregunta } from './comun/teclas';
import { expect, test } from './journey';

const CAJA = '/admin/caja-notificaciones.html';

const buzon = (page: Page) => page.locator('#alertas-supervision');
const alerta = (page: Page, titulo: string) => buzon(page).getByRole('article').filter({ hasText: titulo });
/** Reads the unread counts of tab, bell and menu. */
const cuentas = (page: Page) =>
  page.locator('#badge-supervision, #notification-badge, #nav-notif-badge').allTextContents();
const enLaPestana = (page: Page) => page.getByRole('tab', { name: /^Supervisión/ });

test("an incident shows at once, is marked read, and no filter's late answer hides the others", async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('direccion');
  const reportar = (Titulo: string, Prioridad: 'critical' | 'normal') =>
    archivarAviso(
      tienda,
      { portal: 'personal', destinatario: '3' },
      { Tipo: 'INCIDENCIA_DISCIPLINARIA', Titulo, Mensaje: 'Se cayó en la cancha.', Prioridad, Origen_Rol: 'PROFESOR' },
    );
  const page = await entrarComo('direccion');
  await page.goto(CAJA);
  await expect(buzon(page).getByRole('article').first()).toBeVisible();
  const antes = await leerCifra(page.locator('#badge-supervision'));

  reportar('Accidente en el patio', 'critical');
  await expect(alerta(page, 'Accidente en el patio')).toContainText('Crítica');
  await expect.poll(() => cuentas(page)).toEqual(Array(3).fill(String(antes + 1)));
  await alerta(page, 'Accidente en el patio')
    .getByRole('button', { name: /^Marcar como leída/ })
    .click();
  await expect(alerta(page, 'Accidente en el patio')).toContainText('Leída');
  await expect.poll(() => cuentas(page)).toEqual(Array(3).fill(String(antes)));

  const llega = await retener(page, /soloNoLeidas=true/);
  await page.getByText('Solo no leídas').click();
  await page.getByLabel('Qué alertas se ven').getByText('Todas').click();
  await expect(alerta(page, 'Accidente en el patio')).toBeVisible();
  await llega();
  await expect(alerta(page, 'Accidente en el patio')).toBeVisible();

  reportar('Falta un balón', 'normal');
  await page.getByText('Alta / Crítica').click();
  await expect(alerta(page, 'Falta un balón')).toBeHidden();
  await page.getByRole('button', { name: 'Marcar todas leídas' }).click();
  await expect(enLaPestana(page)).toContainText('0');
  await expect(page.locator('#notification-badge')).toBeHidden();
});

test('a circular goes to whom its question names, and its text outlives a refusal', async ({ entrarComo, escuela }) => {
  const { tienda, persona } = alumnoEnClase(escuela);
  const conTitulo = (titulo: string) => tienda.avisos.filter(({ Titulo }) => Titulo === titulo);
  const page = await entrarComo('direccion');
  await page.goto(CAJA);
  await expect(page.getByText('Última actualización')).toBeVisible(); // the page listens to the school by now
  await page.keyboard.press('Control+n');
  const panel = page.getByRole('dialog', { name: 'Emitir aviso circular institucional' });
  const titulo = panel.getByLabel('Título del comunicado');
  const mensaje = panel.getByLabel('Mensaje detallado');
  const despachar = panel.getByRole('button', { name: 'Despachar circular' });
  await mensaje.fill('Mañana no hay clases.');
  await panel.getByLabel('Destinatario institucional').selectOption('TUTOR');

  const plantilla = panel.getByLabel('Plantilla institucional');
  await expect(plantilla.locator('option').nth(1)).toBeAttached();
  await plantilla.selectOption({ index: 1 });
  await expect(titulo).not.toHaveValue('');
  await page.getByRole('button', { name: 'Deshacer' }).click();
  await expect(mensaje).toHaveValue('Mañana no hay clases.');
  await plantilla.selectOption({ index: 1 });
  await mensaje.fill('Mañana no hay clases.');

  await titulo.fill('   ');
  await despachar.click();
  await expect(panel).toContainText('Falta este dato.');
  await titulo.fill('Suspensión de clases');
  const ruta = '/api/caja-notificaciones/despachar-alerta';
  escuela.fallar({ metodo: 'POST', ruta, estado: 409, cuerpo: { message: 'La pasarela está en pausa.' } });
  await panel.getByLabel(/^Enviar también vía WhatsApp/).check();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: 'Sí, enviar a todos los tutores' })).toBeFocused();
  await leerPregunta(page);
  await page.keyboard.press('Enter');
  await expect(panel).toContainText('La pasarela está en pausa.');
  await despachar.click();
  await page.getByRole('button', { name: 'Sí, enviar a todos los tutores' }).click();
  await expect(page.getByRole('dialog', { name: 'Aviso despachado' })).toBeVisible();
  expect(await page.getByRole('button', { name: 'Deshacer' }).count()).toBe(0); // what is sent can't be taken back
  const enviados = conTitulo('Suspensión de clases');
  expect(new Set(enviados.map(({ portal }) => portal))).toEqual(new Set(['tutor']));
  expect(enviados.length).toBeGreaterThan(100);
  expect(escuela.bandeja.mensajes).toContainEqual(
    expect.objectContaining({ medio: 'whatsapp', texto: expect.stringContaining('Mañana no hay clases.') }),
  );
  await page.getByRole('button', { name: 'Aceptar' }).click();

  await page.getByRole('button', { name: 'Emitir aviso circular' }).click();
  await expect(titulo).toHaveValue('');
  await panel.getByLabel('Destinatario institucional').selectOption('TUTOR');
  const destino = panel.getByLabel('Identificador de destino');
  const [madre] = tienda.tutoresDe(persona.Id_Alumnado);
  const padre = [...tienda.tutores.values()].find((uno) => uno.Activo && uno !== madre);
  if (!madre || !padre) throw new Error('the child has no parents');
  vincular(tienda, padre, persona);
  await destino.fill(nombreDeTutor(madre));
  await panel.getByRole('button', { name: `Tutor de ${persona.Nombre_Completo}` }).click();
  for (const quien of [madre, padre]) await expect(panel.getByRole('status')).toContainText(nombreDeTutor(quien));
  await destino.fill(persona.Nombre_Completo);
  await panel.getByRole('button', { name: persona.Nombre_Completo }).click();
  await expect(panel).toContainText(`✓ Tutores de ${persona.Nombre_Completo}`);
  await titulo.fill('Entrega de documentos');
  await mensaje.fill('Lo esperamos el jueves.');
  await despachar.click();
  await expect(page.getByRole('dialog', { name: 'Aviso despachado' })).toBeVisible();
  const avisados = conTitulo('Entrega de documentos').map(({ destinatario }) => destinatario);
  expect(new Set(avisados)).toEqual(new Set([madre.Id, padre.Id]));
});

test('a circular whose answer gets lost reaches each family once, whoever tries again', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('direccion');
  const enviados = () => tienda.avisos.filter(({ Tipo }) => Tipo === 'DIRECTIVO_CIRCULAR').length;
  const page = await entrarComo('direccion');
  const panel = page.getByRole('dialog', { name: 'Emitir aviso circular institucional' });
  const despachar = async () => {
    await panel.getByRole('button', { name: 'Despachar circular' }).click();
    await page.getByRole('button', { name: 'Sí, enviar a todos los tutores' }).click();
  };
  const escribirConPlantilla = async () => {
    await page.getByRole('button', { name: 'Emitir aviso circular' }).click();
    await panel.getByLabel('Destinatario institucional').selectOption('TUTOR');
    const plantilla = panel.getByLabel('Plantilla institucional');
    await expect(plantilla.locator('option').nth(1)).toBeAttached();
    await plantilla.selectOption({ index: 1 });
  };
  await page.goto(CAJA);
  await escribirConPlantilla();
  const antes = enviados();
  escuela.fallar({ metodo: 'POST', ruta: '/api/caja-notificaciones/despachar-alerta', perder: 'respuesta' });
  await despachar();
  await expect(panel).toContainText('No se sabe si salió.');
  const familias = enviados() - antes;
  expect(familias).toBeGreaterThan(100);

  const otraVez = page.getByRole('dialog', { name: '¿Enviarlo otra vez?' });
  await despachar();
  await otraVez.getByRole('button', { name: 'No enviar' }).click();
  await page.reload();
  await escribirConPlantilla();
  await despachar();
  await expect(otraVez).toContainText('llegará dos veces');
  expect(enviados() - antes).toBe(familias);
  await otraVez.getByRole('button', { name: 'Sí, enviar otra vez' }).click();
  await expect(page.getByRole('dialog', { name: 'Aviso despachado' })).toBeVisible();
  expect(enviados() - antes).toBe(2 * familias);
});

test('the cut tells who never came, and their alert leads to the justification', async ({ entrarComo, escuela }) => {
  const { tienda } = escuela.escuelas.cuenta('direccion');
  const ruta = '/api/caja-notificaciones/ejecutar-corte-tolerancia';
  const cortes = () => escuela.peticiones.filter(({ camino }) => camino === ruta).length;
  const page = await entrarComo('control');
  await page.goto(CAJA);
  const corte = page.getByRole('button', { name: 'Corte de tolerancia' });
  await corte.click();
  await page.getByRole('button', { name: 'Cancelar' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  expect(cortes()).toBe(0);

  escuela.fallar({ metodo: 'POST', ruta, estado: 500 });
  await corte.click();
  await page.getByRole('button', { name: 'Sí, ejecutar corte' }).click();
  await expect(page.getByRole('dialog')).toContainText('Error ejecutando corte de tolerancia: HTTP 500');
  await page.getByRole('button', { name: 'Aceptar' }).click();

  const antes = tienda.avisos.filter(({ portal }) => portal === 'tutor').length;
  await corte.click();
  await expect(page.getByRole('dialog')).toContainText('No se sabe si salió el corte anterior');
  await page.getByRole('button', { name: 'Sí, ejecutar corte' }).click();
  await expect(page.getByRole('dialog', { name: 'Corte de tolerancia' })).toBeVisible();
  await page.getByRole('button', { name: 'Aceptar' }).click();
  expect(tienda.avisos.filter(({ portal }) => portal === 'tutor').length).toBeGreaterThan(antes);

  const justificar = page.getByRole('link', { name: /^Emitir justificante/ }).first();
  await expect(justificar).toBeVisible();
  await expect(page.getByRole('link', { name: /^Perfil EWS/ })).toHaveCount(0); // school control may not open that page
  const alumno = (await justificar.getAttribute('aria-label'))?.replace('Emitir justificante: ', '') ?? '';
  await justificar.click();
  await expect(page.getByRole('dialog')).toContainText(`✓ ${alumno}`);
});

test('the gate shows each entry once, by itself, under any filter and on the next morning', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const { tienda } = escuela.escuelas.cuenta('direccion');
  /** Lets somebody through the gate who has not been there today. Gives the control number. */
  function entrar(): string {
    const alumno = [...tienda.alumnos.values()].find(
      (uno) => uno.Estado_Alu === 'Activo' && !accesoDe(tienda, uno, tienda.reloj.hoy())?.Hora_ingreso,
    );
    if (!alumno) throw new Error('everybody is here');
    registrarAcceso(tienda, alumno, { movimiento: 'ENTRADA', metodo: 'QR' });
    return alumno.Nro_de_Control.trim();
  }
  escuela.sesiones.duracion = 48 * 3_600_000;
  const page = await entrarComo('direccion');
  await page.goto(`${CAJA}?tab=torniquetes`);
  const filas = page.locator('#feed-accesos li');
  const llegadaDe = (control: string) => filas.filter({ hasText: control }).filter({ hasText: /Entrada|Retardo/ });
  await expect(filas).toHaveCount(50);

  const [una, otra] = [entrar(), entrar()];
  await expect(filas).toHaveCount(52);
  await page.getByRole('button', { name: 'Cargar más...' }).click();
  await expect(page.locator('#feed-accesos')).toContainText(/Mostrando 1\d\d de/);
  for (const control of [una, otra]) await expect(llegadaDe(control)).toHaveCount(1);

  await filas.nth(30).scrollIntoViewIfNeeded();
  const leida = await filas.nth(30).innerText();
  const altura = (await filas.nth(30).boundingBox())?.y ?? 0;
  await expect(llegadaDe(entrar())).toHaveCount(1);
  expect(await filas.nth(31).innerText()).toBe(leida);
  expect((await filas.nth(31).boundingBox())?.y).toBeCloseTo(altura, 0);
  await page.getByPlaceholder('Buscar alumno...').fill(una);
  await expect(filas).toHaveCount(1);
  await pasarMinutos(1);
  const tercera = entrar();
  await expect(filas).toHaveCount(2);
  await expect(filas.first()).toContainText(tercera);

  await page.getByRole('button', { name: 'Limpiar' }).click();
  await expect(filas).toHaveCount(50);
  await pasarMinutos(21 * 60);
  const temprana = entrar();
  await expect(llegadaDe(temprana)).toBeVisible();
  await expect(llegadaDe(tercera)).toHaveCount(0);
});
