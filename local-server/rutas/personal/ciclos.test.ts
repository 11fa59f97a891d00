/*
 * Exercises school cycles and their periods through the routes: creating, renaming, switching and
 * deleting them, and what the rest of the school reads as time passes. Most tests start from
 * `abrirCicloNuevo`, which adds a future cycle beside those of the test data. Time is moved in two
 * ways, by setting the server's clock or by shifting the start dates of periods in the store. The
 * states of periods are then read back after further requests, with nobody having switched them by
 * hand.
 */
import { expect, test } from 'vitest';
import type { Periodo } from '../../modelo/horarios';
import { abrirPrueba } from '../../servidor-de-prueba';
import { claveCalificacion } from '../../tienda/calificaciones';

const CICLO = { nombre_ciclo: '2027-2028', fecha_inicio: '2027-08-16', fecha_fin: '2028-07-07' };
/**
 * Starts on the first day of `CICLO` and ends within it. It names no cycle, so each test adds
 * `idCiclo`.
 */
const PERIODO = {
  idTipoPeriodo: 1,
  numeroPeriodo: 1,
  nombre: 'Primero',
  fechaInicio: '2027-08-16',
  fechaFin: '2027-10-29',
};

async function abrirCicloNuevo() {
  const servidor = await abrirPrueba();
  const control = servidor.como('control', 'personal');
  await control.pedir('POST', '/api/ciclos-escolares', CICLO);
  // The route appends the cycle it creates, so the new one is the last in the store.
  const ciclo = control.tienda.ciclos.at(-1);
  if (!ciclo) throw new Error('no cycle');
  return { servidor, ciclo, ...control };
}

test('a period has a number of its own and lies in its cycle, which then cannot be deleted', async () => {
  const { pedir, tienda, ciclo } = await abrirCicloNuevo();
  const crear = (cambios: object) =>
    pedir('POST', '/api/calificaciones/periodos', { ...PERIODO, idCiclo: ciclo.Id_Ciclo, ...cambios });
  // This period would end on 1 August, after the cycle's last day, 7 July. The detail names the
  // range it must keep to.
  expect(await crear({ fechaFin: '2028-08-01' })).toMatchObject({ estado: 409, detail: '2027-08-16 a 2028-07-07' });
  expect(await crear({})).toMatchObject({ success: true });
  // Number 1 is taken even though the name differs, and the detail tells which period holds it.
  expect(await crear({ nombre: 'Otro' })).toMatchObject({ estado: 409, detail: 'Primero' });
  expect(tienda.periodos.at(-1)).toMatchObject({ Peso_Promedio: 100, Fecha_Limite_Captura: null });
  const negada = await pedir('DELETE', `/api/ciclos-escolares/${ciclo.Id_Ciclo}`);
  expect(negada).toMatchObject({ estado: 409, message: expect.stringContaining('tiene períodos') });
});

test('a cycle for which the office has only entered prices stays, until it has taken them back', async () => {
  const { servidor, tienda, ciclo } = await abrirCicloNuevo();
  const { pedir } = servidor.como('admin', 'personal');
  const [precios, suyo] = ['/api/cobranza/config/conceptos-ciclo', `/api/ciclos-escolares/${ciclo.Id_Ciclo}`];
  // A price alone, with no period or charge yet, is enough to hold the cycle back from deletion.
  await pedir('POST', precios, { id_concepto: 1, id_ciclo: ciclo.Id_Ciclo, monto: 900, activo: true });
  expect(await pedir('DELETE', suyo)).toMatchObject({
    estado: 409,
    message: expect.stringContaining('tiene conceptos asignados'),
  });
  const [precio] = (await pedir('GET', `${precios}?id_ciclo=${ciclo.Id_Ciclo}`)).data;
  await pedir('DELETE', `${precios}/${precio.Id}`);
  expect(await pedir('DELETE', suyo)).toMatchObject({ success: true });
  expect(tienda.ciclos).not.toContain(ciclo);
});

test('two cycles never have one name: people choose by it', async () => {
  const { pedir, tienda, ciclo } = await abrirCicloNuevo();
  const cuantos = tienda.ciclos.length;
  const negado = {
    estado: 409,
    message: 'Ya hay un ciclo con ese nombre, del 16 de agosto de 2027 al 7 de julio de 2028.',
  };
  // Differs from the existing name just by its spaces, which is not enough to make it another
  // name.
  const igual = { ...CICLO, nombre_ciclo: ' 2027 - 2028' };
  expect(await pedir('POST', '/api/ciclos-escolares', igual)).toMatchObject(negado);
  // Renaming a different cycle to the taken name is refused like creating one.
  expect(await pedir('PUT', `/api/ciclos-escolares/${tienda.ciclos[0]?.Id_Ciclo}`, igual)).toMatchObject(negado);
  expect(tienda.ciclos).toHaveLength(cuantos);
  const corregido = { ...CICLO, fecha_fin: '2028-07-14' };
  // Puts a twin into the store directly, as the route would refuse it. A cycle that keeps its name
  // must still accept new dates although the twin exists.
  tienda.ciclos.push({ ...ciclo, Id_Ciclo: 'DE-ANTES' });
  expect(await pedir('PUT', `/api/ciclos-escolares/${ciclo.Id_Ciclo}`, corregido)).toMatchObject({ success: true });
});

test('a period begins by itself on its first day, and of the one before grades are still taken', async () => {
  const { servidor, tienda, ciclo } = await abrirCicloNuevo();
  // Signs in anew for each request, so that no session has to outlast the jumps of the clock.
  const pedir: typeof servidor.pedir = (...pedida) => servidor.como('control', 'personal').pedir(...pedida);
  const crear = (numeroPeriodo: number, fechaInicio: string, fechaFin: string) =>
    pedir('POST', '/api/calificaciones/periodos', {
      ...PERIODO,
      idCiclo: ciclo.Id_Ciclo,
      numeroPeriodo,
      nombre: `Parcial ${numeroPeriodo}`,
      fechaInicio,
      fechaFin,
    });
  const estados = async () => {
    const { data } = await pedir('GET', '/api/ciclos-escolares');
    const [suyo] = data.filter(({ Id_Ciclo }: { Id_Ciclo: string }) => Id_Ciclo === ciclo.Id_Ciclo);
    const delCiclo = tienda.periodos.filter(({ Id_Ciclo }) => Id_Ciclo === ciclo.Id_Ciclo);
    // The name of the current period comes first, then the states in the order the periods were
    // created, not by number.
    return [suyo.Periodo_Activo_Nombre, ...delCiclo.map(({ Estado }) => Estado)];
  };
  // Period 2 is created before period 1, so the states below read 2 first and 1 second.
  await crear(2, '2027-11-01', '2028-02-25');
  servidor.reloj.poner('2027-08-20T08:00:00');
  await crear(1, '2027-08-16', '2027-10-29');
  expect(await estados()).toEqual(['Parcial 1', 'PLANIFICADO', 'ACTIVO']);
  // The first day of period 2. No request changes a state in between, yet period 2 becomes active
  // and period 1 passes to taking grades.
  servidor.reloj.poner('2027-11-01T07:00:00');
  expect(await estados()).toEqual(['Parcial 2', 'ACTIVO', 'EN_CAPTURA']);
});

test('the school goes on while no cycle is active', async () => {
  const { servidor, pedir, tienda, ciclo } = await abrirCicloNuevo();
  const activo = tienda.cicloActivo();
  await pedir('PUT', `/api/ciclos-escolares/${ciclo.Id_Ciclo}/activar`);
  // Switching on a second cycle does not displace the one already in force.
  expect(tienda.cicloActivo()).toBe(activo);
  // Uses the calendar page's address, which takes the wanted state in the body, to switch off each
  // cycle in turn.
  for (const { Id_Ciclo } of tienda.ciclos)
    await pedir('PUT', `/api/calendario-escolar/ciclos/${Id_Ciclo}/activar`, { Es_Activo: false });
  expect((await pedir('GET', '/api/calendario-escolar/ciclos?activo=true')).data).toEqual([]);
  const alumno = servidor.como('alumno', 'alumno');
  expect(await alumno.pedir('GET', '/api/user')).toMatchObject({ success: true });
  const reporte = '/api/reportes/estadisticas-generales?fechaInicio=2026-10-12&fechaFin=2026-10-12';
  expect((await pedir('GET', reporte)).data.TotalAlumnos).toBeGreaterThan(0);
});

test('once a period is closed its attendance counts until the next one begins, and its grades also when that one has its first', async () => {
  const servidor = await abrirPrueba();
  const admin = () => servidor.como('admin', 'personal');
  const alumno = () => servidor.como('alumno.riesgo', 'alumno');
  const { tienda } = admin();
  // Gathers what the student and the office see, so that two moments can be compared as a whole.
  const leer = async () => {
    const { resumen } = (await admin().pedir('GET', '/api/calificaciones/dashboard/stats')).data;
    return {
      asistencia: (await alumno().pedir('GET', '/api/alumno/dashboard/resumen-asistencia')).resumen,
      calificados: resumen.Alumnos_Calificados,
      calificado: resumen.Periodo,
      actual: (await admin().pedir('GET', '/api/ciclos-escolares')).data.at(-1).Periodo_Activo_Nombre,
    };
  };
  const [primero, segundo, tercero] = tienda.periodos;
  if (!primero || !segundo || !tercero) throw new Error('no periods');
  // The second period is under way but has no grades yet, so the figures still speak of the first.
  expect(await leer()).toMatchObject({ calificado: primero.Nombre, actual: segundo.Nombre });
  const [calificado] = tienda.alumnosDe({ Id_Grado: '3', Id_Grupo: 'A', Id_Turno: 'MAT' });
  const [materia] = [...tienda.materias.values()].filter(({ Id_Grado }) => Id_Grado === '3');
  if (!calificado || !materia) throw new Error('nobody to grade');
  const nota = { ...calificado, ...materia, Calificacion_Final: 5, Observaciones: '', criterios: null };
  // Writes the grade straight into the store as consolidated, under the key made from its own
  // fields, `Id_Periodo` included.
  const publicar = ({ Id_Periodo }: Periodo) => {
    const publicada = { ...nota, Id_Periodo, consolidada: true };
    tienda.calificaciones.set(claveCalificacion(publicada), publicada);
  };
  publicar(segundo);
  const enCurso = await leer();
  expect(enCurso).toMatchObject({ calificados: 1, calificado: segundo.Nombre, actual: segundo.Nombre });
  expect(enCurso.asistencia.PorcentajeAsistencia).toBeGreaterThan(0);
  await admin().pedir('PUT', `/api/calificaciones/periodos/${segundo.Id_Periodo}/estado`, { estado: 'CERRADO' });
  // Closing the period changes none of the figures, since no later one has begun.
  expect(await leer()).toEqual(enCurso);
  const inicio = tercero.Fecha_Inicio;
  // Brings the third period's start forward instead of moving the clock, which makes it the
  // current one.
  tercero.Fecha_Inicio = '2026-10-13';
  publicar(tercero);
  // The third period has a grade of its own now, yet the figures stay with the second. Both have
  // one graded student, so it is the name that tells them apart.
  expect(await leer()).toMatchObject({ calificados: 1, calificado: segundo.Nombre, actual: tercero.Nombre });
  tercero.Fecha_Inicio = inicio;
  // With the second period not starting until the 14th, the first is current again and its more
  // than 200 graded students count.
  segundo.Fecha_Inicio = '2026-10-14';
  const antes = await leer();
  expect(antes).toMatchObject({ actual: primero.Nombre });
  expect(antes.calificados).toBeGreaterThan(200);
});
