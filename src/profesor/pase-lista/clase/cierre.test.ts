import Swal from 'sweetalert2';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import { instalarInterceptorComun } from '../../../runtime/peticiones/interceptor-comun';
import { sesionCompartida } from '../../../runtime/sesion/compartida';
import { ponerEnHora } from '../../../runtime/sesion/hora-de-la-escuela';
import { yaSeCerroSola } from '../../comun/horas';
import { abrirClaseDePrueba, alumno, ponerMotor } from '../clase-de-prueba';
import { cambiar, hayMarcasSinGuardar, state } from '../estado';
import { marcarAlumno } from '../marcas/marcar';
import { debeCerrarseSola, iniciarMonitorAutoCierreClase } from './cierre';
import { cerrarClaseAbierta } from './cierre-a-mano';

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-10-13T11:14:50') });
});
afterEach(() => {
  Object.assign(window, { TesmorOffline: undefined, _tesmorDesvio: undefined });
});

test.each([
  ['11:15', '10:21', '11:10', true],
  ['11:14', '10:21', '11:10', false],
  ['11:40', '11:15', '11:10', false],
  ['23:59', '10:21', '--:--', false],
])(
  'at %s a class opened at %s that ends at %s closes by itself: %s',
  async (ahora, hora_activacion, Hora_Fin, seCierra) => {
    vi.setSystemTime(`2026-10-13T${ahora}:00`);
    vi.stubGlobal('fetch', async () => Response.json({ success: true }));
    const sesion = abrirClaseDePrueba([alumno(1)], { Hora_Fin });
    cambiar().estadoActivacion = { hora_activacion };
    expect(await debeCerrarseSola(sesion)).toBe(seCierra);
  },
);

test("today's class is closed once, even while the server calls it open; another day's never", async () => {
  const cierres = vi.fn();
  vi.stubGlobal('fetch', async (direccion: string) => {
    if (direccion.endsWith('/cerrar')) cierres();
    const alumnos = [alumno(1)];
    return Response.json({ success: true, data: { alumnos, estado_activacion: { clase_activa: true } } });
  });
  iniciarMonitorAutoCierreClase();
  abrirClaseDePrueba([alumno(1)]);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(cierres).toHaveBeenCalledOnce();

  abrirClaseDePrueba([alumno(1)]);
  vi.setSystemTime('2026-10-14T12:00:00');
  await vi.advanceTimersByTimeAsync(60_000);
  expect(cierres).toHaveBeenCalledOnce();
});

test.each([
  ['runs an hour ahead closes no class before its end', -60, 'America/Mexico_City', '11:10', 60],
  [
    'is an hour behind, in a time zone that makes up for it, closes the next class no earlier',
    60,
    'America/Hermosillo',
    '11:50',
    40,
  ],
  ['is right, in a time zone an hour ahead, closes no class before its end', 0, 'America/Hermosillo', '11:10', 60],
])('a phone whose clock %s', async (_, desfase, tenantTimezone, Hora_Fin, minutos) => {
  const cierres = vi.fn();
  vi.stubGlobal('fetch', async (direccion: string) => {
    if (direccion.endsWith('/cerrar')) cierres();
    const headers = { Date: new Date(Date.now() + desfase * 60_000).toUTCString() };
    return Response.json({ success: true, data: { alumnos: [alumno(1)] }, tenantTimezone }, { headers });
  });
  abrirPagina('https://orvic318.tesmor.example/profesor/pase-lista.html');
  instalarInterceptorComun();
  ponerEnHora();
  await sesionCompartida().enHora?.();
  expect(await yaSeCerroSola('11:09')).toBe(desfase > 0); // the class before
  iniciarMonitorAutoCierreClase();
  abrirClaseDePrueba([alumno(1)], { Hora_Fin });
  await vi.advanceTimersByTimeAsync(minutos * 60_000);
  expect(cierres).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(cierres).toHaveBeenCalledOnce();
});

test('closing waits for a slow line: the totals count the last mark', async () => {
  const peticiones: string[] = [];
  vi.stubGlobal('fetch', async (direccion: string, { signal }: RequestInit) => {
    if (!direccion.endsWith('/cerrar')) await new Promise((listo) => setTimeout(listo, 5000));
    if (!signal?.aborted) peticiones.push(direccion.split('/').pop() ?? '');
    return Response.json({ success: true });
  });
  abrirClaseDePrueba([alumno(1)]);
  vi.stubGlobal('indexedDB', undefined);
  ponerMotor();
  marcarAlumno(1, 'PRESENTE');
  void cerrarClaseAbierta();
  await vi.advanceTimersByTimeAsync(500);
  Swal.clickConfirm();
  await vi.advanceTimersByTimeAsync(11_000);
  expect(peticiones.slice(0, 2)).toEqual(['registrar-masivo', 'cerrar']);
});

test('where a line has lost the roll, which waits on the device, closing the class counts it all the same', async () => {
  vi.stubGlobal('fetch', async (direccion: string) => {
    if (direccion.endsWith('/registrar-masivo')) throw new TypeError('Failed to fetch');
    return Response.json({ success: true, data: { totalAsistencias: 0, totalInasistencias: 0 } });
  });
  abrirClaseDePrueba([alumno(1), alumno(2), alumno(3), alumno(4, { estado_actual: 'EN_PAUSA' })]);
  vi.stubGlobal('indexedDB', undefined);
  ponerMotor();
  for (const [id, estado] of [
    [1, 'PRESENTE'],
    [2, 'PRESENTE'],
    [3, 'AUSENTE'],
  ] as const)
    marcarAlumno(id, estado);
  void cerrarClaseAbierta();
  await vi.advanceTimersByTimeAsync(500);
  Swal.clickConfirm();
  await vi.advanceTimersByTimeAsync(1000);
  expect(Swal.getHtmlContainer()?.textContent).toMatch(/Asistencias:2.*parciales:1.*Inasistencias:1/);
});

test('who goes on to the next class while one is being closed closes that one, and hears if it stays open', async () => {
  let cierre: unknown;
  vi.stubGlobal('fetch', async (direccion: string, { body }: RequestInit) => {
    if (!direccion.endsWith('/cerrar')) {
      abrirClaseDePrueba([alumno(2)], { Id_Horario_Clase: 8 });
      return Response.json({ success: true });
    }
    cierre = JSON.parse(String(body));
    return Response.json({ success: false, message: 'La clase sigue en curso.' }, { status: 409 });
  });
  abrirClaseDePrueba([alumno(1)]);
  cambiar().estadoActivacion = { id_clase: 70 };
  marcarAlumno(1, 'PRESENTE');
  void cerrarClaseAbierta();
  await vi.advanceTimersByTimeAsync(500);
  Swal.clickConfirm();
  await vi.advanceTimersByTimeAsync(1000);
  expect(cierre).toEqual({ idClase: 70, idHorarioClase: '7' });
  expect(document.body.textContent).toContain('La clase sigue en curso.');
});

test('a mark made while the server closes the class is saved too', async () => {
  vi.useRealTimers();
  const guardadas: unknown[] = [];
  vi.stubGlobal('fetch', async (direccion: string, { body }: RequestInit) => {
    if (direccion.endsWith('/cerrar')) marcarAlumno(2, 'AUSENTE');
    if (direccion.endsWith('/registrar-masivo')) guardadas.push(JSON.parse(String(body)).asistencias[0].id_alumnado);
    return Response.json({ success: true, data: { alumnos: [alumno(1), alumno(2)] } });
  });
  abrirClaseDePrueba([alumno(1), alumno(2)]);
  marcarAlumno(1, 'PRESENTE');
  const cierre = cerrarClaseAbierta();
  await vi.waitFor(() => expect(Swal.getTitle()?.textContent).toBe('¿Finalizar sesión de clase?'));
  Swal.clickConfirm();
  await cierre;
  expect([guardadas, hayMarcasSinGuardar(), state.claseActiva]).toEqual([['1', '2'], false, false]);
});

test('who has marked the missing alone reads at the end of the class that the others have no mark', async () => {
  vi.stubGlobal('fetch', async () => Response.json({ success: true }));
  abrirClaseDePrueba([alumno(1, { estado_actual: 'AUSENTE' }), alumno(2), alumno(3)]);
  const aviso = '2 alumnos no tienen marca y no cuentan como presentes.';
  void cerrarClaseAbierta();
  await vi.advanceTimersByTimeAsync(500);
  expect(Swal.getHtmlContainer()?.textContent).toContain(aviso);
  Swal.clickCancel();
  iniciarMonitorAutoCierreClase();
  await vi.advanceTimersByTimeAsync(16_000);
  expect(document.querySelector('.tesmor-toast')?.textContent).toContain(aviso);
});

test('who closes a class without a network reads that its marks are safe', async () => {
  vi.stubGlobal('fetch', async () => {
    throw new TypeError('Failed to fetch');
  });
  abrirClaseDePrueba([alumno(1)]);
  void cerrarClaseAbierta();
  await vi.advanceTimersByTimeAsync(500);
  Swal.clickConfirm();
  await vi.advanceTimersByTimeAsync(1000);
  expect(document.body.textContent).toContain('las marcas guardadas no se pierden');
});
