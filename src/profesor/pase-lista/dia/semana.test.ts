import { expect, test, vi } from 'vitest';
import { formatearFechaInput } from '../../../runtime/formato/fecha';
import { leerClase } from '../../comun/datos/clases';
import { abrirClaseDePrueba, alumno } from '../clase-de-prueba';
import { cambiar, state } from '../estado';
import { sesionAbierta, soltarSesion } from '../sesion';
import { empezarElDia, inicializarFecha, irAHoy } from './semana';

test('days off count by their dates, whatever the zone of their times; where one shift stays at home, its classes say so', async () => {
  vi.useFakeTimers({ now: new Date('2026-10-13T07:30:00'), toFake: ['Date'] });
  abrirClaseDePrueba([], { Id_Turno: 'MAT' });
  const deLaTarde = leerClase({ Id_Horario_Clase: 8, Hora_Inicio: '16:00', Hora_Fin: '16:50', Id_Turno: 'VES' });
  cambiar().clases = [...state.clases, deLaTarde];
  cambiar().eventos = [
    { Tipo_Evento: 'EXAMEN', Fecha_Inicio: '2026-10-12', Titulo: 'Parcial' },
    { Tipo_Evento: 'FESTIVO', Fecha_Inicio: '2026-10-15T00:00:00.000Z', Fecha_Fin: '2026-10-16T00:00:00.000Z' },
    { Afecta_Asistencia: 1, Fecha_Inicio: '2026-10-14', Titulo: 'Consejo técnico' },
    { Tipo_Evento: 'SUSPENSION', Fecha_Inicio: '2026-10-13', Titulo: 'Fumigación', Id_Turno: 'VES' },
  ];
  const textos = (selector: string) =>
    [...document.querySelectorAll(selector)].map(({ textContent }) => textContent?.replace(/\s+/g, ' ').trim());
  await vi.waitFor(() => expect(textos('.is-inhabil strong')).toEqual(['14', '15', '16']));
  const aviso = document.querySelector('#banner-dia-inhabil-pase');
  expect(aviso?.classList).toContain('hidden');
  expect(textos('.clase-card').map((clase) => clase?.includes('Inhábil'))).toEqual([false, true]);
  cambiar().fechaSeleccionada = new Date(2026, 9, 14);
  await vi.waitFor(() => expect(aviso?.classList).not.toContain('hidden'));
  expect(aviso?.textContent).toContain('Consejo técnico');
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
