import { beforeEach, expect, test, vi } from 'vitest';
import { botonPorId, porId } from '../../runtime/elementos';
import { abrirPagina, notificaciones } from '../../runtime/pagina-de-prueba';
import pagina from './gestionar-asistencia.page';

vi.mock('../../runtime/grafica/lienzo', () => ({}));

const json = (cuerpo: object, status = 200) => Response.json(cuerpo, { status });
const datos = (data: unknown) => json({ success: true, data });

const ANA = { Id_Alumnado: 1, Nro_de_Control: '261', Nombre_Completo: 'Ana <b>Ruiz</b>', Fech_Asis: '2026-10-13' };
const LUIS = { ...ANA, Id_Alumnado: 2, Nro_de_Control: '262', Nombre_Completo: 'Luis', Id_Asistencia: 9 };

type Respuesta = (direccion: string) => Response | Promise<Response>;
/** Server's answers by the end of their address. Tests replace single ones. */
let servidor: Record<string, Respuesta>;
let pedidos: { ruta: string; direccion: string; cuerpo: unknown }[];

beforeEach(async () => {
  vi.useFakeTimers({ now: new Date('2026-10-13T10:20:00') });
  abrirPagina('https://tolmera.tesmor.example/admin/gestionar-asistencia.html');
  document.body.innerHTML = pagina.body.markup;
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'log').mockReturnValue();
  pedidos = [];
  servidor = {
    gestionar: () => datos([ANA, { ...LUIS, Edo_de_asistencia: 'FALTA' }]),
    analisis: () => datos({}),
    grados: () => datos([{ Id_Grado: 1 }, { Id_Grado: 3 }]),
    grupos: () => datos([]),
    turnos: () => datos([]),
  };
  vi.stubGlobal('fetch', async (direccion: string, { body }: RequestInit = {}) => {
    const ruta = new URL(direccion, location.href).pathname.split('/').at(-1) ?? '';
    pedidos.push({ ruta, direccion, cuerpo: body && JSON.parse(String(body)) });
    return servidor[ruta]?.(direccion);
  });
  vi.resetModules(); // a page that was just opened
  await import('./gestionar-asistencia.entry');
  await pasar(1);
});

const pasar = (segundos = 0.1) => vi.advanceTimersByTimeAsync(segundos * 1000);
const cuantos = (buscada: string) => pedidos.filter(({ ruta }) => ruta === buscada).length;
/** Answers a mark so. From then on the server has `dia` of Ana. */
const alMarcar = (ruta: string, respuesta: Respuesta, dia: object) => {
  servidor[ruta] = (direccion) => {
    servidor.gestionar = () => datos([{ ...ANA, Id_Asistencia: 7, ...dia }]);
    return respuesta(direccion);
  };
};
const ultimo = (buscada: string) => pedidos.findLast(({ ruta }) => ruta === buscada);
/** Says yes to the question that stands there. */
async function aceptar() {
  document.querySelector<HTMLButtonElement>('.swal2-confirm')?.click();
  await pasar();
}
const casilla = (leyenda: string) => porId('registros').querySelector(`[aria-label="${leyenda}"]`) as HTMLInputElement;

async function filtrar(grado: string) {
  const lista = porId('grado', HTMLSelectElement);
  lista.value = grado;
  lista.dispatchEvent(new Event('change', { bubbles: true }));
  await pasar();
}

test('nothing is listed before there is a filter, not even after five minutes', async () => {
  expect(porId('registros').textContent).toContain('Selecciona un filtro para cargar los alumnos');
  await pasar(301);
  expect(cuantos('gestionar')).toBe(0);
  await filtrar('3');
  expect(ultimo('gestionar')?.direccion).toMatch(/\?fechaInicio=2026-10-13&fechaFin=2026-10-13&grado=3$/);
  await pasar(301);
  expect(cuantos('gestionar')).toBe(2);
  await filtrar('');
  expect(porId('cuantos').textContent).toBe('0');
});

test('refused marks are taken back, with one notice of the reason and of whose they were', async () => {
  await filtrar('3');
  servidor['marcar-manual'] = () => json({ success: false, message: 'El día está justificado.' }, 500);
  casilla('Asistió: Ana <b>Ruiz</b>').click();
  await pasar(0);
  expect(ultimo('marcar-manual')?.cuerpo).toEqual({ idAlumno: '1', fecha: '2026-10-13' });
  await pasar();
  expect(casilla('Asistió: Ana <b>Ruiz</b>').checked).toBe(false);
  expect(notificaciones()).toEqual(['El día está justificado.Revisa a Ana <b>Ruiz</b>.']);
  casilla('Asistió: Luis').click();
  await pasar();
  expect(notificaciones()).toEqual(['El día está justificado.Revisa a Ana <b>Ruiz</b> y Luis.']);
});

test('a mark whose answer got lost shows, once the school can be asked', async () => {
  await filtrar('3');
  const seCae = () => Promise.reject(new TypeError('Failed to fetch'));
  alMarcar('marcar-manual', seCae, { Edo_de_asistencia: 'ASISTENCIA' });
  casilla('Asistió: Ana <b>Ruiz</b>').click();
  await pasar();
  expect(casilla('Asistió: Ana <b>Ruiz</b>').checked).toBe(true);
});

const ENTRO = {
  Id_Asistencia: 7,
  Edo_de_asistencia: 'ENTRADA',
  Hora_ingreso: '10:22:00',
  Metodo_Verificacion: 'MANUAL',
};

test('what a colleague has noted meanwhile is neither wiped out by a stale row nor by a whole list', async () => {
  await filtrar('3');
  for (const ruta of ['marcar-falta', 'batch']) servidor[ruta] = () => json({ success: true });
  servidor.gestionar = () =>
    datos([
      { ...ANA, ...ENTRO },
      { ...LUIS, Edo_de_asistencia: 'FALTA' },
    ]);
  botonPorId('falta-todos').click();
  await pasar();
  await aceptar();
  expect(ultimo('batch')?.cuerpo).toEqual({
    operations: [{ action: 'falta', idAlumno: 2, fecha: '2026-10-13' }],
  });

  servidor.gestionar = () => datos([{ ...ANA, ...ENTRO, Hora_ingreso: '10:25' }]);
  casilla('Faltó: Ana <b>Ruiz</b>').click();
  await pasar();
  await aceptar();
  expect(cuantos('marcar-falta')).toBe(0);
  expect(notificaciones().at(-1)).toBe(
    'El registro de Ana <b>Ruiz</b> cambió mientras tanto: Entrada, 10:25 AM. Revísalo y vuelve a intentarlo.',
  );
  expect(casilla('Asistió: Ana <b>Ruiz</b>').checked).toBe(true);
  casilla('Faltó: Ana <b>Ruiz</b>').click();
  await pasar();
  await aceptar();
  expect(cuantos('marcar-falta')).toBe(1);
});

test.each(['Asistió', 'Faltó'])('a wrong press on "%s" leaves the hour at the gate', async (pulsada) => {
  servidor.gestionar = () => datos([{ ...ANA, ...ENTRO, Metodo_Verificacion: 'QR' }]);
  await filtrar('3');
  servidor.gestionar = () => new Promise(() => {}); // a slow line, on which somebody goes on with the next row
  casilla(`${pulsada}: Ana <b>Ruiz</b>`).click();
  await pasar();
  expect(document.querySelector('.swal2-popup')?.textContent).toContain('Se borrará su hora de entrada, 10:22 AM.');
  document.querySelector<HTMLButtonElement>('.swal2-cancel')?.click();
  await pasar();
  expect([cuantos('quitar-asistencia'), cuantos('marcar-falta')]).toEqual([0, 0]);
  expect(casilla('Asistió: Ana <b>Ruiz</b>').checked).toBe(true);
});

test('after a mark the row is what the server made of it', async () => {
  await filtrar('3');
  alMarcar('marcar-falta', () => json({ success: true }), { Edo_de_asistencia: 'JUSTIFICADO' });
  casilla('Faltó: Ana <b>Ruiz</b>').click();
  await pasar();
  expect(ultimo('gestionar')?.direccion).toContain('busqueda=261');
  expect(casilla('Faltó: Ana <b>Ruiz</b>').checked).toBe(false);
  expect(porId('registros').textContent).toContain('Justificado');
  expect(botonPorId('marcar-todos').disabled).toBe(false);
});

test('a mark made while the list is read again stays, and the figures follow it', async () => {
  const cifras = () => porId('cifras').textContent?.match(/\d+/g)?.join(' ');
  await filtrar('3');
  expect(cifras()).toBe('2 0 0 1');
  const lista = servidor.gestionar;
  let llega = (_: Response) => {};
  servidor.gestionar = (direccion) =>
    direccion.includes('busqueda') ? datos([ANA]) : new Promise((resolver) => (llega = resolver));
  await pasar(300);
  alMarcar('marcar-manual', () => json({ success: true }), { Edo_de_asistencia: 'ASISTENCIA' });
  const analizados = cuantos('analisis');
  casilla('Asistió: Ana <b>Ruiz</b>').click();
  await pasar();
  expect(cifras()).toBe('2 1 0 1');
  expect(cuantos('analisis')).toBe(analizados + 1);

  const antigua = await lista?.('');
  llega(antigua as Response);
  await pasar();
  expect([casilla('Asistió: Ana <b>Ruiz</b>').checked, cifras()]).toEqual([true, '2 1 0 1']);

  servidor.gestionar = () => datos([LUIS]);
  await pasar(300);
  expect(cifras()).toBe('1 0 0 0');
});

const registros = (alumnos: number, ...dias: string[]) =>
  dias.flatMap((Fech_Asis) =>
    Array.from({ length: alumnos }, (_, lugar) => ({ ...ANA, Id_Alumnado: lugar + 1, Fech_Asis })),
  );

test.each([
  [registros(28, '2026-10-09', '2026-10-08', '2026-10-07'), 'en 84 registros de 28 alumnos, del 7 al 9 de octubre.'],
  [
    registros(1, '2026-09-30', '2026-10-01'),
    'en 2 registros de Ana <b>Ruiz</b>, del 30 de septiembre al 1 de octubre.',
  ],
  [registros(2, '2026-10-13'), 'para los 2 alumnos mostrados en la lista actual.'],
  [registros(1, '2026-10-13'), 'para Ana <b>Ruiz</b>.'],
  [
    [{ ...ANA, Hora_ingreso: '07:05' }, LUIS],
    'para los 2 alumnos mostrados en la lista actual. 1 ya tiene hora de entrada, que se borrará.',
  ],
])('before everybody is marked absent, people read whom and how many: %#', async (dias, quienes) => {
  servidor.gestionar = () => datos(dias);
  await filtrar('3');
  botonPorId('falta-todos').click();
  await pasar();
  expect(document.querySelector('[role="dialog"].swal2-popup')?.textContent).toContain(`falta de ingreso ${quienes}`);
});

test('before everybody is marked present, people read who came late', async () => {
  servidor.gestionar = () => datos([{ ...ANA, Edo_de_asistencia: 'RETARDO' }, LUIS]);
  await filtrar('3');
  botonPorId('marcar-todos').click();
  await pasar();
  expect(document.querySelector('.swal2-popup')?.textContent).toContain('1 tiene retardo, que se borrará.');
});

test('everybody is marked after whoever was marked alone a moment before', async () => {
  await filtrar('3');
  let llega = (_: Response) => {};
  servidor['marcar-falta'] = () => new Promise((resolver) => (llega = resolver));
  servidor.batch = () => json({ success: true });
  casilla('Faltó: Ana <b>Ruiz</b>').click();
  botonPorId('marcar-todos').click();
  await pasar();
  await aceptar();
  expect(cuantos('batch')).toBe(0);
  llega(json({ success: true }));
  await pasar();
  expect(cuantos('batch')).toBe(1);
});

test("while another group loads, nobody marks the former one, and a late answer doesn't replace a newer one", async () => {
  await filtrar('3');
  let llegaTarde = (_: Response) => {};
  servidor.gestionar = () => new Promise((llega) => (llegaTarde = llega));
  await filtrar('1');
  botonPorId('falta-todos').click();
  await pasar();
  expect(notificaciones()).toEqual(['No hay alumnos en la lista para aplicar la acción']);
  servidor.gestionar = () => datos([LUIS]);
  await filtrar('3');
  llegaTarde(datos([ANA]));
  await pasar();
  expect(porId('registros').textContent).toContain('Luis');
  expect(porId('registros').textContent).not.toContain('Ana');
});
