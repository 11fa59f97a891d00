import { expect, test } from 'vitest';
import { diasInhabiles } from './semana';

test('days off count by their dates, whatever the zone of their times, and only if classes stop', () => {
  const dias = diasInhabiles([
    { Tipo_Evento: 'EXAMEN', Fecha_Inicio: '2026-10-12', Titulo: 'Parcial' },
    { Tipo_Evento: 'FESTIVO', Fecha_Inicio: '2026-10-16T00:00:00.000Z', Fecha_Fin: '2026-10-17T00:00:00.000Z' },
    { Afecta_Asistencia: 1, Fecha_Inicio: '2026-10-14', Titulo: 'Consejo técnico', Descripcion: 'Sin alumnos' },
  ]);
  expect(Object.keys(dias).sort()).toEqual(['2026-10-14', '2026-10-16', '2026-10-17']);
  expect(dias['2026-10-14']).toMatchObject({ titulo: 'Consejo técnico', descripcion: 'Sin alumnos' });
  expect(dias['2026-10-16']?.titulo).toBe('Suspensión oficial');
});
