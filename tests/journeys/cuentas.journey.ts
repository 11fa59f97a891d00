import { alumnoEnClase } from './comun/aula';
import { activar, TELEFONO } from './comun/pase-lista';
import { expect, test } from './journey';

// The README's table of accounts holds whenever somebody starts the server, and minutes later.
for (const [cuando, ahora, minutos] of [
  ['on a Sunday', '2026-10-18T10:20:00', 0],
  ['at the turn of the year', '2026-12-31T23:55:00', 10],
] as const)
  test.describe(cuando, () => {
    test.use({ ahora });

    test('the teacher has a class, and student, guardian and staff see it', async ({
      entrarComo,
      escuela,
      pasarMinutos,
    }) => {
      const { persona } = alumnoEnClase(escuela);
      const docente = await entrarComo('docente', TELEFONO);
      await pasarMinutos(minutos);
      await docente.goto('/profesor/dashboard.html');
      const enCurso = docente.getByRole('region', { name: 'Clase en curso' });
      await enCurso.getByRole('link', { name: 'Pasar lista' }).click();
      await activar(docente);
      const fila = docente.locator(`.alumno-row[data-id="${persona.Id_Alumnado}"]`);
      await fila.getByRole('button', { name: 'Presente', exact: true }).click();
      await expect(docente.getByText('Guardado', { exact: true })).toBeVisible();

      const alumno = await entrarComo('alumno', TELEFONO);
      await alumno.goto('/alumnos/dashboard.html');
      await expect(alumno.locator('.clase-activa')).toContainText('¡Asistencia confirmada');
      await expect(alumno.locator('.clase.is-en-progreso')).toContainText('Asistió');

      const tutor = await entrarComo('tutor', TELEFONO);
      await tutor.goto('/tutor/dashboard.html');
      await expect(tutor.getByRole('combobox', { name: 'Cambiar alumno' }).locator('option')).toHaveCount(2);
      await expect(tutor.locator('#panel')).toContainText(/1\/\d/);

      const admin = await entrarComo('admin');
      await admin.goto('/admin/monitoreo.html');
      const clase = admin.getByRole('row', { name: 'Matemáticas III' }).filter({ hasText: 'En curso' });
      await expect(clase).toHaveCount(1);
    });
  });
