/*
 * Drives the student survey in a real browser, from the first sign-in that leads to it up to the
 * result on the portal. The tests compare what the page shows with the requests the local server
 * recorded in peticiones, so an answer counts as sent when the server has it. Server errors are
 * arranged, and the network cut, before the press that should meet them.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { responderNueve } from './comun/encuesta';
import { expect, test } from './journey';

const ENCUESTA = '/alumnos/encuesta.html';
const PORTAL = '**/alumnos/dashboard.html';
const RESULTADOS = { metodo: 'GET', ruta: '/api/alumno/encuesta/resultados' } as const;

const dialogo = (page: Page, name: string) => page.getByRole('dialog', { name });
const pregunta = (page: Page, name: RegExp) => page.getByRole('group', { name });
const pulsar = (page: Page, name: string) => page.getByRole('button', { name }).click();

/** Gives the answers that reached the server, sending by sending. */
const enviadas = ({ peticiones }: ServidorLocal) =>
  peticiones
    .filter(({ camino }) => camino === '/api/alumno/encuesta/respuestas')
    .map(({ cuerpo }) => (cuerpo as { respuestas: object[] }).respuestas);

test('a new student answers on a phone, and nothing is lost when the page goes', async ({ abrirPortal, escuela }) => {
  const page = await abrirPortal('alumno', { viewport: { width: 360, height: 740 } });
  const entrar = async () => {
    await page.goto('/alumnos/login.html');
    await page.getByLabel('Correo, teléfono o CURP').fill('alumno.encuesta');
    await page.locator('#alumno-password').fill(escuela.clave);
    await pulsar(page, 'Ingresar al portal');
  };
  await entrar();
  await page.waitForURL(`**${ENCUESTA}`);
  const { persona } = escuela.escuelas.cuenta('alumno.encuesta').cuenta;
  await expect(page.getByText('¿No eres tú?')).toContainText(
    'Nombre_Completo' in persona ? persona.Nombre_Completo : '',
  );
  await responderNueve(page);
  // Spaces are no answer, so the count stays at nine and the dialog asks for ten of twelve.
  await page.getByRole('textbox').fill('   ');
  await pulsar(page, 'Enviar encuesta');
  const faltan = dialogo(page, 'Faltan respuestas');
  await expect(faltan).toContainText('Por favor responde al menos 10 de 12 preguntas antes de enviar.');
  await faltan.getByRole('button').click();
  await expect(pregunta(page, /En qué lugares/)).toBeFocused();

  await page.getByRole('checkbox', { name: 'Desde mi casa' }).check();
  // Two boxes of one question make one answer: nine and this one give exactly the ten that are
  // needed.
  await page.getByRole('checkbox', { name: 'Al aire libre' }).check();
  // A reload empties the page's memory, so a box still checked afterwards must come from stored
  // answers.
  await page.reload();
  await expect(page.getByRole('checkbox', { name: 'Desde mi casa' })).toBeChecked();
  await pulsar(page, 'Siguiente');
  await pulsar(page, 'Enviar encuesta');
  await expect(page.getByRole('heading', { name: '¡Tu perfil está listo!' })).toBeFocused();
  await expect(page.getByText('Tu área principal es:')).toContainText('Ciencia y tecnología');
  const [envio] = enviadas(escuela);
  // Had the refused press reached the server, the first sending would hold nine answers instead of
  // ten.
  expect(envio).toHaveLength(10);
  expect(envio?.[0]).toEqual({ seccion: 'intereses', preguntaId: '1', tipo: 'LIKERT', respuestaNumero: 4 });
  // The boxes were ticked the other way round, so the joined text does not follow the order of
  // ticking.
  expect(envio?.at(-1)).toMatchObject({ respuestaOpcion: 'Al aire libre, Desde mi casa' });

  await page.getByRole('link', { name: 'Ir a mi Dashboard' }).click();
  await page.waitForURL(PORTAL);
  await expect(page.getByRole('region', { name: 'Mi perfil vocacional' })).toContainText('Ciencia y tecnología');
  await page.goto('/alumnos/login.html');
  await page.waitForURL(PORTAL);
});

test('answers survive a lost network, and what was accepted is never sent again', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('alumno.encuesta');
  await page.goto(ENCUESTA);
  await responderNueve(page);
  await page.getByRole('textbox').fill('¿Qué te gusta de tu trabajo?');
  await page.context().setOffline(true);
  await pulsar(page, 'Enviar encuesta');
  await dialogo(page, 'Error de conexión. Intenta nuevamente.').getByRole('button').click();
  await page.context().setOffline(false);

  // The answers get through and the results fail, so "Reintentar" has to ask for the results
  // without sending the answers again.
  escuela.fallar({ ...RESULTADOS, estado: 500 });
  await pulsar(page, 'Enviar encuesta');
  await expect(page.getByText('Gracias por completar')).toBeVisible();
  await pulsar(page, 'Reintentar');
  await expect(page.getByText('Tu área principal es:')).toBeVisible();

  escuela.fallar({ ...RESULTADOS, estado: 500 });
  await page.reload();
  await expect(page.getByText('Tu área principal es:')).toBeVisible();
  // The offline press never got to the server; the retry and the reload after the accepted sending
  // must add none.
  expect(enviadas(escuela)).toHaveLength(1);
});

test('who would rather answer later goes to the portal', async ({ entrarComo }) => {
  const page = await entrarComo('alumno.encuesta');
  await page.goto(ENCUESTA);
  await pulsar(page, 'Omitir por ahora');
  await page.keyboard.press('Escape');
  // Escape leaves the student in the first section; leaving takes the two presses below.
  await expect(page.getByText('Sección 1 de 5')).toBeVisible();
  await pulsar(page, 'Responder después');
  await pulsar(page, 'Ir a mi Portal');
  await page.waitForURL(PORTAL);
});

test('who presses "Siguiente" twice answers nothing of the section that comes', async ({ entrarComo }) => {
  const page = await entrarComo('alumno.encuesta', { viewport: { width: 360, height: 640 } });
  await page.goto(ENCUESTA);
  for (const seccion of [2, 3, 4, 5]) {
    // Both clicks land on the same point, where the second may meet an option of the section just
    // drawn.
    await page.getByRole('button', { name: 'Siguiente' }).dblclick();
    // The number shows that two presses moved one section and not two.
    await expect(page.getByText(`Sección ${seccion} de 5`)).toBeVisible();
    await expect(page.getByRole('group').locator(':checked')).toHaveCount(0);
  }
});
