import { DEMOSTRACION } from '../../local-server/tienda/velmar/demostracion';
import type { Persona } from '../../local-server/tienda/velmar/persona';
import { expect, test } from './journey';

test('what is written of a goal stays until it is saved, whatever the coach answers; the routine is in the agenda', async ({
  entrarComo,
  escuela: { velmar },
}) => {
  const persona = velmar.conCorreo(DEMOSTRACION.email) as Persona;
  const page = await entrarComo('velmar');
  await page.goto('/velmar/?vista=metas');
  await expect(page.getByText('2/4 pilares SMART listos')).toBeVisible();
  await page.getByRole('button', { name: /^Alma/ }).click();
  const goal = page.getByLabel('Meta SMART principal de Alma');
  await goal.fill('Pintar 20 minutos');
  await page.getByLabel('Meta de mediano plazo').fill('Exponer mis cuadros');
  await page.getByRole('button', { name: 'Usar ejemplo guía SMART' }).click();
  await expect(page.getByText('3/4 pilares SMART listos')).toBeVisible();
  await page.getByRole('button', { name: 'Quitar ejemplo' }).click();
  await page.getByRole('button', { name: 'Pulir este pilar con el Coach IA' }).click();
  const conversation = page.getByRole('list', { name: 'Conversación' });
  await expect(conversation.getByText('"Pintar 20 minutos"')).toBeVisible();
  await expect(conversation.getByRole('listitem')).toHaveCount(3);

  const routine = page.getByRole('button', { name: 'Generar rutina IA para hoy' });
  await routine.click();
  await expect(page.getByText('a tu día')).toBeVisible();
  await routine.dispatchEvent('click', { detail: 2 }); // many press everything twice
  await expect(routine).toBeInViewport();
  await page.getByRole('button', { name: 'Ver en mi agenda' }).click();
  await expect(page.getByRole('article').filter({ hasText: 'Bloque de estudio profundo' })).toBeVisible();
  await page.getByRole('button', { name: 'Metas y Coach IA' }).click();
  await page.getByRole('button', { name: /^Alma/ }).click();
  await expect(goal).toHaveValue('Pintar 20 minutos');
  await expect(page.getByLabel('Meta de mediano plazo')).toHaveValue('Exponer mis cuadros');

  await page.getByRole('button', { name: 'Guardar mis 4 pilares SMART' }).click();
  await expect(page.getByText('quedaron sincronizados con tu Coach IA.')).toBeVisible();
  const { pilares5am, objetivosMedianoPlazo } = persona.vida.perfil;
  expect(pilares5am?.map(({ clave }) => clave).sort()).toEqual(['ALMA', 'MENTALIDAD', 'SALUD']);
  expect(objetivosMedianoPlazo).not.toBe('Exponer mis cuadros');
});

test('a phone that never got the goals shows none, and a tap and a question there leave them as they are', async ({
  entrarComo,
  escuela: { velmar },
}) => {
  const { vida } = velmar.conCorreo(DEMOSTRACION.email) as Persona;
  const page = await entrarComo('velmar');
  const goals = '**/api/velmar/personalizacion/perfil';
  await page.route(goals, (route) =>
    route.fulfill({ status: 500, json: { success: false, message: 'Tus metas están en mantenimiento.' } }),
  );
  await page.goto('/velmar/?vista=metas');
  await expect(page.getByText('Tus metas están en mantenimiento.')).toBeVisible();
  const exercise = page.getByRole('button', { name: /^Ejercicio/ });
  await expect(exercise).toHaveText('Ejercicio—');
  await expect(page.getByText('pilares SMART listos')).toBeHidden();
  await expect(page.getByLabel('Meta #1 de corto plazo')).toHaveValue('');

  await page.context().setOffline(true);
  await page.unroute(goals);
  await exercise.click();
  await exercise.click();
  await expect(exercise).toHaveText('EjercicioNo');
  await expect(page.getByText('tus metas aún no han llegado a este dispositivo')).toBeVisible();
  await page.getByLabel('Tu mensaje para el coach').fill('¿Por dónde empiezo?');
  await page.getByRole('button', { name: 'Enviar' }).click();
  const conversation = page.getByRole('list', { name: 'Conversación' }).getByRole('listitem');
  await expect(conversation).toHaveCount(3);
  await page.context().setOffline(false);
  await expect(page.getByText('2/4 pilares SMART listos')).toBeVisible();
  await expect(page.getByLabel('Meta #1 de corto plazo')).toHaveValue(vida.perfil.objetivosCortoPlazo ?? '');
  await expect(exercise).toHaveText('EjercicioNo');
  await expect(conversation).toHaveText([/Hola/, '¿Por dónde empiezo?', /Tomo en cuenta lo que me dices/]);
  const { perfil, mensajesChat } = (velmar.conCorreo(DEMOSTRACION.email) as Persona).vida;
  expect(perfil).toEqual({ ...vida.perfil, haceEjercicio: false, fechaActualizacion: expect.any(String) });
  expect(mensajesChat.every(({ idMensaje }) => idMensaje > 0)).toBe(true);
});

test('who writes to the coach on a laptop has his answer in view, and the box to write on', async ({ entrarComo }) => {
  const page = await entrarComo('velmar', { viewport: { width: 1366, height: 650 } });
  await page.goto('/velmar/?vista=metas');
  const box = page.getByLabel('Tu mensaje para el coach');
  const conversation = page.getByRole('list', { name: 'Conversación' }).getByRole('listitem');
  for (const [i, text] of ['Estudio en la tarde', 'Y me gusta leer'].entries()) {
    await box.fill(text);
    await page.getByRole('button', { name: 'Enviar' }).click();
    await expect(conversation).toHaveText([...Array(2 * i + 2).fill(/./), /Tomo en cuenta lo que me dices/]);
  }
  await expect(conversation.last()).toBeInViewport({ ratio: 1 });
  await expect(box).toBeInViewport({ ratio: 1 });
});
