import type { Page } from '@playwright/test';
import { pararReloj } from './comun/reloj';
import { teclearHora } from './comun/teclas';
import { expect, test } from './journey';

const SALUD = '/alumnos/salud-bienestar.html';
const abrir = (page: Page, pilar: string) => page.getByRole('button', { name: pilar }).click();

test('a student works out bedtimes and a water goal, trains and breathes on a phone that slept', async ({
  entrarComo,
}) => {
  const page = await entrarComo('alumno', { viewport: { width: 360, height: 740 } });
  await page.goto(SALUD);
  await abrir(page, '1. Hábitos de sueño');
  const ideal = page.getByRole('listitem').filter({ hasText: 'Ideal para rendir' });
  await expect(ideal).toContainText('10:45 PM');
  await teclearHora(page.getByLabel('Selecciona la hora objetivo:'), '07:00');
  await expect(ideal).toContainText('11:15 PM');
  await page.getByRole('button', { name: 'Me voy a dormir a las...' }).click();
  await expect(ideal).toContainText('2:45 PM');

  await abrir(page, '2. Alimentación');
  await expect(ideal).toBeHidden();
  const peso = page.getByLabel('Tu peso corporal (kg):');
  await peso.fill('70');
  await expect(page.getByText('2.5 L / día')).toBeVisible();
  await expect(page.getByRole('status')).toHaveCount(0);
  await peso.fill('700');
  await expect(page.getByText('Escribe un peso entre 30 y 150 kg.')).toBeVisible();
  await expect(page.locator('#sb-water-result')).toHaveText('—');

  await pararReloj(page);
  await abrir(page, '3. Activación física');
  const reloj = page.getByRole('timer');
  await page.getByRole('button', { name: 'Iniciar Rutina' }).click();
  await page.clock.fastForward(62_000);
  await expect(reloj).toHaveText('00:45');
  await expect(page.locator('#calis-exercise-name')).toHaveText('2. Flexiones de Brazos (Push-ups)');
  await page.clock.fastForward(35_400);
  await page.getByRole('button', { name: 'Pausar' }).click();
  await page.clock.fastForward(60_000);
  await expect(reloj).toHaveText('00:10');
  await page.keyboard.press('Enter');
  await page.clock.runFor(1000);
  await expect(reloj).toHaveText('00:09');
  await page.clock.fastForward(3_600_000);
  await expect(page.getByRole('dialog', { name: '¡Entrenamiento Completado!' })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(reloj).toHaveText('00:45');

  await abrir(page, '4. Bienestar emocional');
  await page.getByRole('button', { name: 'Iniciar Respiración' }).click();
  await page.clock.runFor(4000);
  await expect(page.locator('#breath-circle')).toHaveText('Retén');
  await page.getByRole('button', { name: 'Suspiro Fisiológico' }).click();
  await expect(page.locator('#breath-circle')).toHaveText('Pausa');
  await page.getByRole('button', { name: 'Iniciar Respiración' }).click();
  await page.clock.runFor(3500);
  await expect(page.locator('#breath-circle')).toHaveText('Exhala largo');
});
