/*
 * Opens eight tabs with one login, hides each after loading and counts how many hear an event sent
 * to their teacher. They all give the same turnoOculto, and exactly one is to hear.
 */
import { comoScript } from './comun/modulo';
import { expect, test } from './journey';
import { ocultar } from './persona';

test('eight tabs of a teacher load, and one in the background still hears', async ({ escuela, entrarComo }) => {
  const { cuenta } = escuela.escuelas.cuenta('docente');
  if (cuenta.portal !== 'profesor') throw new Error('no such teacher');
  const modulo = comoScript('src/runtime/eventos.ts', 'eventos');
  const primera = await entrarComo('docente');
  const paginas = [primera];
  while (paginas.length < 8) paginas.push(await primera.context().newPage());
  for (const page of paginas) {
    await page.goto('/profesor/dashboard.html');
    await page.evaluate(`${modulo}; globalThis.oidos = 0;
      eventos.escucharEventos({ notificaciones_updated: () => oidos++ }, { turnoOculto: 'prueba' })`);
    await ocultar(page, true); // headless browsers show all their pages at once
  }
  const oyentes = async () => {
    // Reads the count and sets it back to zero in one go: after 2 events, [2, 0][0] gives 2.
    const oidos = await Promise.all(paginas.map((page) => page.evaluate('[oidos, (oidos = 0)][0]')));
    return oidos.filter(Boolean).length;
  };
  const docente = { escuela: 'orvic318', profesores: [cuenta.persona.Id_Profesor] };
  await expect
    .poll(() => {
      // Sent again at each poll, since perhaps no tab is listening yet at the first.
      escuela.canales.enviar('notificaciones_updated', {}, docente);
      return oyentes();
    })
    .toBe(1);
});
