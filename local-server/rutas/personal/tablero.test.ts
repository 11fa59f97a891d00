import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { anotarHecho } from '../../tienda/asistencia/hechos';

const servidor = await abrirPrueba();
const leer = async (ruta: string, quien = 'direccion', escuela?: string) =>
  (await servidor.como(quien, 'personal', escuela).pedir('GET', ruta)).data;

test('a day without school is one by the calendar, and no day on which nobody came', async () => {
  servidor.reloj.poner('2026-10-18T09:00:00');
  const { asistenciaPlantel, asistenciaClases } = await leer('/api/dashboard/stats');
  expect(asistenciaPlantel).toMatchObject({ hoy: null, semana: expect.any(Number), esDiaNoLaborable: true });
  expect(asistenciaClases).toMatchObject({ hoy: null, semana: expect.any(Number), esDiaNoLaborable: true });
  servidor.reloj.poner('2026-10-13T10:20:00');
});

test('one school has groups above and below 70 %', async () => {
  const { gruposCriticosPlantel: grupos } = await leer('/api/dashboard/stats', 'direccion', 'tolmera');
  const porcentajes = grupos.map((uno: { PorcentajeAsistencia: number }) => uno.PorcentajeAsistencia);
  expect(porcentajes[0]).toBeLessThan(70);
  expect(porcentajes.at(-1)).toBeGreaterThan(70);
});

test('everybody has a board of their own, and no more of the school than their role', async () => {
  const finanzas = servidor.como('finanzas', 'personal');
  await finanzas.pedir('PUT', '/api/dashboard/preferences', { activeWidgets: ['dash_becas'] });
  expect(await leer('/api/dashboard/preferences', 'finanzas')).toEqual({ activeWidgets: ['dash_becas'] });
  expect(await leer('/api/dashboard/preferences')).not.toMatchObject({ activeWidgets: ['dash_becas'] });
  expect(await finanzas.pedir('GET', '/api/dashboard/alumnos-riesgo')).toMatchObject({ estado: 403 });
});

test('who has saved no board gets what is suggested to the role; who has saved an empty one keeps it', async () => {
  const tarjetas = async (quien: string) => (await leer('/api/dashboard/preferences', quien)).activeWidgets;
  for (const quien of ['admin', 'direccion', 'prefectura', 'administrativo', 'jefatura', 'servicio']) {
    const suyas = await tarjetas(quien);
    expect(suyas.length).toBeGreaterThan(0);
    expect(suyas.length).toBeLessThanOrEqual(9);
    expect((await leer('/api/dashboard/ai-role-recommendation', quien)).ordenSugerido.slice(0, suyas.length)).toEqual(
      suyas,
    );
  }
  await servidor.como('servicio', 'personal').pedir('PUT', '/api/dashboard/preferences', { activeWidgets: [] });
  expect(await tarjetas('servicio')).toEqual([]);
});

test('who leaves the school stays in the figures of the days before', async () => {
  const otro = await abrirPrueba();
  const admin = otro.como('admin', 'personal');
  const ver = async (ruta: string) => (await admin.pedir('GET', ruta)).data;
  const anteriores = async () => {
    const { tendenciaPlantel, tendenciaClases } = await ver('/api/dashboard/stats');
    const dias = [tendenciaPlantel, tendenciaClases, await ver('/api/asistencia-plantel/tendencia-7dias')];
    return dias.map((tendencia) => tendencia.slice(0, -1));
  };
  const antes = await anteriores();
  await admin.pedir('POST', '/api/alumnos/lote/eliminar', { idGrado: '3', idGrupo: 'A', idTurno: 'MAT' });
  expect(await anteriores()).toEqual(antes);
});

test('a new school reads where to begin, and one that uses the gate alone how its day goes', async () => {
  const otro = await abrirPrueba();
  const accion = async (escuela?: string) =>
    (await otro.como('admin', 'personal', escuela).pedir('GET', '/api/dashboard/ai-diagnostico')).data
      .recomendacionDirectiva.accion;
  otro.como('admin', 'personal').tienda.horariosClase.clear();
  expect([await accion('nueva'), await accion()]).toEqual([
    expect.stringContaining('Empieza en Académico'),
    'Mantener el seguimiento habitual de las clases.',
  ]);
});

test('who comes on Saturdays alone, and has missed those of a month, is a critical alert', async () => {
  const otro = await abrirPrueba('2026-10-03T20:00:00');
  const { tienda, pedir } = otro.como('admin', 'personal');
  tienda.empezoVacia = true; // else the demo makes up who came
  const [alumno = expect.fail()] = tienda.alumnosDe({ Id_Grado: '3', Id_Grupo: 'A', Id_Turno: 'MAT' });
  for (const dia of ['09-12', '09-19', '09-26', '10-03'])
    anotarHecho(tienda, alumno, { tipo: 'FALTA', momento: `2026-${dia}T12:00:00`, metodo: 'MANUAL', minutos: 0 });
  expect((await pedir('GET', '/api/dashboard/stats')).data.alertasCriticas).toMatchObject({ total: 1 });
});
