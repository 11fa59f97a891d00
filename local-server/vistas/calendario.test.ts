import { expect, test } from 'vitest';
import { abrirPrueba } from '../servidor-de-prueba';

test.each([
  ['a school day', '2026-10-13', {}, null],
  ['a Saturday with school', '2026-10-17', {}, null],
  ['a Sunday', '2026-10-18', {}, 'fin de semana'],
  ['exams, though somebody ticked that classes are affected', '2026-10-13', { Tipo_Evento: 'EXAMEN' }, null],
  ['holidays whose attendance nobody took out', '2026-10-13', { Tipo_Evento: 'VACACIONES' }, 'Receso'],
  ['a day off of another grade', '2026-10-13', { Tipo_Evento: 'FESTIVO', Id_Grado: 'otro' }, null],
])('on %s student and family hear the same', async (_, dia, evento, sinClases) => {
  const { como, escuelas, reloj } = await abrirPrueba();
  const [primero] = escuelas.principal.eventosCalendario;
  reloj.poner(`${dia}T10:20:00`);
  const entrada = { Tipo_Evento: 'EVENTO', Afecta_Asistencia: false, Afecta_Clases: true, ...evento };
  Object.assign(primero ?? {}, { Titulo: 'Receso', Fecha_Inicio: dia, Fecha_Fin: dia, ...entrada });
  const semana = await como('alumno', 'alumno').pedir('GET', '/api/alumno/dashboard/horario');
  const panel = await como('tutor', 'tutor').pedir('GET', '/api/tutor/dashboard');
  expect([semana.sinClases, panel.sinClases]).toEqual([sinClases, sinClases]);
});
