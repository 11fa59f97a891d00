import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import type { Prioridad } from '../../local-server/modelo/avisos';
import type { TipoDeAviso } from '../../local-server/modelo/tipos-de-aviso';
import { avisarTutores } from '../../local-server/tienda/avisos/avisos';
import { escribirMensaje } from '../../local-server/tienda/avisos/mensajes';
import { mismaClase } from '../../local-server/tienda/tienda';
import { ponerEnTelefono } from './comun/apps';
import { expect, test } from './journey';

const BUZON = '/tutor/notificaciones.html';

const tarjetas = (page: Page) => page.locator('#notificaciones-container article');
const tarjeta = (page: Page, texto: string) => tarjetas(page).filter({ hasText: texto });
const masAvisos = (page: Page) => page.getByRole('button', { name: 'Cargar más avisos' });

/** Finds the guardian's two children, with functions that send notices about each. */
function familia({ escuelas }: ServidorLocal) {
  const { tienda, cuenta } = escuelas.cuenta('tutor', 'orvic318');
  if (cuenta.portal !== 'tutor') throw new Error('tutor is no guardian');
  const { persona } = cuenta;
  const hijos = tienda.hijosDe(persona.Id).map((hijo) => {
    const { Id_Alumnado, Nombre_Completo } = hijo;
    const avisar = (Tipo: TipoDeAviso, Titulo: string, Prioridad: Prioridad = 'normal') =>
      avisarTutores(tienda, Id_Alumnado, { Tipo, Titulo, Mensaje: 'Del plantel', Prioridad });
    const Id_Profesor = [...tienda.asignaciones.values()].find((una) => mismaClase(hijo, una))?.Id_Profesor ?? '';
    /** Writes a letter of one of the child's teachers, without the child's name. */
    const escribir = (Mensaje: string) =>
      escribirMensaje(tienda, { Id_Profesor, Id_Tutor: persona.Id, Id_Alumnado, Remitente: 'Profesor', Mensaje });
    return { id: String(Id_Alumnado), nombre: Nombre_Completo, avisar, escribir };
  });
  const [hijo, otro] = hijos;
  if (!hijo || !otro) throw new Error('tutor has no two children');
  return { hijo, otro };
}

const TITULO = 'Tesmor - Panel de tutores';

/** Expects this number wherever the page counts the child's unread notices. The bell counts another child's, too. */
async function cuentan(page: Page, cuantas: number, { deOtro }: { deOtro: number }) {
  await expect(page).toHaveTitle(cuantas ? `(${cuantas}) ${TITULO}` : TITULO);
  await expect(page.locator('#unread-counter-badge')).toHaveText(`${cuantas} no leída${cuantas === 1 ? '' : 's'}`);
  const enElMenu = page.locator('#nav-tutor-notif-badge');
  if (cuantas) await expect(enElMenu).toHaveText(String(cuantas));
  else await expect(enElMenu).toBeHidden();
  await expect(page.locator('#tutor-notif-badge')).toHaveText(String(cuantas + deOtro));
}

test('"all read" without a network means what was on the screen, and only that child\'s', async ({
  entrarComo,
  escuela,
}) => {
  const { hijo, otro } = familia(escuela);
  for (let vez = 1; vez <= 42; vez++) hijo.avisar('COBRANZA_AVISO_PAGO', `Recibo ${vez} 🎉`);
  for (let vez = 1; vez <= 3; vez++) hijo.avisar('ENTRADA', `Entrada ${vez}`);
  otro.avisar('SALIDA', 'Salida del hermano');
  const page = await entrarComo('tutor');
  await page.goto(`/tutor/notifications.html?idAlumnado=${otro.id}`);
  await page.waitForURL(`**${BUZON}`);
  await page.goto(`${BUZON}?idAlumnado=${hijo.id}`);
  await expect(tarjetas(page)).toHaveCount(20);
  await expect(tarjeta(page, 'Salida del hermano')).toHaveCount(0);
  await page.getByRole('button', { name: 'Pagos', exact: true }).click();
  await expect(tarjetas(page).first().getByRole('heading')).toHaveText('Recibo 42');
  await masAvisos(page).click();
  await expect(tarjetas(page)).toHaveCount(40);
  await cuentan(page, 46, { deOtro: 1 }); // with one from before

  await page.context().setOffline(true);
  await page.getByRole('button', { name: 'Marcar todas' }).click();
  await cuentan(page, 0, { deOtro: 1 });
  hijo.avisar('AVISO_NO_ENTRADA_PLANTEL', 'Hoy no llegó', 'high');
  await page.context().setOffline(false);
  await cuentan(page, 1, { deOtro: 1 });
  await page.getByRole('button', { name: 'Todas', exact: true }).click();
  await expect(tarjeta(page, 'Hoy no llegó')).toContainText('Importante');
  await expect(tarjeta(page, 'Hoy no llegó').getByRole('button', { name: 'Marcar leída' })).toBeVisible();
  await expect(tarjeta(page, 'Entrada 3')).toContainText('Leída');

  await page.goto(`${BUZON}?idAlumnado=${otro.id}`);
  await expect(tarjeta(page, 'Salida del hermano').getByRole('button', { name: 'Marcar leída' })).toBeVisible();
});

const campana = (page: Page) => page.locator('#notifications-btn');
const panel = (page: Page) => page.getByRole('region', { name: 'Últimas notificaciones' });
const letrero = (page: Page, texto: string) => page.locator('.tesmor-toast', { hasText: texto });

test('parents hear of each child on any page, whether or not they have answered about push messages', async ({
  entrarComo,
  escuela,
}) => {
  const { hijo, otro } = familia(escuela);
  const page = await entrarComo('tutor');
  await page.addInitScript(() => {
    Object.defineProperty(Notification, 'permission', { value: 'default' });
    Notification.requestPermission = () => new Promise(() => {});
  });
  await page.goto(`/tutor/dashboard.html?idAlumnado=${hijo.id}`);
  await expect(page).toHaveTitle(`(1) ${TITULO}`);
  otro.avisar('RETARDO', 'El hermano llegó tarde');
  await expect(letrero(page, 'El hermano llegó tarde')).toBeVisible();
  expect(await page.locator('.tesmor-toast').count(), 'an old notice is not announced').toBe(1);
  hijo.avisar('ENTRADA', 'Llegó a tiempo');
  await expect(letrero(page, 'Llegó a tiempo')).toBeVisible();
  await expect(page).toHaveTitle(`(2) ${TITULO}`); // counts this child's alone

  await campana(page).dblclick();
  await expect(panel(page).getByRole('listitem')).toHaveCount(4);
  escuela.fallar({ metodo: 'PUT', ruta: '/api/notifications/:id/read', estado: 500, cuerpo: {} });
  const reciente = panel(page).getByRole('button', { name: 'Llegó a tiempo' });
  await reciente.click();
  await expect(letrero(page, 'No se pudo marcar como leída')).toBeVisible();
  await reciente.click();
  await expect(reciente).toHaveCount(0);
  await expect(page).toHaveTitle(`(1) ${TITULO}`);
  await expect(page.locator('#tutor-notif-badge')).toHaveText('2'); // with the other child's, as the panel lists them
  await panel(page).getByRole('button', { name: 'Marcar todas como leídas' }).click();
  await expect(page).toHaveTitle(TITULO);
  await expect(page.locator('#tutor-notif-badge')).toBeHidden();
  await expect(panel(page).getByTitle('Marcar como leída')).toHaveCount(0);
  await page.keyboard.press('Escape');
  await expect(panel(page)).toBeHidden();
});

test("a letter about one child that comes over the other one's page says whose it is and leads there", async ({
  entrarComo,
  escuela,
}) => {
  const { hijo, otro } = familia(escuela);
  const page = await entrarComo('tutor', { viewport: { width: 360, height: 740 } });
  const abrirInicio = () => page.goto(`/tutor/dashboard.html?idAlumnado=${hijo.id}`);
  await abrirInicio();
  await expect(page).toHaveTitle(`(1) ${TITULO}`);
  otro.escribir('Hoy no trajo la tarea.');
  await expect(letrero(page, 'Hoy no trajo la tarea.')).toContainText(otro.nombre);
  await letrero(page, 'Hoy no trajo la tarea.').getByRole('button', { name: 'Ver' }).click();
  await page.waitForURL(`**/tutor/mensajes.html?*idAlumnado=${otro.id}`);
  await expect(page.getByText(`Sobre ${otro.nombre}`)).toBeVisible();

  otro.escribir('Mañana hay examen.');
  await abrirInicio();
  await campana(page).click();
  const carta = panel(page).getByRole('listitem').filter({ hasText: 'Mañana hay examen.' });
  await expect(carta).toContainText(otro.nombre);
  await carta.getByRole('link', { name: 'Ver detalle' }).click();
  await page.waitForURL(`**/tutor/mensajes.html?*idAlumnado=${otro.id}`);

  await page.setViewportSize({ width: 640, height: 260 }); // the phone is held sideways
  await abrirInicio();
  await campana(page).click();
  await panel(page)
    .getByRole('link', { name: `Ver todas las de ${otro.nombre}` })
    .click();
  await page.waitForURL(`**${BUZON}?idAlumnado=${otro.id}`);
  await expect(tarjeta(page, 'Mañana hay examen.')).toContainText(otro.nombre);
});

test('a phone gets the messages of the guardian who holds it, and shows them once while the app is open', async ({
  entrarComo,
  escuela,
}) => {
  const { hijo } = familia(escuela);
  const page = await entrarComo('tutor');
  const { ocurre, pulsarAtras } = await ponerEnTelefono(page);
  await page.goto('/tutor/dashboard.html');
  const { tienda, cuenta } = escuela.escuelas.cuenta('tutor', 'orvic318');
  await expect.poll(() => tienda.suscripciones.get('aparato-simulado')?.cuenta.id).toBe(cuenta.id);
  await expect(page).toHaveTitle(`(1) ${TITULO}`);
  const tableros = () => escuela.peticiones.filter(({ camino }) => camino === '/api/tutor/dashboard').length;
  const antes = tableros();
  hijo.avisar('ENTRADA', 'Entrada al plantel');
  await ocurre('PushNotifications.pushNotificationReceived', { title: 'Ya llegó', body: 'A las 07:05' });
  await expect.poll(tableros).toBeGreaterThan(antes); // the card follows the notice
  await expect(letrero(page, 'Ya llegó')).toContainText('A las 07:05');
  await expect(page).toHaveTitle(`(2) ${TITULO}`);
  await expect(letrero(page, 'Entrada al plantel')).toHaveCount(0);
  await campana(page).click();
  await expect(panel(page)).toContainText('Entrada al plantel');
  await pulsarAtras();
  await expect(panel(page)).toBeHidden();
  await ocurre('PushNotifications.pushNotificationActionPerformed', { notification: {} });
  await page.waitForURL('**/tutor/notificaciones.html');
});

test("a family's printed statement bears its own name, not the count of notices, and no empty selection", async ({
  entrarComo,
}) => {
  const page = await entrarComo('tutor');
  await page.goto('/tutor/estado-cuenta.html');
  await expect(page).toHaveTitle(`(1) ${TITULO}`);
  await expect(page.locator('#selected-total')).toHaveText('$0.00');
  await page.evaluate(() => dispatchEvent(new Event('beforeprint')));
  await page.emulateMedia({ media: 'print' });
  await expect(page).toHaveTitle('Tesmor - Estado de cuenta');
  const membrete = await page.locator('html').evaluate(({ style }) => style.getPropertyValue('--membrete'));
  expect(membrete).toContain('· Estado de cuenta"');
  await expect(page.locator('#selected-total')).toBeHidden();
  await page.evaluate(() => dispatchEvent(new Event('afterprint')));
  await expect(page).toHaveTitle(`(1) ${TITULO}`);
});
