import { expect, test, vi } from 'vitest';
import { formatearFechaInput } from '../../../runtime/formato/fecha';
import { abrirClaseDePrueba, alumno } from '../clase-de-prueba';
import { cambiar, state } from '../estado';
import { sesionAbierta, soltarSesion } from '../sesion';
import { diasInhabiles, empezarElDia, inicializarFecha, irAHoy } from './semana';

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
});

const MATE = { Id_Horario_Clase: 7, Nombre_Materia: 'Matemáticas', Hora_Inicio: '10:20', Hora_Fin: '11:10' };
const LUNES_A_VIERNES = ['Lun', 'Mar', 'Mié', 'Jue', 'Vie'];

test.each([
  ['a Saturday with classes begins with them', '2026-10-17', ['2026-10-17'], '2026-10-17', ['Sáb']],
  ['a Sunday with classes, too', '2026-10-18', ['2026-10-18'], '2026-10-18', ['Dom']],
  ['a Saturday without classes begins with Monday', '2026-10-17', ['2026-10-19'], '2026-10-19', []],
  ['a Monday without classes stays', '2026-10-19', [], '2026-10-19', []],
])('%s', async (_, hoy, conClases, elegido, ademas) => {
  vi.useFakeTimers({ now: new Date(`${hoy}T10:25:00`), toFake: ['Date'] });
  vi.stubGlobal('fetch', async (direccion: string) => {
    const dia = new URL(direccion, location.href).searchParams.get('fecha') ?? '';
    return Response.json({ success: true, data: conClases.includes(dia) ? [MATE] : [] });
  });
  abrirClaseDePrueba([]);
  soltarSesion();
  cambiar().diasConClases = new Set();
  inicializarFecha();
  await empezarElDia();
  expect(formatearFechaInput(state.fechaSeleccionada)).toBe(elegido);
  expect(state.clases).toHaveLength(conClases.length);
  const dias = [...document.querySelectorAll('.week-day')].map(({ textContent }) => textContent?.trim().slice(0, 3));
  expect(dias).toEqual([...LUNES_A_VIERNES, ...ademas]);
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
