import { expect, test, vi } from 'vitest';
import { formatearFechaInput } from '../../../runtime/formato/fecha';
import { abrirClaseDePrueba, alumno } from '../clase-de-prueba';
import { state } from '../estado';
import { sesionAbierta } from '../sesion';
import { diasInhabiles, inicializarFecha, irAHoy } from './semana';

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

test('a page left open overnight goes on with the new day, at a weekend with Monday', async () => {
  vi.useFakeTimers({ now: new Date('2026-10-15T13:00:00'), toFake: ['Date'] });
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data: [] }));
  abrirClaseDePrueba([alumno(1)]);
  inicializarFecha();
  const volverEl = (dia: string) => {
    vi.setSystemTime(`${dia}T07:30:00`);
    document.dispatchEvent(new Event('visibilitychange'));
    return vi.waitFor(() => expect(sesionAbierta()).toBe(undefined));
  };
  await volverEl('2026-10-16');
  expect(formatearFechaInput(state.fechaSeleccionada)).toBe('2026-10-16');
  await volverEl('2026-10-17');
  await vi.waitFor(() => expect(formatearFechaInput(state.fechaSeleccionada)).toBe('2026-10-19'));
  vi.useRealTimers();
});

test('who goes back to today before the calendar has answered still sees the days off', async () => {
  const respuestas: ((respuesta: Response) => void)[] = [];
  vi.stubGlobal('fetch', async (direccion: string) =>
    direccion.includes('calendario-escolar')
      ? new Promise((listo) => respuestas.push(listo))
      : Response.json({ success: true, data: [] }),
  );
  abrirClaseDePrueba([alumno(1)]);
  localStorage.clear();
  inicializarFecha();
  await irAHoy();
  const lunes = formatearFechaInput(state.inicioSemana);
  respuestas[0]?.(Response.json({ success: true, data: [{ Tipo_Evento: 'FESTIVO', Fecha_Inicio: lunes }] }));
  await vi.waitFor(() => expect(document.querySelectorAll('.pill-inhabil')).toHaveLength(1));
});
