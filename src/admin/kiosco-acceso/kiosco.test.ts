/*
 * Runs the kiosk from a scanned code to what the student reads, with the real page markup and a
 * fake server. Each test queues answers, calls atender and reads the card and the figures. Time is
 * faked, so how long a verdict stands is checked to the millisecond. The modules are loaded anew
 * for each test, because the codes in attention, the queue of turns and the day's counts live in
 * them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { porId } from '../../runtime/elementos';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import pagina from './kiosco-acceso.page';

const servidor = vi.fn<(direccion: string, opciones: RequestInit) => Promise<Response>>();

let atender: (codigo: string) => Promise<void>;
beforeEach(async () => {
  vi.useFakeTimers({ now: new Date('2026-10-13T07:05:09') });
  abrirPagina('https://tolmera.tesmor.example/admin/kiosco-acceso.html');
  document.body.innerHTML = pagina.body.markup;
  vi.spyOn(console, 'error').mockReturnValue();
  vi.stubGlobal('fetch', servidor.mockReset());
  vi.resetModules(); // a kiosk that was just switched on
  // Imported after the markup, address and fetch are in place, since loading acceso.ts already
  // runs code, such as recordarEscuela.
  ({ atender } = await import('./acceso'));
});

const json = (cuerpo: unknown, status = 200) => Response.json(cuerpo, { status });
const vista = () => porId('kiosk-display-card').dataset.vista;
const dice = (...ids: string[]) => ids.map((id) => porId(id).textContent);
const cifras = () => dice('stat-entradas', 'stat-salidas', 'stat-retardos', 'stat-ultimo');

async function pasar(respuesta: object) {
  servidor.mockResolvedValueOnce(json({ success: true, ...respuesta }));
  await atender('código');
  // More than the 500 ms for which a code stays in attention; without this, the next atender with
  // the same code would return without asking the server.
  vi.advanceTimersByTime(1000);
}

const SIN_COMUNICACION = 'Error de comunicación con el servidor institucional.';

// Both halves of an answer must agree: success true with status 409 is still a refusal. A page
// that is not JSON counts as a failure of communication, just as a missing network does.
test.each<[string, Response | Error, string]>([
  ['an expired code', json({ success: false, message: 'Código vencido.' }), 'Código vencido.'],
  ['a refusal without words', json({ success: false }, 400), 'Código QR no reconocido o expirado.'],
  ['a success with a status that is none', json({ success: true, message: 'Hoy no.' }, 409), 'Hoy no.'],
  ["a hotel's page", new Response('<h1>Bienvenido</h1>'), SIN_COMUNICACION],
  ['no network', new TypeError('Failed to fetch'), SIN_COMUNICACION],
])('%s keeps the student out, and the next one gets in', async (_, mala, motivo) => {
  servidor.mockImplementationOnce(async () => {
    if (mala instanceof Error) throw mala;
    return mala;
  });
  await atender('código');
  expect([vista(), ...dice('error-title', 'error-message')]).toEqual(['error', 'Acceso denegado', motivo]);
  // A refusal stands for 3200 ms: still there at 3199, gone one later.
  vi.advanceTimersByTime(3199);
  expect(vista()).toBe('error');
  vi.advanceTimersByTime(1);
  expect([vista(), ...cifras()]).toEqual(['idle', '0', '0', '0', '--:--']);
  await pasar({});
  expect(vista()).toBe('success');
});

test('a kiosk whose session is over blames no student, and says so until somebody has signed in', async () => {
  servidor.mockResolvedValueOnce(json({ success: false, message: 'Tu sesión expiró.' }, 401));
  await atender('código');
  // Far beyond the time of an ordinary refusal, so this message is shown not to expire by itself.
  vi.advanceTimersByTime(60_000);
  expect([vista(), ...dice('error-title')]).toEqual(['error', 'Kiosco sin sesión']);
  await pasar({});
  expect(vista()).toBe('success');
});

test('who shows a credential twice reads that the entry is noted, and counts once', async () => {
  await pasar({ hora: '07:04' });
  const message = 'Ya registraste tu entrada hoy.';
  // The words matter: a refusal that begins with "Ya registraste" becomes the calm view instead of
  // an error, and the figures keep the values of the first pass.
  servidor.mockResolvedValueOnce(json({ success: false, message }, 409));
  await atender('código');
  expect([vista(), ...dice('noted-message'), ...cifras()]).toEqual(['noted', message, '1', '0', '0', '07:04']);
  vi.advanceTimersByTime(2800);
  expect(vista()).toBe('idle');
});

test('behind a student whom the server never answers, the next one passes, and reads so after ten seconds', async () => {
  const limite = new AbortController();
  // Fake timers do not drive AbortSignal.timeout, so the test holds the controller and decides
  // when the ten seconds are over.
  const plazo = vi.spyOn(AbortSignal, 'timeout').mockReturnValue(limite.signal);
  servidor.mockImplementationOnce(
    (_, { signal }) => new Promise((_, falla) => signal?.addEventListener('abort', () => falla(signal.reason))),
  );
  const atendida = atender('código');
  // Returns at once, because the first call still has this code in attention; the single request
  // proves it.
  await atender('código');
  expect(servidor).toHaveBeenCalledOnce();
  servidor.mockResolvedValueOnce(json({ success: true, alumno: { nombre: 'Ana' } }));
  // Not awaited: its request leaves immediately, but its verdict waits behind the one that hangs.
  const laDeAtras = atender('el de atrás');
  expect(servidor).toHaveBeenCalledTimes(2);
  expect(plazo).toHaveBeenCalledWith(10_000);
  limite.abort();
  await atendida;
  expect(dice('error-message')).toEqual([SIN_COMUNICACION]);
  await atender('código'); // still before the reader
  expect(servidor).toHaveBeenCalledTimes(2);
  // The failed verdict keeps its turn for 500 ms, not for the full 3200 of a refusal: with someone
  // waiting, the next verdict replaces it.
  vi.advanceTimersByTime(499);
  expect(vista()).toBe('error');
  vi.advanceTimersByTime(1);
  await laDeAtras;
  expect([vista(), ...dice('result-student-name')]).toEqual(['success', 'Ana']);
});

test('a verdict names the student, counts him and stays its own time', async () => {
  const alumno = { nombre: 'Ana <b>Peña</b>', grado: '3', grupo: 'A', id: 260001, turno: 'Vespertino' };
  await pasar({ alumno, movimiento: 'ENTRADA', hora: '07:04', estadoHorario: 'RETARDO' });
  const datos = ['name', 'group', 'control', 'shift'].map((campo) => `result-student-${campo}`);
  // The tags in the name come back as plain text, which shows that the name is written as text and
  // not parsed as markup.
  expect(dice(...datos, 'result-movimiento-badge', 'result-push-status')).toEqual([
    'Ana <b>Peña</b>',
    '3 A',
    '260001',
    'Vespertino',
    'ENTRADA CON RETARDO',
    '📱 Notificación enviada al tutor a las 07:04',
  ]);
  expect(cifras()).toEqual(['1', '0', '1', '07:04']);

  // An answer without a student gets the stand-by words, and one without hora takes the clock's
  // 07:05. TOLERANCIA does not add to the late arrivals, which stay at 1.
  await pasar({ movimiento: 'SALIDA', estadoHorario: 'TOLERANCIA' });
  expect(dice('result-movimiento-badge')).toEqual(['SALIDA']);
  expect(dice(...datos)).toEqual(['Alumno Registrado', 'Alumno', '—', 'Matutino']);
  expect(cifras()).toEqual(['1', '1', '1', '07:05']);
  // With the 1000 ms that pasar has already let go by, this makes 2799 of the 2800 for which a
  // success stands.
  vi.advanceTimersByTime(1799);
  expect(vista()).toBe('success');
  vi.advanceTimersByTime(1);
  expect(vista()).toBe('idle');

  // On another day the counts begin again, so this pass gives 1 and not 2. It names no movimiento
  // and is counted as an entry.
  vi.setSystemTime(new Date('2026-10-14T06:50:00'));
  await pasar({ hora: '06:50' });
  expect(cifras()).toEqual(['1', '0', '0', '06:50']);
});

test("no face stands beside another student's name", async () => {
  const retrato = () => porId('result-photo').querySelector('img');
  const llega = (foto: HTMLImageElement | null) => foto?.dispatchEvent(new Event('load'));
  await pasar({ alumno: { nombre: 'Ana', foto: '/fotos/ana.jpg' } });
  const deAna = retrato();
  expect(deAna?.hidden).toBe(true);
  llega(deAna);
  expect(deAna?.hidden).toBe(false);

  await pasar({ alumno: { nombre: 'Beto', foto: '/fotos/beto.jpg' } });
  const deBeto = retrato();
  expect([deBeto?.src, deBeto?.hidden]).toEqual([expect.stringContaining('beto'), true]);
  await pasar({ alumno: { nombre: 'Carla' } });
  // Beto's picture finishes loading after Carla's verdict has replaced his; it must not come back
  // beside her name.
  llega(deBeto);
  expect(retrato()).toBeNull();
});
