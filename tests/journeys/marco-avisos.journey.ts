import type { Page } from '@playwright/test';
import { avisarDocente } from '../../local-server/tienda/asistencia/aviso-aula';
import { ponerEnTelefono } from './comun/apps';
import { alumnoEnClase } from './comun/aula';
import { abrirClase, tarjeta } from './comun/pase-lista';
import { expect, test } from './journey';

const campana = (page: Page) => page.getByRole('button', { name: /^Notificaciones y alertas/ });
const insignia = (page: Page) => page.locator('#sidebar-notif-badge');

test('students at the door call their teacher, who activates the class from there', async ({ entrarComo }) => {
  const [docente, otro, alumno] = await Promise.all(
    ['docente', 'docente.nuevo', 'alumno'].map((uno) => entrarComo(uno)),
  );
  if (!docente || !otro || !alumno) throw new Error('somebody is missing');
  const conectado = docente.waitForRequest('**/api/v1/events/stream');
  await docente.goto('/profesor/dashboard.html');
  await otro.goto('/profesor/dashboard.html');
  await conectado;
  const clase = await docente.evaluate(async () => {
    const respuesta = await fetch('/api/profesor-asistencia/clases-del-dia');
    return (await respuesta.json()).data[1].Id_Horario_Clase;
  });
  await alumno.goto('/alumnos/dashboard.html');
  await alumno.evaluate(
    (idHorarioClase) =>
      fetch('/api/alumno/dashboard/avisar-docente', {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify({ idHorarioClase }),
      }),
    clase,
  );
  const aviso = docente.getByRole('dialog', { name: 'Alumnos esperando en el aula' });
  await expect(aviso).toContainText('ya están presentes esperando la activación de la clase.');
  await expect(otro.getByRole('dialog')).toHaveCount(0);
  await aviso.getByRole('button', { name: 'Activar clase ahora' }).click();
  await expect(docente).toHaveURL(`/profesor/pase-lista.html?idHorarioClase=${clase}`);
  await docente.getByRole('button', { name: 'Comenzar pase de lista' }).click();
  await expect(docente.getByRole('button', { name: 'Cerrar clase' })).toBeVisible();
});

test('a second call from the door opens its class, though another one is open; a reload keeps what is open', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const { tienda } = alumnoEnClase(escuela);
  const page = await entrarComo('docente');
  await pasarMinutos(92);
  await abrirClase(page);
  const llamar = async () => {
    const id = Number(await tarjeta(page, '12:00').getAttribute('data-id'));
    const leccion = tienda.horariosClase.get(id);
    const [alumno] = leccion ? tienda.alumnosDe(tienda.asignacionDe(leccion)) : [];
    if (!leccion || !alumno) throw new Error('nobody has this class');
    avisarDocente(tienda, leccion, alumno);
    await page.getByRole('button', { name: 'Activar clase ahora' }).click();
    await expect(page.locator('#clase-horario')).toHaveText('12:00 - 12:50');
  };
  await llamar();
  await page.getByRole('button', { name: 'Comenzar pase de lista' }).click();
  await expect(page.getByRole('button', { name: 'Cerrar clase' })).toBeVisible();
  await tarjeta(page, '10:20').click();
  await expect(page.locator('#clase-horario')).toHaveText('10:20 - 11:10');
  await page.reload();
  await expect(page.locator('#clase-horario')).toHaveText('10:20 - 11:10');
  await page.goto('/profesor/dashboard.html');
  await page.goBack();
  await expect(page.locator('#clase-horario')).toHaveText('10:20 - 11:10');
  await pasarMinutos(2);
  await llamar();
});

test('the bell shows the latest alerts, and marks them read: the one that is followed, or all', async ({
  entrarComo,
}) => {
  const page = await entrarComo('docente');
  await page.goto('/profesor/dashboard.html');
  await expect(insignia(page)).not.toHaveText('0');
  const sinLeer = Number(await insignia(page).textContent());
  await campana(page).click();
  const centro = page.getByRole('dialog', { name: 'Centro de alertas docentes' });
  await centro.locator('li:not(.is-leida)').getByRole('link', { name: 'Ver detalle' }).first().click();
  await page.waitForURL((direccion) => direccion.pathname !== '/profesor/dashboard.html');
  await page.goto('/profesor/dashboard.html');
  await expect(insignia(page)).toHaveText(String(sinLeer - 1));
  await campana(page).click();
  await centro.getByRole('button', { name: 'Marcar todas como leídas' }).click();
  await expect(insignia(page)).toBeHidden();
  await expect(page.locator('#nav-prof-notif-badge')).toBeHidden();
});

test('a bell without alerts says so, also on a page that was open while Tesmor changed', async ({ entrarComo }) => {
  const page = await entrarComo('docente', { serviceWorkers: 'block' });
  const deOtraVersion = { contentType: 'text/javascript', body: '' };
  await page.route('**/llamadas.js*', (peticion) => peticion.fulfill(deOtraVersion), { times: 1 });
  await page.route('/api/profesor-alertas/inbox*', (peticion) => peticion.fulfill({ json: { success: true } }));
  await page.goto('/profesor/dashboard.html');
  await campana(page).click();
  await page.getByRole('button', { name: 'Recargar' }).click();
  await campana(page).click();
  await expect(page.getByText('No tienes nuevas notificaciones o alertas en este momento.')).toBeVisible();
  await page.getByRole('button', { name: 'Entendido' }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test("the phone's back button closes one thing, and leaves the app with two presses", async ({ entrarComo }) => {
  const page = await entrarComo('docente');
  const telefono = await ponerEnTelefono(page);
  const salidas = () => telefono.llamadas.filter(({ operacion }) => operacion === 'App.exitApp').length;
  await page.goto('/profesor/dashboard.html');
  await expect(page.locator('#user-role')).toHaveText('Profesor');
  await campana(page).click();
  const centro = page.getByRole('dialog', { name: 'Centro de alertas docentes' });
  await expect(centro).toBeVisible();
  await telefono.pulsarAtras();
  await expect(centro).toBeHidden();
  const aviso = page.getByText('Presiona nuevamente para salir de Tesmor');
  await expect(aviso).toBeHidden();
  await telefono.pulsarAtras();
  await expect(aviso).toBeVisible();
  expect(salidas()).toBe(0);
  await telefono.pulsarAtras();
  await expect.poll(salidas).toBe(1);
});
