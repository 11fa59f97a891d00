import { expect, test } from './journey';

test('on a day off teacher, student and family read why; nobody is in class, and nobody misses a child', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('control');
  const aniversario = tienda.eventosCalendario.find(({ Titulo }) => Titulo === 'Aniversario del plantel');
  Object.assign(aniversario ?? {}, { Fecha_Inicio: '2026-10-12', Fecha_Fin: '2026-10-13' });
  for (const [quien, direccion, lugar] of [
    ['docente', '/profesor/dashboard.html', '#tarjeta-proxima-clase'],
    ['alumno', '/alumnos/dashboard.html', '.clase-activa'],
    ['tutor', '/tutor/dashboard.html', '#today-section'],
  ] as const) {
    const page = await entrarComo(quien, { viewport: { width: 360, height: 740 } });
    await page.goto(direccion);
    await expect(page.locator(lugar)).toContainText('Hoy no hay clases: Aniversario del plantel');
    await page.waitForLoadState('networkidle');
    await expect(
      page.getByText(/en curso|no se ha detectado|avisar al docente/i).filter({ visible: true }),
    ).toHaveCount(0);
  }
});
