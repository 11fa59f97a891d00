import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { avisarTutores } from '../../local-server/tienda/avisos/avisos';
import { expect, test } from './journey';

const BUZON = '/tutor/notificaciones.html';

const tarjetas = (page: Page) => page.locator('#notificaciones-container article');
const tarjeta = (page: Page, texto: string) => tarjetas(page).filter({ hasText: texto });
const masAvisos = (page: Page) => page.getByRole('button', { name: 'Cargar más avisos' });

/** The guardian's two children, and how the school tells of one of them. */
function familia({ escuelas }: ServidorLocal) {
  const { tienda, cuenta } = escuelas.cuenta('tutor', 'orvic318');
  if (cuenta.portal !== 'tutor') throw new Error('tutor is no guardian');
  const hijos = tienda.hijosDe(cuenta.persona.Id).map(({ Id_Alumnado }) => {
    const avisar = (Tipo: string, Titulo: string) =>
      avisarTutores(tienda, Id_Alumnado, { Tipo, Titulo, Mensaje: 'Del plantel' });
    return { id: String(Id_Alumnado), avisar };
  });
  const [hijo, otro] = hijos;
  if (!hijo || !otro) throw new Error('tutor has no two children');
  return { hijo, otro };
}

/** Everywhere that the page counts unread notices. */
async function cuentan(page: Page, cuantas: number) {
  await expect(page.locator('#unread-counter-badge')).toHaveText(`${cuantas} no leída${cuantas === 1 ? '' : 's'}`);
  for (const insignia of ['#tutor-notif-badge', '#nav-tutor-notif-badge'])
    if (cuantas) await expect(page.locator(insignia)).toHaveText(String(cuantas));
    else await expect(page.locator(insignia)).toBeHidden();
}

test('"all read" without a network means what was on the screen, and only that child\'s', async ({
  entrarComo,
  escuela,
}) => {
  const { hijo, otro } = familia(escuela);
  for (let vez = 1; vez <= 42; vez++) hijo.avisar('COBRANZA', `Recibo ${vez} 🎉`);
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
  await cuentan(page, 46); // with the school's first notice

  await page.context().setOffline(true);
  await page.getByRole('button', { name: 'Marcar todas' }).click();
  await cuentan(page, 0);
  hijo.avisar('FALTA', 'Hoy no llegó');
  await page.context().setOffline(false);
  await cuentan(page, 1);
  await page.getByRole('button', { name: 'Todas', exact: true }).click();
  await expect(tarjeta(page, 'Hoy no llegó')).toContainText('Importante');
  await expect(tarjeta(page, 'Hoy no llegó').getByRole('button', { name: 'Marcar leída' })).toBeVisible();
  await expect(tarjeta(page, 'Entrada 3')).toContainText('Leída');

  await page.goto(`${BUZON}?idAlumnado=${otro.id}`);
  await expect(tarjeta(page, 'Salida del hermano').getByRole('button', { name: 'Marcar leída' })).toBeVisible();
});
