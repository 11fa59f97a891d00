/*
 * Tests attendance in lessons through the routes that teachers, the office and the gate use,
 * against a test server opened anew before each test. That server's clock is moved by hand, so a
 * test can record something, let minutes pass and read the summaries again to see how the same
 * records count later. The teacher's session writes marks and movements, while the others read
 * reports, close classes and scan students at the gate. One activated lesson and its students' ids
 * are prepared for the tests to share.
 */
import { beforeEach, expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { guardarMarcas } from '../../tienda/asistencia/clases';
import { mismaClase } from '../../tienda/tienda';

const API = '/api/asistencia-clases';

let servidor: Awaited<ReturnType<typeof abrirPrueba>>;
let docente: ReturnType<typeof servidor.como>;
let direccion: ReturnType<typeof servidor.como>;
let clase: number;
let alumnos: number[];

// The clock starts at 10:20 on a fixed day, with the teacher's second lesson of that day
// activated. Tests count minutes from there: 51 minutes on it is 11:11, and the lesson is over.
beforeEach(async () => {
  servidor = await abrirPrueba('2026-10-13T10:20:00');
  docente = servidor.como('docente', 'profesor');
  direccion = servidor.como('direccion', 'personal');
  const { data } = await docente.pedir('GET', '/api/profesor-asistencia/clases-del-dia');
  clase = data[1].Id_Horario_Clase;
  await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase: clase });
  const lista = await docente.pedir('GET', `/api/profesor-asistencia/smart-delta/${clase}`);
  alumnos = lista.data.alumnos.map((alumno: { Id_Alumnado: number }) => alumno.Id_Alumnado);
});

const mover = (alumno: number | undefined, tipo_movimiento: string) =>
  docente.pedir('POST', '/api/profesor-asistencia/movimiento-alumno', {
    id_horario_clase: clase,
    id_alumnado: alumno,
    tipo_movimiento,
    tiempo_tolerado: 8,
  });
const resumen = async () => (await direccion.pedir('GET', `${API}/incidencias`)).data.resumen;

test('who goes out is out, comes back too late, or does not come back', async () => {
  const antes = await resumen();
  await mover(alumnos[0], 'SALIDA_TEMPORAL');
  await mover(alumnos[1], 'SALIDA_TEMPORAL');
  expect(await resumen()).toMatchObject({ enBanioAhora: 2, total: antes.total + 2 });
  // Ten minutes exceed the 8 that mover tolerates, so who returns now is too late. The other
  // student still counts as outside after 10 minutes, but as not having returned after 16, so that
  // limit lies in between.
  servidor.reloj.avanzar(10 * 60_000);
  await mover(alumnos[0], 'REINGRESO');
  expect(await resumen()).toMatchObject({ enBanioAhora: 1, tiempoExcedido: 1, salidaSinRetorno: 0 });
  servidor.reloj.avanzar(6 * 60_000);
  expect(await resumen()).toMatchObject({ enBanioAhora: 0, tiempoExcedido: 1, salidaSinRetorno: 1 });
});

// The limit falls between 10 and 11 minutes: arriving at 10:30 makes the absence a skipped lesson,
// arriving at 10:31 or 11:11 doesn't.
test.each([
  [10, 1],
  [11, 0],
  [51, 0],
])(
  'who comes to school %i minutes after a lesson has begun, and is missing in it, skipped it: %i',
  async (minutos, saltada) => {
    const { persona } = servidor.escuelas.cuenta('alumno').cuenta;
    if (!('Nro_de_Control' in persona)) throw new Error('no such student');
    await docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
      id_horario_clase: clase,
      asistencias: [{ id_alumnado: persona.Id_Alumnado, estado: 'AUSENTE' }],
    });
    servidor.reloj.avanzar(minutos * 60_000);
    // Taken after the clock has moved and before the scan at the gate, so the difference below
    // comes from the arrival alone.
    const antes = (await resumen()).noEntroClase;
    const puerta = servidor.como('prefectura', 'personal');
    const { movimiento } = await puerta.pedir('POST', '/api/qr/validar-credencial-alumno', {
      qrData: persona.Nro_de_Control,
    });
    expect([movimiento, (await resumen()).noEntroClase - antes]).toEqual(['ENTRADA', saltada]);
    // The same verdict must show in three places: the summary, the live alerts and the teacher's
    // list.
    const jefatura = servidor.como('jefatura', 'personal');
    const { alertas } = await jefatura.pedir('GET', '/api/caja-notificaciones/alertas-tiempo-real');
    const suyas = alertas.filter((una: { Alumno: string }) => una.Alumno === persona.Nombre_Completo);
    expect(suyas).toHaveLength(saltada);
    const lista = await docente.pedir('GET', `/api/profesor-asistencia/lista/${clase}`);
    expect(lista.alumnos).toContainEqual(
      expect.objectContaining({ Id_Alumnado: persona.Id_Alumnado, alerta_evasion: saltada === 1 }),
    );
  },
);

test('who has gone home before a lesson did not skip it', async () => {
  const { persona } = servidor.escuelas.cuenta('alumno').cuenta;
  if (!('Nro_de_Control' in persona)) throw new Error('no such student');
  // Used for both directions: the first scan, at 09:20, brings him in, and the second takes him
  // out.
  const salir = () =>
    servidor.como('prefectura', 'personal').pedir('POST', '/api/qr/validar-credencial-alumno', {
      qrData: persona.Nro_de_Control,
    });
  servidor.reloj.poner('2026-10-13T09:20:00');
  await salir();
  servidor.reloj.poner('2026-10-13T10:22:00');
  const antes = (await resumen()).noEntroClase;
  await docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
    id_horario_clase: clase,
    asistencias: [{ id_alumnado: persona.Id_Alumnado, estado: 'AUSENTE' }],
  });
  // In school and marked absent, he counts as having skipped the lesson. Once he is scanned out,
  // the same absence no longer counts as that.
  expect((await resumen()).noEntroClase).toBe(antes + 1);
  expect(await salir()).toMatchObject({ movimiento: 'SALIDA' });
  expect((await resumen()).noEntroClase).toBe(antes);
});

const procesar = async () => (await direccion.pedir('POST', `${API}/procesar-pendientes`)).data.registrosProcesados;

/** Marks everybody but the first student as present. */
const marcarDemas = () =>
  docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
    id_horario_clase: clase,
    asistencias: alumnos.slice(1).map((id_alumnado) => ({ id_alumnado, estado: 'PRESENTE' })),
  });

test('a class that is over is closed once, and who alone has no mark in it was absent', async () => {
  const cerrar = async () => (await direccion.pedir('POST', `${API}/cerrar-finalizadas`)).data.clasesCerradas;
  expect([await cerrar(), await procesar()]).toEqual([0, 0]);
  servidor.reloj.avanzar(51 * 60_000);
  // Calls in an array literal are awaited from left to right, so the second one meets what the
  // first has already closed.
  expect([await cerrar(), await cerrar()]).toEqual([1, 0]);
  // While the class has no marks at all, nobody is taken as absent. Once the others are marked,
  // the one student left without a mark is, and just once.
  expect(await procesar()).toBe(0);
  await marcarDemas();
  expect([await procesar(), await procesar()]).toEqual([1, 0]);
});

test('a roll that a phone brings after the class counts over absences that nobody saw', async () => {
  // The roll is captured at 10:20, before the clock moves, but sent at 11:11, after the absence
  // has been written.
  const lote = {
    id_horario_clase: clase,
    fecha: '2026-10-13',
    asistencias: alumnos.map((id_alumnado) => ({ id_alumnado, estado: 'PRESENTE' })),
    es_captura_offline: true,
    timestamp_captura: servidor.reloj.ahora().getTime(),
  };
  await marcarDemas();
  servidor.reloj.avanzar(51 * 60_000);
  await direccion.pedir('POST', `${API}/cerrar-finalizadas`);
  // This absence belongs to the first student, whom marcarDemas leaves out; the roll must turn it
  // into a presence.
  expect(await procesar()).toBe(1);
  const timestamp_envio = servidor.reloj.ahora().getTime();
  const { data } = await docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
    ...lote,
    timestamp_envio,
  });
  expect(data.marcas_vigentes).toEqual([]);
  const lista = await docente.pedir('GET', `/api/profesor-asistencia/smart-delta/${clase}`);
  expect(lista.data.alumnos[0].estado_actual).toBe('PRESENTE');
});

test('settings outside their bounds are refused, and change nothing', async () => {
  const buena = { toleranciaEntrada: 5, maximoAusencia: 20, porcentajeMinimo: 90, autoRefresh: 120 };
  const guardar = (cambio: object) => direccion.pedir('POST', `${API}/configuracion`, { ...buena, ...cambio });
  expect(await guardar({})).toMatchObject({ estado: 200, data: buena });
  // Each refused request also carries a changed percentage, so the last check would show it if
  // part of a bad request were saved.
  for (const cambio of [{ toleranciaEntrada: 31 }, { maximoAusencia: null }, { autoRefresh: 0 }])
    expect(await guardar({ porcentajeMinimo: 50, ...cambio })).toMatchObject({ estado: 400 });
  expect((await direccion.pedir('GET', `${API}/configuracion`)).data).toEqual(buena);
});

test('who is excused counts as there on every screen, and no longer as missing', async () => {
  const [excusado, ausente] = alumnos;
  const marcar = async (estado: string) => {
    // One student stays absent in both runs and the rest are present, so just the state of
    // excusado can change the totals.
    await docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
      id_horario_clase: clase,
      asistencias: alumnos.map((id_alumnado) => ({
        id_alumnado,
        estado: id_alumnado === ausente ? 'AUSENTE' : id_alumnado === excusado ? estado : 'PRESENTE',
      })),
    });
    const { data: mesa } = await direccion.pedir('GET', `${API}/reporte-completo`);
    const deHoy = '?fechaInicio=2026-10-13&fechaFin=2026-10-13';
    const { data: reporte } = await direccion.pedir('GET', `/api/reportes/clases/estadisticas-generales${deHoy}`);
    const { data: tablero } = await direccion.pedir('GET', '/api/dashboard/stats');
    // Works out the percentage from one screen's totals and expects it on the others: 8 attended
    // and 2 missing would give 80. The report may differ by less than 0.05, but the dashboard must
    // equal the report.
    const { totalAsistencias, totalInasistencias } = mesa.resumen;
    expect(reporte.Inasistencias).toBe(totalInasistencias);
    const asistio = (100 * totalAsistencias) / (totalAsistencias + totalInasistencias);
    expect(reporte.PorcentajeAsistencia).toBeCloseTo(asistio, 1);
    expect(tablero.asistenciaClases.hoy).toBe(reporte.PorcentajeAsistencia);
    return totalInasistencias;
  };
  const antes = await marcar('AUSENTE');
  expect(await marcar('JUSTIFICADO')).toBe(antes - 1);
});

test('where an evening class is missing, nobody is sent to the morning one of that letter', async () => {
  // Opens a server of its own at 13:50, since the shared one stands at 10:20 and the lesson sought
  // begins at 13:30.
  const tarde = await abrirPrueba('2026-10-13T13:50:00');
  const { tienda, pedir } = tarde.como('direccion', 'personal');
  const grupo = { Id_Grado: '5', Id_Grupo: 'A', Id_Turno: 'VES' };
  const leccion = [...tienda.horariosClase.values()].find(
    (una) =>
      mismaClase(tienda.asignacionDe(una), grupo) &&
      tienda.esLectivo(una, tienda.reloj.hoy()) &&
      una.Hora_Inicio === '13:30',
  );
  if (!leccion) throw new Error('5° A has no lesson in the evening');
  const marcas = tienda.alumnosDe(grupo).map((alumno) => ({ alumno, estado: 'AUSENTE' as const }));
  guardarMarcas(tienda, leccion, tienda.reloj.hoy(), marcas);
  const { data } = await pedir('GET', '/api/dashboard/ai-diagnostico');
  // The name must carry the shift, because grade and letter alone would fit the morning class too.
  expect(data.anomalias[0].grupo).toBe('5° A Vespertino');
});
