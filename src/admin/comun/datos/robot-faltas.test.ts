import { expect, test } from 'vitest';
import { leerEstado } from './robot-faltas';

test.each([
  ['18:00:00', '18:00'],
  ['1970-01-01T18:00:00.000Z', '18:00'],
  [null, '08:00'],
])('the daily hour %j reads %s in every time zone', (HoraEjecucionDiaria, hora) => {
  expect(leerEstado({ HoraEjecucionDiaria }).horaEjecucionDiaria).toBe(hora);
});

test("a run's time is the school's own, and what was never set is as the robot begins", () => {
  expect(leerEstado({ FechaUltimaEjecucion: '2026-03-10T09:11:00.000Z', IntervaloMinutos: 0 })).toMatchObject({
    ultimaEjecucion: '2026-03-10T09:11:00.000',
    estadoRobot: false,
    procesarPlantel: true,
    ejecucionAutomatica: false,
    intervaloMinutos: '60',
  });
});
