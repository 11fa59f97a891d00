import type { Alumno } from '../../local-server/modelo/tipos';
import { alumnoEnClase, mostrarCredencial, mostrarEnLaPuerta, proyectarPuerta } from './comun/aula';
import { abrirClase, activar, cifras, guardadas, listaParaSinRed, marcar, TELEFONO, tarjeta } from './comun/pase-lista';
import { expect, test } from './journey';
import { entrar, type OpcionesPersona } from './persona';

// What goes by the school's clock, on devices that show another hour.

const APARATOS: [como: string, aparato: OpcionesPersona][] = [
  ['on the time of Tijuana', { timezoneId: 'America/Tijuana' }],
  ['on the time of Cancún', { timezoneId: 'America/Cancun' }],
  ['set half an hour slow', { adelanto: -30 }],
  ['a day and an hour ahead', { adelanto: 25 * 60 }],
];

for (const [como, aparato] of APARATOS)
  test.describe(`a device ${como}`, () => {
    test("shows the teacher the class that is on, and closes it five minutes after the school's end of it", async ({
      abrirPortal,
      escuela,
      pasarMinutos,
    }) => {
      const page = await abrirPortal('profesor', { ...TELEFONO, ...aparato });
      await page.goto('/');
      await entrar(page, 'docente', escuela.clave);
      await page.waitForURL('**/profesor/dashboard.html');
      await expect(page.getByRole('region', { name: 'Clase en curso' })).toContainText('10:20 - 11:10');
      await abrirClase(page);
      await activar(page);
      await marcar(page, 1, 'Presente');
      await expect(page.getByText('Guardado', { exact: true })).toBeVisible();
      expect(guardadas(escuela)[0]?.cuerpo).toMatchObject({ fecha: '2026-10-13' });
      await page.goto('/profesor/pantalla-qr.html');
      await expect(page.locator('#select-clase option:checked')).toContainText('[10:20 - 11:10]');

      await abrirClase(page);
      await pasarMinutos(54);
      await page.clock.runFor(16_000);
      await expect(tarjeta(page, '10:20')).toContainText('En curso');
      await pasarMinutos(1);
      await page.clock.runFor(16_000);
      await expect(tarjeta(page, '10:20')).toContainText('Concluida');
    });

    test('lets a student call the teacher who is missing, come in without a signal, and leave in time', async ({
      entrarComo,
      escuela,
      mostrarALaCamara,
      pasarMinutos,
    }) => {
      const { tienda, leccion } = alumnoEnClase(escuela);
      for (const plantel of tienda.horariosPlantel.values()) plantel.Hra_Salida = '14:00';
      const page = await entrarComo('alumno', { ...TELEFONO, ...aparato });
      await page.goto('/alumnos/dashboard.html');
      await page.locator('#btn-avisar-docente').click();
      await page.getByRole('button', { name: 'Sí, avisar ahora' }).click();
      await expect(page.getByRole('dialog', { name: 'Aviso enviado' })).toBeVisible();
      const aviso = escuela.peticiones.findLast(({ camino }) => camino.endsWith('/avisar-docente'));
      expect(aviso?.cuerpo).toMatchObject({ idHorarioClase: String(leccion.Id_Horario_Clase) });

      await page.goto('/alumnos/escaner.html');
      mostrarALaCamara(proyectarPuerta(escuela));
      const registro = { metodo: 'POST', ruta: '/api/asistencia-movil/check-in-web' };
      escuela.fallar({ ...registro, perder: 'peticion' });
      await page.getByRole('button', { name: 'Registrar entrada' }).click();
      await expect(page.locator('#result-screen')).toContainText('Asistencia guardada sin conexión (10:20 a.m.)');
      await pasarMinutos(1);
      await page.getByRole('button', { name: 'Regresar' }).click();
      await expect(page.getByRole('button', { name: 'Registrar entrada' })).toContainText('Registrada: 10:20');

      await pasarMinutos(3 * 60 + 31);
      mostrarALaCamara(proyectarPuerta(escuela));
      await page.getByRole('button', { name: 'Registrar salida' }).click();
      await expect(page.locator('#result-screen')).toContainText('Salida registrada');
    });

    test.describe('late in the evening', () => {
      test.use({ ahora: '2026-10-13T23:40:00' });

      test("tells parents and staff of the school's day", async ({ entrarComo, escuela, pasarMinutos }) => {
        const { persona } = escuela.escuelas.cuenta('alumno').cuenta;
        await mostrarEnLaPuerta(escuela, mostrarCredencial(escuela, persona as Alumno));
        await pasarMinutos(3);
        const page = await entrarComo('tutor', aparato);
        await page.goto(`/tutor/dashboard.html?idAlumnado=${(persona as Alumno).Id_Alumnado}`);
        await expect(page.locator('#today-section')).toContainText(
          /Hoy en el plantel\s*mar, 13 oct\s*.*Entrada: 23:40/s,
        );
        await page.locator('#notifications-btn').click();
        await expect(page.getByRole('region', { name: 'Últimas notificaciones' })).toContainText('Hace 3 min');

        const personal = await entrarComo('admin', aparato);
        await personal.goto('/admin/horarios-clases.html');
        await expect(personal.getByText('martes, 13 de octubre de 2026')).toBeVisible();
        await expect(personal.locator('#reloj-tiempo-real')).toHaveText(/^23:4\d:\d\d$/);
      });
    });
  });

test.describe('a clock that jumps a day ahead without a network', () => {
  test.use({ serviceWorkers: 'allow' });

  test('loses no roll: the school has it on the day on which it was taken', async ({ entrarComo }) => {
    const page = await entrarComo('docente', TELEFONO);
    await abrirClase(page);
    await listaParaSinRed(page);
    await page.context().setOffline(true);
    await page.clock.setSystemTime('2026-10-14T10:25:00');
    await page.reload();
    await tarjeta(page, '10:20').click();
    await marcar(page, 1, 'Retardo');
    await expect(page.getByText('Guardado local')).toBeVisible();
    await page.context().setOffline(false);
    await expect(page.locator('#fecha-actual')).toHaveText('martes, 13 de octubre de 2026');
    await abrirClase(page);
    await expect.poll(() => cifras(page)).toEqual(['0', '0', '1', '27']);
    await expect(page.getByText('fecha futura')).toBeHidden();
  });
});
