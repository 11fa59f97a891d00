import { expect, test } from 'vitest';
import { abrirPrueba, quitarJornadas } from '../servidor-de-prueba';
import { registrarAcceso } from '../tienda/asistencia/accesos';
import { diasEnPuerta, vino } from '../tienda/asistencia/jornada';
import { marcasEnClase } from '../tienda/asistencia/marcas-en-clase';
import type { Tienda } from '../tienda/tienda';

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
  const leer = async () => {
    const semana = await como('alumno', 'alumno').pedir('GET', '/api/alumno/dashboard/horario');
    const panel = await como('tutor', 'tutor').pedir('GET', '/api/tutor/dashboard');
    return [semana.sinClases, panel.sinClases];
  };
  expect(await leer()).toEqual([sinClases, sinClases]);
  quitarJornadas(escuelas.principal);
  expect(await leer(), 'where the gate has no hours').toEqual([sinClases, sinClases]);
});

test('a day that is called off in the middle keeps who had come, on every screen, and nobody waits for the exit hour', async () => {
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
      asistenciaPlantel,
      asistenciaClases,
      asistencia,
      resumen,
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
  expect(await cifras()).toEqual({
    ...antes,
    asistenciaPlantel: expect.objectContaining({ hoy: 100 }), // who did not come has a day off
    asistenciaClases: expect.objectContaining({ esDiaNoLaborable: false }),
  });
  expect(await salida()).toBe(null);
  reloj.avanzar(24 * 3_600_000);
  expect((await cifras()).vinieron).toBe(antes.vinieron);
});

const MARTES = '2026-10-13';

/** Counts what the school has of a Tuesday: who came, who is missed at the gate, and each class's marks. */
function contarMartes(tienda: Tienda) {
  const alumnos = [...tienda.alumnos.values()];
  const dias = diasEnPuerta(tienda, alumnos, [MARTES]);
  const enClase = marcasEnClase(tienda, alumnos, [MARTES]);
  const vinieron = new Set(dias.filter(vino).map(({ alumno }) => alumno));
  return {
    vinieron: vinieron.size,
    faltaron: dias.length - vinieron.size,
    marcas: enClase.length,
    marcasDeAusentes: enClase.filter(({ alumno, estado }) => estado === 'AUSENTE' && !vinieron.has(alumno)).length,
  };
}

test('a day off that is entered when it has begun is one from its first hour: nobody is missed', async () => {
  const servidor = await abrirPrueba('2026-10-13T10:20:00');
  const { tienda, pedir } = servidor.como('admin', 'personal');
  const antes = contarMartes(tienda);
  expect([antes.faltaron, antes.marcasDeAusentes].every((cuantos) => cuantos > 0)).toBe(true);
  const { Id_Ciclo } = tienda.cicloActivo() ?? {};
  const evento = { Id_Ciclo, Titulo: 'Consejo', Tipo_Evento: 'SUSPENSION', Fecha_Inicio: MARTES, Alcance: 'TODOS' };
  await pedir('POST', '/api/calendario-escolar/eventos', evento);
  for (const momento of ['2026-10-13T10:30:00', '2026-10-14T00:01:00', '2026-10-17T10:20:00']) {
    servidor.reloj.poner(momento);
    expect(contarMartes(tienda), momento).toMatchObject({ faltaron: 0, marcasDeAusentes: 0, vinieron: antes.vinieron });
  }
});

test('a day that was off stays so when the dates of its entry are corrected', async () => {
  const servidor = await abrirPrueba('2026-10-12T18:00:00');
  const admin = () => servidor.como('admin', 'personal');
  const { tienda } = admin();
  const { Id_Ciclo } = tienda.cicloActivo() ?? {};
  const evento = { Id_Ciclo, Titulo: 'Consejo', Tipo_Evento: 'SUSPENSION', Fecha_Inicio: MARTES, Alcance: 'TODOS' };
  await admin().pedir('POST', '/api/calendario-escolar/eventos', { ...evento, Fecha_Fin: '2026-10-14' });
  const id = tienda.eventosCalendario.at(-1)?.Id_Evento;
  for (const [momento, Fecha_Fin] of [
    ['2026-10-13T10:20:00', '2026-10-15'],
    ['2026-10-14T00:01:00', '2026-10-16'],
    ['2026-10-17T10:20:00', '2026-10-17'],
  ] as const) {
    servidor.reloj.poner(momento);
    const ruta = `/api/calendario-escolar/eventos/${id}`;
    expect(await admin().pedir('PUT', ruta, { ...evento, Fecha_Fin })).toMatchObject({ success: true });
    expect(contarMartes(tienda), momento).toEqual({ vinieron: 0, faltaron: 0, marcas: 0, marcasDeAusentes: 0 });
  }
});

test('before the school year begins nobody is missed, though hours and timetable are there', async () => {
  const { como } = await abrirPrueba();
  const { tienda } = como('tutor', 'tutor');
  for (const ciclo of tienda.ciclos) Object.assign(ciclo, { Fecha_Inicio: '2026-10-14', Fecha_Fin: '2027-07-09' });
  const panel = () => como('tutor', 'tutor').pedir('GET', '/api/tutor/dashboard');
  const { asistencia, ultimosMovimientos, sinClases } = await panel();
  expect(sinClases).toBe('vacaciones');
  const { totalPlantel } = (await como('admin', 'personal').pedir('GET', '/api/dashboard/stats')).data.alertasCriticas;
  expect([asistencia.clases.mes.porcentaje, ultimosMovimientos, totalPlantel]).toEqual([null, [], 0]);

  // Teachers begin a day earlier, with last year's timetable.
  Object.assign(tienda.ciclos.at(-1) ?? {}, { Fecha_Inicio: '2026-01-12', Fecha_Fin: '2026-10-09' });
  expect((await panel()).sinClases).toBe('vacaciones');
  const suya = tienda.horariosDelDia('P1019', MARTES).find(({ Hora_Inicio }) => Hora_Inicio === '10:20');
  const clase = { idHorarioClase: String(suya?.Id_Horario_Clase) };
  const activada = await como('docente', 'profesor').pedir('POST', '/api/profesor-clases/activar', clase);
  expect([activada.success, (await panel()).sinClases]).toEqual([true, null]);
});
