import { expect, test } from 'vitest';
import { abrirPrueba } from '../servidor-de-prueba';

const servidor = await abrirPrueba();
const leer = async (ruta: string, quien = 'direccion', escuela?: string) =>
  (await servidor.como(quien, 'personal', escuela).pedir('GET', ruta)).data;

test('the board counts what the attendance screens count', async () => {
  const { asistenciaPlantel, asistenciaClases, tendenciaPlantel } = await leer('/api/dashboard/stats');
  const generales = (de: string, desde: string) =>
    leer(`/api/reportes/${de}estadisticas-generales?fechaInicio=${desde}&fechaFin=2026-10-13`);
  const deHoy = await generales('', '2026-10-13');
  expect(tendenciaPlantel.at(-1).TotalFaltas).toBe(deHoy.Faltas);
  expect(asistenciaPlantel).toEqual({
    hoy: deHoy.PorcentajeAsistencia,
    semana: (await generales('', '2026-10-07')).PorcentajeAsistencia,
    mes: (await generales('', '2026-09-14')).PorcentajeAsistencia,
    esDiaNoLaborable: false,
  });
  expect(asistenciaClases.mes).toBe((await generales('clases/', '2026-09-14')).PorcentajeAsistencia);
});

test('a day without school is one by the calendar', async () => {
  servidor.reloj.poner('2026-10-18T09:00:00');
  expect((await leer('/api/dashboard/stats')).asistenciaClases.esDiaNoLaborable).toBe(true);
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
  expect(await leer('/api/dashboard/preferences')).toMatchObject({ activeWidgets: [] });
  expect(await finanzas.pedir('GET', '/api/dashboard/alumnos-riesgo')).toMatchObject({ estado: 403 });
});
