import type { Page } from '@playwright/test';
import { DEMOSTRACION } from '../../local-server/tienda/velmar/demostracion';
import type { Persona } from '../../local-server/tienda/velmar/persona';
import { oirConSustituto } from './comun/voz';
import { expect, test } from './journey';
import { estadoDe } from './persona';

/** A millisecond of sound. */
const SILENCIO = 'UklGRiwAAABXQVZFZm10IBAAAAABAAEAQB8AAEAfAAABAAgAZGF0YQgAAACAgICAgICAgA==';

/** Has answers read aloud in a server's voice until somebody interrupts them. The function that comes back tells whether it is silent. */
async function hablarSinFin(page: Page) {
  const voz = { success: true, data: { audioBase64: SILENCIO, mimeType: 'audio/wav' } };
  await page.route('**/quellin/tts', (ruta) => ruta.fulfill({ json: voz }));
  await page.addInitScript(() => {
    const heard = new Set<HTMLMediaElement>();
    Object.assign(window, { heard });
    HTMLMediaElement.prototype.play = async function () {
      heard.add(this);
      this.dispatchEvent(new Event('playing'));
    };
    HTMLMediaElement.prototype.pause = function () {
      heard.delete(this);
    };
  });
  return () => page.evaluate(() => Reflect.get(window, 'heard').size === 0);
}

test('what is said to the assistant is done, taken back, and deleted only after a question that stays', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('velmar');
  await page.context().addCookies(estadoDe(escuela, 'alumno', 'orvic318').storageState.cookies);
  const { decir, fallar } = await oirConSustituto(page);
  const isSilent = await hablarSinFin(page);
  await page.goto('/velmar/');
  const task = (title: string) => page.getByRole('article').filter({ hasText: title });
  const hud = page.getByRole('region', { name: 'Velmar Quellin' });
  const stop = hud.getByRole('button', { name: 'Detener' });
  await expect(task('Practicar guitarra')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Abrir asistente autónomo Velmar Quellin' })).toBeVisible();

  await page.keyboard.press('Alt+Space');
  await expect(hud.getByRole('status')).toHaveText('Escuchando comando en español...');
  await decir('Oye Velmar, crea una tarea fija hoy de 16:00 a 17:00 revisar arquitectura cloud');
  await stop.click();
  await expect(task('Revisar arquitectura cloud')).toBeVisible();
  await hud.getByRole('button', { name: 'Deshacer' }).click();
  await expect(task('Revisar arquitectura cloud')).toBeHidden();

  await expect(hud.getByTitle('Hablando')).toBeVisible();
  await page.keyboard.press('Alt+Space');
  await expect(stop).toBeVisible();
  expect(await isSilent()).toBe(true);
  await stop.click();
  await hud.getByRole('button', { name: 'Alternar síntesis de voz' }).click();

  const waitsForCall = () => page.waitForFunction(() => Reflect.get(window, 'reconocedor')?.continuous);
  await hud.getByLabel('Wake word «Oye Velmar»').check();
  await waitsForCall();
  await decir('hola velmar');
  await expect(stop).toBeVisible();
  await decir('elimina practicar guitarra');
  await stop.click();
  const warning = hud.getByRole('alert');
  await expect(warning).toContainText('Confirmación Nivel L3 requerida');
  const { idUsuario } = (escuela.velmar.conCorreo(DEMOSTRACION.email) as Persona).perfil;
  escuela.canales.enviarAVelmar(idUsuario, 'quellin_proactive_pulse', { titulo: 'Tu tarde', mensaje: 'Hay un hueco.' });
  await expect(hud.getByRole('status')).toHaveText('Tu tarde: Hay un hueco.');
  await expect(warning).toContainText('Voy a eliminar «Practicar guitarra»');
  await warning.getByRole('button', { name: 'Confirmar eliminación segura' }).click();
  await expect(task('Practicar guitarra')).toBeHidden();
  await hud.getByRole('button', { name: 'Deshacer' }).click();
  await expect(task('Practicar guitarra')).toBeVisible();

  await waitsForCall();
  await fallar();
  await expect(hud.getByRole('status')).toHaveText(/^El acceso al micrófono está bloqueado/);
  await expect(hud.getByLabel('Wake word «Oye Velmar»')).not.toBeChecked();
  await hud.getByRole('button', { name: 'Centro HUD' }).click();
  await expect(page.getByRole('heading', { name: 'Consola Ejecutiva ReAct' })).toBeVisible();
  await expect(hud).toBeHidden();
});

test('the command centre does what is written, remembers, asks the school and takes things back', async ({
  entrarComo,
}) => {
  const page = await entrarComo('velmar');
  await page.goto('/velmar/?vista=quellin');
  const reply = page.getByRole('status').filter({ hasText: 'Respuesta de Quellin' });
  const command = page.getByLabel('Comando para Quellin');
  const action = (text: string) => page.getByRole('listitem').filter({ hasText: `«${text}` });
  await command.fill('elimina practicar guitarra');
  await page.getByRole('button', { name: 'Guarda en el buzón' }).click();
  await expect(reply).toContainText('Guardé en tu buzón «revisar métricas de retención mensual».');
  await expect(command).toHaveValue('elimina practicar guitarra');
  await action('Guarda').getByRole('button', { name: 'Deshacer' }).click();
  await expect(action('Guarda')).toContainText('Revertida');

  await command.press('Enter');
  await expect(command).toHaveValue('');
  await action('elimina').getByRole('button', { name: 'Confirmar L3' }).click();
  await expect(reply).toContainText('Eliminé «Practicar guitarra».');
  await expect(action('elimina').getByRole('button')).toHaveText('Deshacer');

  await page.getByLabel('Recuerdo nuevo').fill('Prefiero juntas después de las 11:00');
  await page.getByRole('button', { name: 'Guardar', exact: true }).click();
  await page.getByLabel('Buscar en tu memoria').fill('juntas tarde');
  await page.getByRole('button', { name: 'Buscar' }).click();
  await expect(page.getByRole('listitem').filter({ hasText: 'Prefiero juntas' })).toContainText('50%');

  await page.getByRole('button', { name: 'Agendar bloque de seguimiento' }).click();
  await expect(reply).toContainText('Bloque ejecutivo agendado: «Seguimiento de asistencia');
  await expect(page.getByText(/^Asistencias hoy/).locator('..')).toContainText(/[1-9]/);
  await page.getByRole('button', { name: 'Calendario y agenda' }).click();
  await expect(page.getByRole('article').filter({ hasText: 'Seguimiento de asistencia' })).toBeVisible();
});
