import Swal from 'sweetalert2';
import { afterEach, expect, test, vi } from 'vitest';
import { confirmarAccion } from '../../runtime/avisos/confirmacion';
import { formatearFechaInput } from '../../runtime/formato/fecha';
import { abrirPagina, notificaciones } from '../../runtime/pagina-de-prueba';
import { avisarAlumnosEnAula, esParaMi } from './aviso-aula';
import { abrirCentroDocente } from './centro-docente';
import { crearContador } from './contador';
import { atenderAvisosDelPersonal } from './personal';

const CON_CALMA = { timeout: 10_000 };

afterEach(() => Swal.close());

test('whoever asks for the count while it is on its way shares one more question', async () => {
  document.body.innerHTML = '<a title="Avisos"><b class="hidden">4</b></a>';
  let cuenta = 3;
  const servidor = vi.fn(async () => Response.json({ success: true, count: cuenta }, { status: 500 }));
  vi.stubGlobal('fetch', servidor);
  let empezar = () => {};
  const antes = new Promise<void>((listo) => {
    empezar = listo;
  });
  const { actualizar } = crearContador({ direccion: '/x', insignias: 'b', cada: 1, antes });
  const primeras = [actualizar(), actualizar()];
  await Promise.resolve();
  expect(servidor).not.toHaveBeenCalled();
  empezar();
  await vi.waitFor(() => expect(servidor).toHaveBeenCalledOnce());
  cuenta = 100;
  await Promise.all([...primeras, actualizar(), actualizar()]);
  expect(servidor).toHaveBeenCalledTimes(2);
  expect(document.body.innerHTML).toBe('<a title="Avisos" aria-label="Avisos 99+ sin leer"><b class="">99+</b></a>');

  cuenta = 0;
  await actualizar();
  expect(document.body.innerHTML).toBe('<a title="Avisos" aria-label="Avisos"><b class="hidden">0</b></a>');
});

test('the icon of the installed app counts again whenever the count is another', async () => {
  const postMessage = vi.fn();
  vi.stubGlobal('navigator', { onLine: true, serviceWorker: { controller: { postMessage } } });
  const pantalla = vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: true } as MediaQueryList);
  const { actualizar } = crearContador({ direccion: '/x', insignias: 'b', cada: 1 });
  for (const count of [3, 3, 0]) {
    vi.stubGlobal('fetch', async () => Response.json({ success: true, count }));
    await actualizar();
  }
  expect(postMessage.mock.calls).toEqual([[{ type: 'UPDATE_BADGE' }], [{ type: 'UPDATE_BADGE' }]]);
  pantalla.mockRestore();
});

test.each([
  ['does not answer', () => Promise.reject(new TypeError('sin red'))],
  ['fails', async () => Response.json({ success: false }, { status: 500 })],
])('an inbox that %s is not an empty one', async (_, servidor) => {
  vi.spyOn(console, 'error').mockReturnValue();
  vi.stubGlobal('fetch', servidor);
  await abrirCentroDocente(async () => {});
  expect(notificaciones().at(-1)).toContain('Error de comunicación con el servidor.');
});

test('an alert of another day says which', async () => {
  const alerta = (FechaEnvio: string) => ({ Titulo: 'Clase cerrada', Mensaje: '', FechaEnvio, Leida: true });
  const notificaciones = [`${formatearFechaInput(new Date())}T07:05:00`, '2026-01-09 07:05:00', ''].map(alerta);
  vi.stubGlobal('fetch', async () => Response.json({ success: true, notificaciones }));
  void abrirCentroDocente(async () => {});
  const momentos = () => [...document.querySelectorAll('.swal2-popup time')].map(({ textContent }) => textContent);
  await vi.waitFor(() => expect(momentos()).toHaveLength(3), CON_CALMA);
  expect(momentos()).toEqual([
    expect.stringMatching(/^07:05.a\.m\.$/),
    expect.stringMatching(/^9 ene, 07:05.a\.m\.$/),
    '',
  ]);
});

test('whoever changes the notices of the staff can have them counted again', async () => {
  abrirPagina('https://tesmor.example/admin/dashboard.html');
  document.body.innerHTML = '<b id="notification-badge"></b>';
  let count = 3;
  vi.stubGlobal('fetch', async () => Response.json({ success: true, count }));
  atenderAvisosDelPersonal();
  await vi.waitFor(() => expect(document.body.textContent).toBe('3'));
  count = 4;
  await window.updateAdminNotificationBadge?.();
  expect(document.body.textContent).toBe('4');
});

const token = (datos: object) => `x.${btoa(JSON.stringify(datos))}.z`;

test.each([
  [token({ profesorId: 'P7', id: 3 }), ' P7 ', true],
  [token({ profesorId: 'P7' }), 'p7', false],
  [token({ profesorId: 'P7' }), undefined, true],
  [token({ id: 12 }), 12, true],
  ['sin-partes', 'P1', true],
  ['x.%%%.z', 'P1', true],
])('the call of a class reaches the teacher with token %s when it is for %s: %s', (guardado, idProfesor, llega) => {
  abrirPagina('https://tesmor.example/profesor/x.html', { tesmor_profesor_token: guardado });
  expect(esParaMi({ idProfesor })).toBe(llega);
});

test('a class calls once, after the question that the teacher is at', async () => {
  const texto = () => document.querySelector('.swal2-popup')?.textContent;
  const pulsar = () => document.querySelector<HTMLElement>('.swal2-confirm')?.click();
  const respuesta = confirmarAccion('Cerrar la clase');
  for (const nombreAlumno of ['Ana', 'Luis']) void avisarAlumnosEnAula({ idHorarioClase: 7, nombreAlumno });
  await Promise.resolve();
  expect(texto()).toContain('Cerrar la clase');
  pulsar();
  expect(await respuesta).toBe(true);
  await vi.waitFor(() => expect(texto()).toContain('Ana y sus compañeros'), CON_CALMA);
  void avisarAlumnosEnAula({ idHorarioClase: 7, nombreAlumno: 'Eva' });
  void avisarAlumnosEnAula({ idHorarioClase: 8, materia: 'Química' });
  pulsar();
  await vi.waitFor(() => expect(texto()).toContain('Química'), CON_CALMA);
});
