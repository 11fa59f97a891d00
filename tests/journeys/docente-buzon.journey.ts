/*
 * Checks that a teacher's notices from students, guardians and the school end up in one mailbox
 * page, and that this page copes with long lists and a lost network. Notices get in two ways:
 * through the API as another role, or written straight into the store, which lets one arrive while
 * the page is open. The store is also the reference for the unread count, against which the badges
 * are compared after each change. The second test loads the list page by page under interference,
 * then cuts the mailbox requests to see what a phone with stored notices shows and what one
 * without them shows.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { archivarAviso, avisosDe, idPersona } from '../../local-server/tienda/avisos/avisos';
import { sinLeer } from '../../local-server/vistas/avisos';
import { alumnoEnClase, pedirComo } from './comun/aula';
import { expect, test } from './journey';

const BUZON = '/profesor/notificaciones.html';

const tarjetas = (page: Page) => page.locator('#notificaciones-container article');
const tarjeta = (page: Page, texto: string) => tarjetas(page).filter({ hasText: texto });
const masAvisos = (page: Page) => page.getByRole('button', { name: 'Cargar más avisos' });

const delDocente = ({ escuelas }: ServidorLocal) => {
  const { tienda, cuenta } = escuelas.cuenta('docente');
  // A function rather than a list, so that each call sees the notices filed or read since the last
  // one.
  return { tienda, cuenta, avisos: () => avisosDe(tienda, cuenta) };
};

/**
 * Files the notice in the store without any request from the page, so an open page has to find out
 * about it by itself.
 */
function circular(escuela: ServidorLocal, Titulo: string) {
  const { tienda, cuenta } = delDocente(escuela);
  const contenido = {
    Tipo: 'DIRECTIVO_CIRCULAR',
    Titulo,
    Mensaje: 'Firma de recibido.',
    Origen_Rol: 'DIRECTIVO',
  } as const;
  archivarAviso(tienda, { portal: 'profesor', destinatario: idPersona(cuenta) }, contenido);
}

/** Expects page, bell and menu to count as many unread notices as the server. */
async function cuadran(page: Page, escuela: ServidorLocal) {
  const contadores = () =>
    page.evaluate(() =>
      ['unread-counter-badge', 'sidebar-notif-badge', 'nav-prof-notif-badge'].map((id) => {
        const contador = document.getElementById(id);
        // A hidden badge counts as 0. A missing element, or one with a dash for a number, gives
        // NaN, which equals no count, so the check fails instead of passing as zero.
        return contador?.classList.contains('hidden') ? 0 : Number.parseInt(contador?.textContent ?? '', 10);
      }),
    );
  // The server's count is taken once and the page is polled until it catches up, so nothing may
  // change the notices in the meantime.
  const cuantas = sinLeer(delDocente(escuela).avisos());
  await expect.poll(contadores).toEqual([cuantas, cuantas, cuantas]);
}

test('what students, guardians and the school tell a teacher is read in one place', async ({ entrarComo, escuela }) => {
  const { leccion, persona } = alumnoEnClase(escuela);
  const { cuenta } = delDocente(escuela);
  await pedirComo(escuela, 'alumno', '/api/alumno/dashboard/avisar-docente', {
    idHorarioClase: leccion.Id_Horario_Clase,
  });
  await pedirComo(escuela, 'tutor', '/api/tutor/mensajes', {
    idProfesor: idPersona(cuenta),
    idAlumnado: persona.Id_Alumnado,
    mensaje: 'Mañana llega tarde: tiene consulta.',
  });
  circular(escuela, 'Consejo técnico');

  const page = await entrarComo('docente');
  await page.goto('/profesor/dashboard.html');
  await page.goto('/profesor/mensajes.html?tab=notificaciones');
  await expect(page).toHaveURL(BUZON);
  // The old address has to redirect before it asks for any messages. Going back then lands on the
  // dashboard, which shows that the redirect left no history entry to get trapped in.
  expect(escuela.peticiones.filter(({ camino }) => camino.includes('profesor-mensajes'))).toEqual([]);
  await page.goBack();
  await expect(page).toHaveURL('/profesor/dashboard.html');
  await page.getByRole('link', { name: 'Buzón de notificaciones' }).click();

  await expect(tarjeta(page, 'Alumnos esperando en el aula')).toContainText('Alumno');
  await expect(tarjeta(page, 'Mañana llega tarde')).toContainText('Tutor');
  await expect(tarjeta(page, 'Consejo técnico')).toContainText('Dirección');
  await cuadran(page, escuela);

  await tarjeta(page, 'Consejo técnico').getByRole('button', { name: 'Marcar leída' }).click();
  await expect(tarjeta(page, 'Consejo técnico')).toContainText('Leída');
  await cuadran(page, escuela);
  // This one arrives while the page is open; the three badges must go up without a reload.
  circular(escuela, 'Simulacro');
  await cuadran(page, escuela);

  await page.getByRole('button', { name: 'Tutor', exact: true }).click();
  await expect(tarjetas(page)).toHaveCount(1);
  // Escape lifts the Tutor filter: the circular, which is not from a guardian, shows again.
  await page.keyboard.press('Escape');
  await expect(tarjeta(page, 'Simulacro')).toBeVisible();
  await page.getByRole('button', { name: 'Marcar todas' }).click();
  await expect(page.getByText('Todas las notificaciones marcadas como leídas')).toBeVisible();
  await expect(page.getByText('0 no leídas')).toBeVisible();
  await cuadran(page, escuela);

  const enlace = tarjeta(page, 'Alumnos esperando en el aula').getByRole('link');
  await enlace.click();
  await expect(page).toHaveURL(`/profesor/pase-lista.html?idHorarioClase=${leccion.Id_Horario_Clase}`);
});

test('many alerts come page by page, and without a network the stored ones', async ({ entrarComo, escuela }) => {
  // The numbers run from 101 to 145, all with three digits, so that sorting them as text keeps
  // their order. With 1 to 45, 'Circular 10' would come before 'Circular 2'.
  const titulos = Array.from({ length: 45 }, (_, lugar) => `Circular ${lugar + 101}`);
  for (const titulo of titulos) circular(escuela, titulo);
  const page = await entrarComo('docente');
  await page.goto(BUZON);
  await expect(tarjetas(page)).toHaveCount(20);

  escuela.fallar({ metodo: 'GET', ruta: '/api/profesor-alertas/inbox', perder: 'peticion' });
  await masAvisos(page).click();
  await expect(page.locator('.tesmor-toast')).toContainText('No hay conexión con el servidor.');
  await expect(tarjetas(page)).toHaveCount(20);

  // A new notice at the top pushes the others down by one: what was 20th is now 21st and would
  // come again at the start of a second page counted by position.
  circular(escuela, 'La que llegó mientras tanto');
  await masAvisos(page).click();
  // Waits for the second page before asking for the third, without fixing how many cards it adds.
  await expect(tarjetas(page)).not.toHaveCount(20);
  await masAvisos(page).click();
  await expect(masAvisos(page)).toBeHidden();
  const leidos = () => tarjetas(page).getByRole('heading').allTextContents();
  // Comparing the sorted titles with all 45 catches both a gap and a duplicate. The filter leaves
  // out the latecomer and any other notice.
  await expect.poll(async () => (await leidos()).filter((titulo) => titulos.includes(titulo)).sort()).toEqual(titulos);

  // Returning undefined lets a request through, so only the mailbox calls are lost and the page
  // itself still loads.
  escuela.estorbar(({ camino }) => (camino.includes('profesor-alertas') ? { perder: 'peticion' } : undefined));
  await page.reload();
  const guardados = page.getByText('Mostrando avisos guardados localmente (modo sin conexión).');
  await expect(guardados).toBeVisible();
  await page.getByRole('button', { name: 'Tutor', exact: true }).click();
  // Without a connection the filter does not hold: the choice goes back to Todas and the stored
  // notices stay in view.
  await expect(page.getByRole('button', { name: 'Todas', exact: true })).toHaveAttribute('aria-pressed', 'true');
  await expect(guardados).toBeVisible();

  // This page has never loaded the mailbox, so it has nothing stored to fall back on. It must show
  // an error, and a dash instead of a 0 that would read as no unread notices.
  const otroTelefono = await entrarComo('docente');
  await otroTelefono.goto(BUZON);
  await expect(otroTelefono.getByRole('alert')).toContainText(
    'Ocurrió un inconveniente al conectar con el buzón institucional. Por favor intenta recargar la página.',
  );
  await expect(otroTelefono.locator('#unread-counter-badge')).toHaveText('— no leídas');
});
