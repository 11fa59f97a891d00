import type { Page } from '@playwright/test';
import { contarHojas } from './comun/papel';
import { teclearDia } from './comun/teclas';
import { expect, test } from './journey';
import { cambiarDePersona } from './persona';

const PAGINA = '/alumnos/tecnicas-estudio.html';
const abrir = async (page: Page, tarjeta: RegExp | string) => {
  const cabeza = page.getByRole('button', { name: tarjeta });
  await cabeza.click();
  await expect(cabeza).toHaveAttribute('aria-expanded', 'true');
};

test('a block of study lasts by the clock, ends once and begins anew', async ({ entrarComo }) => {
  const page = await entrarComo('alumno');
  await page.goto(PAGINA);
  await abrir(page, /Pomodoro/);
  const quedan = page.getByRole('timer');
  const racha = page.getByRole('img', { name: /de 4 bloques/ });
  await page.getByRole('button', { name: 'Iniciar sesión' }).click();
  await page.clock.fastForward('26:00');
  const fin = page.getByRole('dialog', { name: '¡Bloque de enfoque completado!' });
  await fin.getByRole('button').click();
  await expect(fin).toBeHidden();
  await expect(quedan).toHaveText('00:00');
  await expect(racha).toHaveAccessibleName('1 de 4 bloques');

  await page.getByRole('button', { name: 'Iniciar sesión' }).click();
  await page.clock.runFor(1000);
  await expect(quedan).toHaveText('24:59');
  await expect(racha).toHaveAccessibleName('1 de 4 bloques');
  await page.getByRole('button', { name: 'Descanso corto (5 min)' }).click();
  await expect(quedan).toHaveText('05:00');
  await page.clock.runFor(3000);
  await expect(quedan).toHaveText('05:00');
  await page.getByRole('button', { name: 'Iniciar sesión' }).click();
  await page.clock.fastForward('06:00');
  await expect(page.getByRole('dialog', { name: 'Terminó tu descanso' })).toBeVisible();
  await expect(page.locator('#pomo-dots')).toHaveAttribute('aria-label', '1 de 4 bloques');
});

test('reviews fall on their days where clocks change, as on the northern border', async ({ entrarComo }) => {
  const page = await entrarComo('alumno', { timezoneId: 'America/Tijuana' });
  await page.goto(PAGINA);
  await abrir(page, /Repetición espaciada/);
  const dias = page.locator('#sr-results-timeline .key');
  const fecha = page.getByLabel('Fecha de tu primera sesión de estudio:');
  await teclearDia(fecha, '2026-10-31');
  await expect(dias).toHaveText(['dom, 1 nov', 'mar, 3 nov', 'sáb, 7 nov', 'sáb, 14 nov', 'lun, 30 nov']);
  await page.getByRole('button', { name: 'Hoy' }).click();
  await expect(fecha).toHaveValue('2026-10-13');
  await expect(dias.first()).toHaveText('mié, 14 oct');
});

test('techniques are filtered, and prompts copied', async ({ entrarComo }) => {
  const page = await entrarComo('alumno', { permissions: ['clipboard-read', 'clipboard-write'] });
  await page.goto(PAGINA);
  await abrir(page, /Cornell/);
  await abrir(page, /ChatGPT/);
  await page.getByRole('button', { name: 'Gestión del tiempo y foco' }).click();
  await expect(page.locator('.te-card:visible')).toHaveCount(1);
  await expect(page.getByRole('button', { name: /Pomodoro/ })).toBeVisible();
  await page.getByRole('button', { name: 'Todas las técnicas (8)' }).click();
  await expect(page.locator('.te-card:visible')).toHaveCount(8);
  await expect(page.getByRole('button', { name: /Cornell/ })).toHaveAttribute('aria-expanded', 'false');

  await page.getByRole('button', { name: 'Copiar Prompt' }).click();
  await expect(page.getByText('¡Prompt copiado! Pégalo en tu IA favorita')).toBeVisible();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toMatch(/^"Actúa como mi tutor socrático[^"]+"$/);
  await page.evaluate(() => {
    navigator.clipboard.writeText = () => Promise.reject(new DOMException('', 'NotAllowedError'));
  });
  await page.getByRole('button', { name: 'Copiar Prompt' }).click();
  await expect(page.getByText('No se pudo copiar.')).toBeVisible();
});

test('what is asked of memory, of three subjects and of a topic', async ({ entrarComo }) => {
  const page = await entrarComo('alumno');
  await page.goto(PAGINA);
  await abrir(page, /Recuerdo activo/);
  const pregunta = page.locator('#recall-question');
  const primera = (await pregunta.textContent()) ?? '';
  const respuesta = page.getByText('Respuesta Científica:');
  await page.getByRole('textbox', { name: primera }).fill('Porque todo me suena');
  await page.getByRole('button', { name: 'Revelar respuesta clave' }).click();
  await expect(respuesta).toBeVisible();
  for (let veces = 0; veces < 4; veces++) {
    await page.getByRole('button', { name: 'Otra Pregunta' }).click();
    await expect(pregunta).toHaveText(veces < 3 ? /^(?!.*releer)/ : primera);
  }
  await expect(respuesta).toBeHidden();
  await expect(page.getByRole('textbox', { name: primera })).toHaveValue('');

  await abrir(page, /Práctica intercalada/);
  await page.getByLabel('Materia 2').fill('');
  await expect(page.locator('#interleaving-timeline strong')).toHaveText([
    'Matemáticas (Cálculo)',
    'Materia 2',
    'Vocabulario de Inglés',
    'Matemáticas (Cálculo) vs Materia 2',
  ]);
  await abrir(page, /Interrogación elaborativa/);
  const temas = page.locator('#elaboration-questions-box strong');
  for (const [escrito, dice] of [
    ['  <b>Gravedad</b> ', '<b>Gravedad</b>'],
    [' ', 'este concepto'],
  ] as const) {
    await page.getByLabel('Tema o concepto').fill(escrito);
    await expect(temas).toHaveText([dice, dice, dice, dice]);
  }
});

test('notes are printed as typed; what a student writes is there for that student alone', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('alumno');
  await page.goto(PAGINA);
  await abrir(page, /Feynman/);
  const explicacion = page.getByLabel('2. Mi explicación sencilla');
  await explicacion.fill('Todo sube de precio');
  await abrir(page, /Cornell/);
  const titulo = page.getByLabel('Título');
  await titulo.fill('Calor <b>y</b> frío');
  await page.getByLabel('Notas de Clase / Explicación').fill('Uno\nDos');
  await page.reload();
  await expect(explicacion).toHaveValue('Todo sube de precio');
  await expect(titulo).toHaveValue('Calor <b>y</b> frío');

  await abrir(page, /Cornell/);
  await page.evaluate(() => {
    window.print = () => {};
  });
  await page.getByRole('button', { name: 'Imprimir / Guardar PDF' }).click();
  await expect(page).toHaveTitle('Calor <b>y</b> frío — Notas Cornell');
  await page.emulateMedia({ media: 'print' });
  await expect(page.getByRole('heading')).toHaveText([
    'Calor <b>y</b> frío',
    'Preguntas y Claves',
    'Notas de Clase',
    'Resumen',
  ]);
  const [claves, notas, resumen] = await page
    .locator('#hoja-cornell section')
    .evaluateAll((zonas) => zonas.map((zona) => zona.getBoundingClientRect()));
  expect(notas?.left).toBeCloseTo(claves?.right ?? 0);
  expect(notas?.top).toBe(claves?.top);
  expect(resumen?.top).toBeGreaterThan(notas?.bottom ?? 0);
  expect(await contarHojas(page)).toBe(1);
  await page.emulateMedia({ media: 'screen' });

  await cambiarDePersona(page, escuela, 'alumno.riesgo');
  await page.goto(PAGINA);
  await abrir(page, /Feynman/);
  await expect(explicacion).toHaveValue('');
  await explicacion.fill('Otra cosa');
  await cambiarDePersona(page, escuela, 'alumno');
  await page.goto(PAGINA);
  await expect(explicacion).toHaveValue('Todo sube de precio');
});

test('the page stands while nobody says who is signed in; nobody is led to sign in', async ({
  entrarComo,
  abrirPortal,
}) => {
  const page = await entrarComo('alumno');
  await page.route('**/api/user', () => {});
  await page.goto(PAGINA);
  await abrir(page, /Pomodoro/);
  const nadie = await abrirPortal('alumno');
  await nadie.goto(PAGINA);
  await nadie.waitForURL('**/alumnos/login.html');
});
