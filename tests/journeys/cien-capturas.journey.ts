/*
 * Checks that attendance queued offline in one tab still reaches the server when the tab sending
 * it is closed halfway. Two tabs share one browser context; the captures go into the queue from
 * the first, and going online starts the sending. The surviving tab must finish the queue, and the
 * recorded requests and the stored list are then compared with what was queued.
 */
import { leerLista } from '../../local-server/tienda/asistencia/asistencia';
import { alumnoEnClase } from './comun/aula';
import { expect, test } from './journey';

const MASIVO = '/api/profesor-asistencia/registrar-masivo';
const CAPTURAS = 100;
const MARCAS = ['AUSENTE', 'PRESENTE', 'RETARDO'];

test('a hundred marks taken without a network arrive, though the tab that sends them is killed', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, leccion } = alumnoEnClase(escuela);
  const alumnos = tienda.alumnosDe(tienda.asignacionDe(leccion)).map(({ Id_Alumnado }) => Id_Alumnado);
  const una = await entrarComo('docente');
  const context = una.context();
  const otra = await context.newPage();
  for (const page of [una, otra]) await page.goto('/profesor/dashboard.html');

  await context.setOffline(true);
  // Students are marked several times each: the last mark counts, so the order does too.
  const capturas = Array.from({ length: CAPTURAS }, (_, i) => ({
    id_horario_clase: leccion.Id_Horario_Clase,
    fecha: escuela.reloj.hoy(),
    asistencias: [
      { id_alumnado: String(alumnos[i % alumnos.length]), estado: MARCAS[(i * 7) % 3], observaciones: `${i}` },
    ],
  }));
  await una.evaluate(async (todas) => {
    for (const captura of todas) await window.TesmorOffline?.DB.encolarAsistencia(captura);
  }, capturas);

  let enviadas = 0;
  const muerta = new Promise<typeof una>((listo) => {
    // Must be listening before the network returns. Only bulk requests raise the counter, and only
    // the 50th closes its tab, so later ones from the survivor pass.
    context.on('request', (peticion) => {
      if (!peticion.url().includes(MASIVO) || ++enviadas !== CAPTURAS / 2) return;
      const page = peticion.frame().page();
      void page.close().then(() => listo(page));
    });
  });
  await context.setOffline(false);
  const viva = (await muerta) === una ? otra : una;
  await expect(viva.locator('#tesmor-offline-sync-pill')).toHaveText('Sincronizado', { timeout: 20_000 });

  const llegadas = escuela.peticiones
    .filter(({ camino }) => camino === MASIVO)
    .map(({ cuerpo }) => JSON.stringify((cuerpo as (typeof capturas)[number]).asistencias));
  expect(new Set(llegadas).size).toBe(CAPTURAS);
  const marcaDe = leerLista(tienda, leccion, escuela.reloj.hoy());
  const ultimas = alumnos.map((id) => capturas.findLast(({ asistencias: [una] }) => una?.id_alumnado === String(id)));
  expect(tienda.alumnosDe(tienda.asignacionDe(leccion)).map(marcaDe)).toEqual(
    ultimas.map((captura) => captura?.asistencias[0]?.estado),
  );
  expect(llegadas.length).toBeLessThanOrEqual(CAPTURAS + 1); // one was on its way when its tab closed
});
