import type { Page } from '@playwright/test';
import { DEMOSTRACION } from '../../local-server/tienda/velmar/demostracion';
import { teclearHora } from './comun/teclas';
import { expect, test } from './journey';
import { loQueGuarda } from './persona';

const define = async (page: Page, name: string) => {
  await page.getByRole('button', { name: 'Definir empresa o emprendimiento' }).click();
  await page.getByLabel('Nombre de tu empresa o emprendimiento').fill(name);
  await page.getByRole('button', { name: 'Guardar proyecto e iniciar bitácora' }).click();
};

test('a venture begun without a network keeps its tasks, milestones and logbook, and stays chosen once all is sent', async ({
  entrarComo,
  escuela,
}) => {
  const persona = () => {
    const found = escuela.velmar.conCorreo(DEMOSTRACION.email);
    if (!found) throw new Error('Velmar has no demo account');
    return found;
  };
  const page = await entrarComo('velmar');
  await page.goto('/velmar/?vista=proyectos');
  const chosen = page.getByRole('button', { pressed: true });
  await expect(page.getByRole('heading', { name: /^Ruta de progreso de/ })).toBeVisible();

  await page.context().setOffline(true);
  await define(page, 'Panadería La Nube');
  await expect(chosen.filter({ hasText: 'La Nube' })).toBeVisible();
  await page.getByLabel('Nueva misión').fill('Hornear la primera tanda');
  await page.getByLabel('Tipo de tarea').selectOption('Horario fijo');
  await teclearHora(page.getByLabel('Hora de inicio'), '23:30');
  await page.getByRole('button', { name: 'Agregar misión' }).click();
  const mission = page.getByRole('listitem').filter({ hasText: 'Vinculada directamente al proyecto' });
  await expect(mission).toContainText('Hornear la primera tanda');
  await page.getByRole('button', { name: 'Cerrar primeras ventas y sistematizar atención' }).click();
  await expect(page.getByText('Hito completado: Cerrar primeras ventas y sistematizar atención')).toBeVisible();
  await page.getByLabel('Avance').fill('Probé tres recetas');
  await page.getByLabel('Minutos dedicados').fill('90');
  await page.getByLabel('Minutos dedicados').hover();
  await page.mouse.wheel(0, 100); // scrolls the page, and leaves the number alone
  await page.getByRole('button', { name: 'Anotar' }).click();
  await expect(page.getByText('+90 min')).toBeVisible();
  await page.getByRole('button', { name: 'Situar aquí: Escalamiento y sistemas' }).click();
  await expect(page.getByText('Etapa actual: Escalamiento y sistemas')).toBeVisible();

  await page.context().setOffline(false);
  await expect(page.getByText(/cambio\(s\) sincronizado\(s\)/)).toBeVisible();
  await expect(chosen.filter({ hasText: 'La Nube' })).toContainText('1.5 h');
  const project = persona().proyectos.find(({ nombre }) => nombre === 'Panadería La Nube');
  expect(project).toMatchObject({ etapa: 'ESCALAMIENTO' });
  expect(project?.bitacoraManual?.map(({ titulo }) => titulo)).toEqual([
    'Probé tres recetas',
    'Hito completado: Cerrar primeras ventas y sistematizar atención',
    'Inicio de ruta en Velmar: Panadería La Nube',
  ]);
  expect(persona().tareas.find(({ titulo }) => titulo === 'Hornear la primera tanda')).toMatchObject({
    idProyecto: project?.idProyecto,
    horaInicio: '23:30',
    horaFin: '23:59',
  });
  expect(await loQueGuarda(page)).not.toMatch(/"id(Tarea|Proyecto\w*)\\?":-/);

  await page.getByLabel('Avance').fill('Falta el horno');
  await page.getByRole('button', { name: 'Calendario y agenda' }).click();
  await page.getByRole('button', { name: 'Emprendimiento y empresa' }).click();
  await expect(page.getByLabel('Avance')).toHaveValue('Falta el horno');
  await page.getByRole('button', { name: 'Eliminar proyecto: Panadería La Nube' }).click();
  const question = page.getByRole('dialog', { name: '¿Eliminar «Panadería La Nube»?' });
  await expect(question).toContainText('1.5 h');
  await question.getByRole('button', { name: 'Sí, eliminar el proyecto' }).click();
  await expect(chosen.filter({ hasText: 'Tarjetas Luna' })).toBeVisible();
  expect(persona().proyectos).toHaveLength(1);
});

test('a milestone marked here keeps the milestones and the stage that another device has set', async ({
  entrarComo,
  escuela,
}) => {
  const project = () => escuela.velmar.conCorreo(DEMOSTRACION.email)?.proyectos[0];
  const page = await entrarComo('velmar');
  await page.goto('/velmar/?vista=proyectos');
  const [here, elsewhere, offline, meanwhile] = project()?.hitos.filter(({ completado }) => !completado) ?? [];
  if (!here || !elsewhere || !offline || !meanwhile) throw new Error('Four milestones must be open.');
  const button = page.getByRole('button', { name: here.titulo });
  await expect(button).toBeVisible();
  await page.waitForLoadState('networkidle');
  elsewhere.completado = true;
  Object.assign(project() ?? {}, { etapa: 'ESCALAMIENTO' });
  await button.click();
  const isMarked = (id: unknown) => project()?.hitos.find(({ idHito }) => idHito === id)?.completado;
  await expect.poll(() => isMarked(here.idHito)).toBe(true);
  expect(isMarked(elsewhere.idHito)).toBe(true);
  await expect
    .poll(() => project()?.bitacoraManual?.[0])
    .toMatchObject({ tipoEntrada: 'HITO_ALCANZADO', etapa: 'ESCALAMIENTO' });

  await page.context().setOffline(true);
  await page.getByRole('button', { name: offline.titulo, pressed: false }).click();
  await expect(page.getByRole('button', { name: offline.titulo, pressed: true })).toBeVisible();
  for (const milestone of project()?.hitos ?? []) milestone.completado ||= milestone.idHito === meanwhile.idHito;
  await page.context().setOffline(false);
  await expect.poll(() => isMarked(offline.idHito)).toBe(true);
  expect(isMarked(meanwhile.idHito)).toBe(true);
});
