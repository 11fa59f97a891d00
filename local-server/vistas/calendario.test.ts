import { expect, test } from 'vitest';
import { abrirPrueba } from '../servidor-de-prueba';
import { registrarAcceso } from '../tienda/asistencia/accesos';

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

test('a day that is called off in the middle keeps what was recorded, on every screen, and nobody waits for the exit hour', async () => {
  const { como, reloj } = await abrirPrueba();
  const admin = () => como('admin', 'personal');
  const [alumno, tutor] = [como('alumno', 'alumno'), como('tutor', 'tutor')];
  const { tienda, cuenta } = alumno;
  const { persona } = cuenta;
  if (!('Id_Alumnado' in persona)) throw new Error('this is no student');
  registrarAcceso(tienda, persona, { movimiento: 'ENTRADA', metodo: 'QR' });
  const cifras = async () => {
    const { asistenciaPlantel, asistenciaClases } = (await admin().pedir('GET', '/api/dashboard/stats')).data;
    const diaria = await admin().pedir(
      'GET',
      '/api/asistencia-plantel/gestionar?fechaInicio=2026-10-13&fechaFin=2026-10-13',
    );
    const { asistencia } = await tutor.pedir('GET', '/api/tutor/dashboard');
    const { resumen } = await alumno.pedir('GET', '/api/alumno/dashboard/resumen-asistencia');
    return {
      vinieron: diaria.data.filter(({ Hora_ingreso }: { Hora_ingreso?: string }) => Hora_ingreso).length,
      ...{ asistenciaPlantel, asistenciaClases, asistencia, resumen },
    };
  };
  const salida = async () => {
    const { horarioPlantel } = await alumno.pedir('GET', '/api/asistencia-movil/mi-horario');
    return horarioPlantel.find(({ Dia_Semana }: { Dia_Semana: string }) => Dia_Semana === 'Martes').HoraSalida;
  };
  const antes = await cifras();
  expect(antes.vinieron).toBeGreaterThan(100);
  expect(antes.asistencia.plantel.hoy).toMatchObject({ Hora_ingreso: '10:20' });
  expect(await salida()).toMatch(/^1\d:/);

  reloj.avanzar(60_000);
  const { Id_Ciclo } = tienda.cicloActivo() ?? {};
  const suspension = { Titulo: 'Sin agua', Tipo_Evento: 'SUSPENSION', Fecha_Inicio: '2026-10-13', Alcance: 'TODOS' };
  await admin().pedir('POST', '/api/calendario-escolar/eventos', { Id_Ciclo, ...suspension });
  expect(await cifras()).toEqual(antes);
  expect(await salida()).toBe(null);
  reloj.avanzar(24 * 3_600_000);
  expect((await cifras()).vinieron).toBe(antes.vinieron);
});

test('before the school year begins nobody is missed, though hours and timetable are there', async () => {
  const { como } = await abrirPrueba();
  const { tienda } = como('tutor', 'tutor');
  for (const ciclo of tienda.ciclos) Object.assign(ciclo, { Fecha_Inicio: '2026-10-14', Fecha_Fin: '2027-07-09' });
  const { asistencia, ultimosMovimientos } = await como('tutor', 'tutor').pedir('GET', '/api/tutor/dashboard');
  const { totalPlantel } = (await como('admin', 'personal').pedir('GET', '/api/dashboard/stats')).data.alertasCriticas;
  expect([asistencia.clases.mes.porcentaje, ultimosMovimientos, totalPlantel]).toEqual([null, [], 0]);
});
