import { DEMOSTRACION } from '../../local-server/tienda/velmar/demostracion';
import type { Persona } from '../../local-server/tienda/velmar/persona';
import { oirConSustituto } from './comun/voz';
import { expect, test } from './journey';

test('what is said to the assistant is done, taken back, and deleted only after a question that stays', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('velmar');
  const { decir, fallar } = await oirConSustituto(page);
  await page.goto('/velmar/');
  const task = (title: string) => page.getByRole('article').filter({ hasText: title });
  const hud = page.getByRole('region', { name: 'Velmar Quellin' });
  const stop = hud.getByRole('button', { name: 'Detener' });
  await expect(task('Practicar guitarra')).toBeVisible();

  await page.keyboard.press('Alt+Space');
  await expect(hud.getByRole('status')).toHaveText('Escuchando comando en español...');
  await decir('Oye Velmar, crea una tarea fija hoy de 16:00 a 17:00 revisar arquitectura cloud');
  await stop.click();
  await expect(task('Revisar arquitectura cloud')).toBeVisible();
  await hud.getByRole('button', { name: 'Deshacer' }).click();
  await expect(task('Revisar arquitectura cloud')).toBeHidden();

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
});
