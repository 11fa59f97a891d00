import { leerLista } from '../../local-server/tienda/asistencia/asistencia';
import { alumnoEnClase } from './comun/aula';
import { abrirClase, activar, fila, marcar } from './comun/pase-lista';
import { expect, test } from './journey';
import { ocultar } from './persona';

// Only in the full browser do tabs see late what others have stored.
test.use({ conNotificaciones: true, serviceWorkers: 'block' });

test('two tabs that store grades at the same moment lose none', async ({ entrarComo }) => {
  const page = await entrarComo('docente', { serviceWorkers: 'block' });
  const otra = await page.context().newPage();
  const tabs = [page, otra];
  await Promise.all(tabs.map((tab) => tab.goto('/profesor/dashboard.html')));
  await page.context().setOffline(true);
  await Promise.all(
    tabs.map((tab) =>
      tab.evaluate(async () => {
        for (let lugar = 0; lugar < 60; lugar++) await window.TesmorOffline?.DB.encolarCalificacionesActividad(lugar);
      }),
    ),
  );
  for (const tab of tabs)
    expect(await tab.evaluate(async () => (await window.TesmorOffline?.DB.obtenerColaCalificaciones())?.length)).toBe(
      120,
    );
});

test('of one class in two tabs the last press counts, whichever tab is saved last', async ({ entrarComo, escuela }) => {
  const { tienda, leccion } = alumnoEnClase(escuela);
  const alumnos = tienda.alumnosDe(tienda.asignacionDe(leccion)).slice(0, 2);
  const marcas = () => alumnos.map(leerLista(tienda, leccion, '2026-10-13'));
  const page = await entrarComo('docente');
  await abrirClase(page);
  await activar(page);
  const otra = await page.context().newPage();
  await abrirClase(otra);
  const pulsado = (pestana: typeof page, marca: string) =>
    expect(fila(pestana, 1).getByRole('button', { name: marca, exact: true })).toHaveAttribute('aria-pressed', 'true');

  await marcar(page, 1, 'Falta');
  await pulsado(otra, 'Falta');
  await otra.getByLabel('Marcar a todos').selectOption('PRESENTE');
  await otra.getByRole('button', { name: 'Sí, marcar a todos' }).click();
  await pulsado(page, 'Presente');
  await marcar(page, 2, 'Retardo');
  await ocultar(otra, true);
  await expect.poll(() => marcas()[0]).toBe('PRESENTE');
  await ocultar(page, true);
  await expect.poll(marcas).toEqual(['PRESENTE', 'RETARDO']);
});
