import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { archivarAviso, avisosDe } from '../../local-server/tienda/avisos/avisos';
import { sinLeer } from '../../local-server/vistas/avisos';
import { alumnoEnClase } from './comun/aula';
import { expect, test } from './journey';
import { cambiarDePersona } from './persona';

const BUZON = '/alumnos/notificaciones.html';
const LEER = { metodo: 'PUT', ruta: '/api/alumno/notificaciones/:id/leida' };

const tarjetas = (page: Page) => page.locator('#notificaciones-container article');
const tarjeta = (page: Page, texto: string) => tarjetas(page).filter({ hasText: texto });
const marcar = (page: Page, texto: string) =>
  tarjeta(page, texto).getByRole('button', { name: 'Marcar leída' }).click();
const masAvisos = (page: Page) => page.getByRole('button', { name: 'Cargar más avisos' });

function circular(escuela: ServidorLocal, Titulo: string) {
  const { tienda, persona } = alumnoEnClase(escuela);
  const contenido = { Tipo: 'DIRECTIVO_CIRCULAR', Titulo, Mensaje: '', Origen_Rol: 'DIRECTIVO' } as const;
  archivarAviso(tienda, { portal: 'alumno', destinatario: persona.Id_Alumnado }, contenido);
}

const porLeer = ({ escuelas }: ServidorLocal, usuario = 'alumno') => {
  const { tienda, cuenta } = escuelas.cuenta(usuario, 'orvic318');
  return sinLeer(avisosDe(tienda, cuenta));
};

/** Tells the student that he has missed a class. */
function avisarDeFalta(escuela: ServidorLocal) {
  const { tienda, persona } = alumnoEnClase(escuela);
  const contenido = { Tipo: 'CLASE_FALTA', Titulo: 'Inasistencia a clase', Mensaje: '' } as const;
  archivarAviso(tienda, { portal: 'alumno', destinatario: persona.Id_Alumnado }, contenido);
}

test('a student reads the notices page by page, by category, and follows one to its page', async ({
  entrarComo,
  escuela,
}) => {
  const titulos = Array.from({ length: 45 }, (_, lugar) => `Circular ${lugar + 101}`);
  for (const titulo of titulos) circular(escuela, titulo);
  const page = await entrarComo('alumno', { viewport: { width: 360, height: 740 } });
  await page.goto(BUZON);
  await expect(tarjetas(page)).toHaveCount(20);
  await masAvisos(page).click();
  await expect(tarjetas(page)).toHaveCount(40);

  const leerPrimera = tarjetas(page).first().getByRole('button', { name: 'Marcar leída' });
  await leerPrimera.hover();
  await page.mouse.down();
  avisarDeFalta(escuela);
  circular(escuela, 'Recién llegada');
  await page.clock.fastForward(30_000);
  await expect(tarjetas(page).first()).toContainText('Recién llegada');
  await page.mouse.up();
  await expect(leerPrimera).toBeVisible(); // another notice was pressed
  await masAvisos(page).click();
  await expect(masAvisos(page)).toBeHidden();
  const leidos = async () => {
    const todos = await tarjetas(page).getByRole('heading').allTextContents();
    return todos.filter((titulo) => titulos.includes(titulo)).sort();
  };
  await expect.poll(leidos).toEqual(titulos); // a long list comes in parts

  await page.getByRole('button', { name: 'Asistencias', exact: true }).click();
  await expect(tarjetas(page)).toHaveCount(1);
  const antes = porLeer(escuela);
  await tarjetas(page).getByRole('link').click();
  await expect(page).toHaveURL('/alumnos/justificaciones.html');
  await expect.poll(() => porLeer(escuela)).toBe(antes - 1);
  await expect(page.locator('#alumno-notif-badge')).toHaveText(String(antes - 1));
});

test('what a student has read without a network is read for them, for nobody else, and nothing besides', async ({
  entrarComo,
  escuela,
}) => {
  for (const titulo of ['Simulacro', 'Festival', 'Vacunas']) circular(escuela, titulo);
  const total = porLeer(escuela);
  const deOtra = porLeer(escuela, 'alumno.riesgo');
  const page = await entrarComo('alumno');
  await page.goto(BUZON);
  escuela.fallar({ ...LEER, perder: 'peticion' });
  await marcar(page, 'Simulacro');
  await expect(page.getByText(`${total - 1} no leídas`)).toBeVisible();
  await page.goto('/alumnos/mentalidad.html');
  await expect.poll(() => porLeer(escuela)).toBe(total - 1);

  await page.goto(BUZON);
  await expect(tarjeta(page, 'Simulacro')).toContainText('Leída');
  await page.context().setOffline(true);
  await marcar(page, 'Festival');
  await page.getByRole('button', { name: 'Marcar todas' }).click();
  await expect(page.getByText('Todas las notificaciones marcadas como leídas')).toBeVisible();
  await expect(page.getByText('0 no leídas')).toBeVisible();
  avisarDeFalta(escuela);

  await cambiarDePersona(page, escuela, 'alumno.riesgo');
  escuela.peticiones.length = 0;
  await page.context().setOffline(false);
  await page.goto(BUZON);
  await expect(page.getByText(`${deOtra} no leída`)).toBeVisible();
  await expect(tarjeta(page, 'Festival')).toHaveCount(0);
  expect(escuela.peticiones.filter(({ metodo }) => metodo === 'PUT')).toEqual([]);

  await cambiarDePersona(page, escuela, 'alumno');
  await page.goto(BUZON);
  await expect.poll(() => porLeer(escuela)).toBe(1);
  await expect(page.getByText('1 no leída', { exact: true })).toBeVisible();
  await expect(tarjeta(page, 'Inasistencia a clase').getByRole('button', { name: 'Marcar leída' })).toBeVisible();

  escuela.estorbar(({ camino }) => (camino === '/api/alumno/notificaciones' ? { perder: 'peticion' } : undefined));
  await page.reload();
  await expect(page.getByText('Modo offline • Mostrando notificaciones en caché local')).toBeVisible();
  const otroTelefono = await entrarComo('alumno');
  await otroTelefono.goto(BUZON);
  await expect(otroTelefono.getByRole('alert')).toContainText('Ocurrió un inconveniente al conectar con el buzón.');
});
