import Swal from 'sweetalert2';
import { beforeEach, expect, test, vi } from 'vitest';
import { notificaciones } from '../../runtime/pagina-de-prueba';
import { cargarPresenciaPlantel } from './clase/lista';
import { abrirClaseDePrueba, alumno, escuelaCon } from './clase-de-prueba';
import { cambiar, entroAlPlantel, estadoDe, state } from './estado';
import { acomodarAlumnos, filaDe } from './filas/lista';
import { cotejarConTorniquetes } from './marcas/cotejo';
import { avisarDeInasistencia, regularizarEntrada, retirarHuerfano } from './opciones-del-alumno';

let servidor: () => Response | Promise<Response>;
const BIEN = () => Response.json({ success: true, data: { hora_ingreso: '10:25' } });

const ALUMNOS = [
  alumno(1, { estatus_plantel: 'PRESENTE_EN_PLANTEL' }),
  alumno(2, { estado_actual: 'AUSENTE' }),
  alumno(3, { estado_actual: 'JUSTIFICADO' }),
  alumno(4, { estado_actual: 'RETARDO' }),
];

beforeEach(() => {
  vi.stubGlobal('fetch', async () => servidor());
  servidor = BIEN;
  abrirClaseDePrueba(ALUMNOS);
  cambiar().presenciaPlantel = { 2: { presencia_plantel: 'EN_PLANTEL' }, 3: { presencia_plantel: 'FUERA' } };
});

/** Agrees to the question that the action asks. */
async function aceptar(accion: Promise<void>) {
  await vi.waitFor(() => expect(Swal.getPopup()?.className).toContain('swal2-modal'));
  Swal.clickConfirm();
  await accion;
}

test.each([
  ['1', 'RETARDO'],
  ['2', 'RETARDO'],
  ['3', 'JUSTIFICADO'],
])('student %s, let in late, has the mark %s', async (id, estado) => {
  await aceptar(regularizarEntrada(id, 'Alumno'));
  const suyo = state.alumnos.find((alumno) => alumno.id === id);
  expect([suyo && estadoDe(suyo), state.presenciaPlantel[id]?.hora_ingreso]).toEqual([estado, '10:25']);
});

test('who is let in late before the class is open has no mark yet: it could be neither saved nor left', async () => {
  cambiar().claseActiva = false;
  await aceptar(regularizarEntrada('1', 'Alumno'));
  expect([state.presenciaPlantel['1']?.hora_ingreso, state.asistenciaModificada]).toEqual(['10:25', {}]);
  expect(state.hayCambiosPendientes).toBe(false);
});

test('one student let in says nothing of the others while the gate has not answered', async () => {
  cambiar().presenciaPlantel = {};
  await aceptar(regularizarEntrada('2', 'Alumno'));
  expect(state.alumnos.map(entroAlPlantel)).toEqual([true, true, false, false]);
});

test.each([
  ['Ya entró a las 07:05.', () => Response.json({ success: false, message: 'Ya entró a las 07:05.' }, { status: 409 })],
  ['Error al regularizar retardo', () => Response.json({ success: false })],
  ['Error de comunicación al regularizar retardo', () => new Response('<h1>502</h1>', { status: 502 })],
  ['Error de comunicación al regularizar retardo', () => Promise.reject(new TypeError('Failed to fetch'))],
])('"%s" changes nothing', async (mensaje, respuesta) => {
  servidor = respuesta;
  const antes = structuredClone(state.presenciaPlantel);
  await aceptar(regularizarEntrada('1', 'Alumno'));
  expect(notificaciones().at(-1)).toBe(mensaje);
  expect([state.presenciaPlantel, state.asistenciaModificada]).toEqual([antes, {}]);
});

test("from another day's list nobody is let in today, nor are his parents told that he is missing", async () => {
  const pedidas = vi.fn(BIEN);
  servidor = pedidas;
  vi.useFakeTimers({ now: Date.now() + 7 * 86_400_000, toFake: ['Date'] });
  for (const hacer of [regularizarEntrada, avisarDeInasistencia]) {
    await hacer('4', 'Alumno');
    expect(notificaciones().at(-1)).toBe('La entrada al plantel solo se atiende el día de la clase');
  }
  expect(pedidas).not.toHaveBeenCalled();
});

test('who came through the gate since is shown so as soon as the server says no', async () => {
  const respuestas = [
    Response.json({ success: false, message: 'Ya entró a las 10:25.' }, { status: 409 }),
    Response.json({ success: true, data: { 4: { presencia_plantel: 'EN_PLANTEL' } } }),
  ];
  servidor = () => respuestas.shift() ?? BIEN();
  await aceptar(regularizarEntrada('4', 'Alumno'));
  await vi.waitFor(() => expect(state.alumnos.map(entroAlPlantel)).toEqual([true, false, false, true]));
});

test('a student of another group leaves the list with his unsaved mark', async () => {
  // The kit takes what has a size for visible; here even a hidden message has one.
  vi.spyOn(Element.prototype, 'getClientRects').mockReturnValue([] as unknown as DOMRectList);
  cambiar().asistenciaModificada = { 1: 'PRESENTE', 4: 'PRESENTE' };
  await aceptar(retirarHuerfano('4', 'Alumno 4'));
  expect(state.alumnos.map(({ id }) => id)).toEqual(['1', '2', '3']);
  expect(state.asistenciaModificada).toEqual({ 1: 'PRESENTE' });
});

test('an answer of the gate that comes after a newer one no longer counts', async () => {
  const respuestas: ((respuesta: Response) => void)[] = [];
  servidor = () => new Promise((listo) => respuestas.push(listo));
  const consultas = [cargarPresenciaPlantel(), cargarPresenciaPlantel()];
  await vi.waitFor(() => expect(respuestas).toHaveLength(2));
  respuestas[1]?.(Response.json({ success: true, data: { 1: { presencia_plantel: 'EN_PLANTEL' } } }));
  await consultas[1];
  respuestas[0]?.(Response.json({ success: true, data: {} }));
  await consultas[0];
  expect(state.presenciaPlantel[1]?.presencia_plantel).toBe('EN_PLANTEL');
});

/** Has the gate mark the class, by the answer that replaces marks or by the main one. */
async function cotejar(responder: () => void) {
  const cotejo = cotejarConTorniquetes();
  await vi.waitFor(() => expect(Swal.getPopup()?.textContent).toContain('marcas ya registradas.'));
  responder();
  await cotejo;
}

test.each([
  ['spares the marks that are there', Swal.clickConfirm, { 1: 'PRESENTE' }],
  ['replaces them where that is wanted', Swal.clickDeny, { 1: 'PRESENTE', 2: 'PRESENTE', 3: 'AUSENTE', 4: 'AUSENTE' }],
])('the gate marks the class, and %s', async (_, responder, marcas) => {
  vi.stubGlobal('fetch', escuelaCon(ALUMNOS, state.presenciaPlantel));
  await cotejar(responder);
  expect(state.asistenciaModificada).toEqual(marcas);
});

test.each([
  ['before the class', '09:45', 'AUSENTE', 'Salió (09:45)'],
  ['in the middle of it', '10:40', 'AUSENTE', 'Salió (10:40)'],
  ['when the gate lets them out of their last class', '11:02', 'PRESENTE', undefined],
  ['hours after it', '14:05', 'PRESENTE', undefined],
])('who left the school %s', async (_, hora_salida, marca, dice) => {
  const entro = { presencia_plantel: 'EN_PLANTEL', hora_ingreso: '06:52' };
  cambiar().presenciaPlantel = { 1: { ...entro, hora_salida }, 2: entro };
  vi.stubGlobal('fetch', escuelaCon(ALUMNOS, state.presenciaPlantel));
  acomodarAlumnos();
  await cotejar(Swal.clickDeny);
  expect(state.asistenciaModificada).toMatchObject({ 1: marca, 2: 'PRESENTE' });
  const insignias = filaDe('1')?.querySelector('.badges-presencia-container')?.textContent;
  expect(insignias?.match(/Salió \(.*?\)/)?.[0]).toBe(dice);
});
