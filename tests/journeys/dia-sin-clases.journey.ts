import { registrarAcceso } from '../../local-server/tienda/asistencia/accesos';
import { alumnoEnClase, pedirComo, proyectarPuerta } from './comun/aula';
import { expect, test } from './journey';

const TELEFONO = { viewport: { width: 360, height: 740 } };

test('on a day off teacher, student and family read why; nobody is in class, and nobody misses a child', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('control');
  const aniversario = tienda.eventosCalendario.find(({ Titulo }) => Titulo === 'Aniversario del plantel');
  Object.assign(aniversario ?? {}, { Fecha_Inicio: '2026-10-12', Fecha_Fin: '2026-10-13' });
  for (const [quien, direccion, lugar] of [
    ['docente', '/profesor/dashboard.html', '#tarjeta-proxima-clase'],
    ['docente', '/profesor/calendario.html', '#hoy-inhabil'],
    ['alumno', '/alumnos/dashboard.html', '.clase-activa'],
    ['tutor', '/tutor/dashboard.html', '#today-section'],
  ] as const) {
    const page = await entrarComo(quien, TELEFONO);
    await page.goto(direccion);
    await expect(page.locator(lugar)).toContainText('Hoy no hay clases: Aniversario del plantel');
    await page.waitForLoadState('networkidle');
    await expect(
      page.getByText(/en curso|no se ha detectado|avisar al docente/i).filter({ visible: true }),
    ).toHaveCount(0);
  }
});

test('school is called off in the middle of the day: the family still reads the entry, and the student may leave', async ({
  entrarComo,
  escuela,
  mostrarALaCamara,
}) => {
  const { tienda, persona } = alumnoEnClase(escuela);
  registrarAcceso(tienda, persona, { movimiento: 'ENTRADA', metodo: 'QR', momento: new Date('2026-10-13T06:52:00') });
  await pedirComo(escuela, 'admin', '/api/calendario-escolar/eventos', {
    Id_Ciclo: tienda.cicloActivo()?.Id_Ciclo,
    Titulo: 'Sin agua',
    Tipo_Evento: 'SUSPENSION',
    Fecha_Inicio: '2026-10-13',
    Alcance: 'TODOS',
  });
  const familia = await entrarComo('tutor', TELEFONO);
  await familia.goto('/tutor/dashboard.html');
  const hoy = familia.locator('#today-section');
  await expect(hoy).toContainText('Entrada: 06:52');
  await expect(hoy).toContainText('Hoy no hay clases: Sin agua');

  const page = await entrarComo('alumno', TELEFONO);
  mostrarALaCamara(proyectarPuerta(escuela));
  await page.goto('/alumnos/escaner.html');
  await page.getByRole('button', { name: 'Registrar salida' }).click();
  await expect(page.locator('#result-screen')).toContainText('Salida registrada');
  await familia.reload();
  await expect(hoy).toContainText('Salida: 10:20');
});
