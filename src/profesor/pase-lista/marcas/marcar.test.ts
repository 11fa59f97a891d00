import Swal from 'sweetalert2';
import { beforeEach, expect, test, vi } from 'vitest';
import { leerClase } from '../../comun/datos/clases';
import { abrirClaseDePrueba, alumno, escuelaCon, ponerMotor } from '../clase-de-prueba';
import { buscarAlumno, cambiar, state } from '../estado';
import { marcarNoEnAula } from '../opciones-del-alumno';
import { sesionAbierta } from '../sesion';
import { cotejarConTorniquetes } from './cotejo';
import { marcarAlumno } from './marcar';
import { marcarTodos } from './marcar-todos';

const anotarLlegada = (id: string) => Object.assign(cambiar(buscarAlumno(id) ?? {}), { estado: 'PRESENTE' });
const marcas = () => Object.values(state.asistenciaModificada).join(' ');

beforeEach(() => {
  const alumnos = [alumno(1), alumno(2, { estado_actual: 'AUSENTE' }), alumno(3), alumno(4)];
  vi.stubGlobal('fetch', escuelaCon(alumnos));
  abrirClaseDePrueba(alumnos);
});

test.each([
  ['spares those with the main answer', () => Swal.clickConfirm(), 'PRESENTE RETARDO PRESENTE'],
  ['agrees', () => Swal.clickDeny(), 'PRESENTE PRESENTE PRESENTE PRESENTE'],
  ['does not', () => Swal.clickCancel(), 'RETARDO'],
])('who marks everybody hears how many marks that replaces, and %s', async (_, responder, quedan) => {
  cambiar().asistenciaModificada = { 3: 'RETARDO' };
  const marcado = marcarTodos('PRESENTE');
  await vi.waitFor(() => expect(Swal.getPopup()?.textContent).toContain('Cambiarán 2 marcas ya registradas.'));
  responder();
  await marcado;
  expect(marcas()).toBe(quedan);
});

test('where everybody has a mark already, the main answer replaces them', async () => {
  cambiar().asistenciaModificada = { 1: 'AUSENTE', 3: 'AUSENTE', 4: 'AUSENTE' };
  const marcado = marcarTodos('PRESENTE');
  await vi.waitFor(() => expect(Swal.getPopup()?.textContent).toContain('Cambiarán 4 marcas ya registradas.'));
  Swal.clickConfirm();
  await marcado;
  expect(marcas()).toBe('PRESENTE PRESENTE PRESENTE PRESENTE');
});

test('where nothing is replaced nobody is asked', async () => {
  await marcarTodos('AUSENTE');
  expect(marcas()).toBe('AUSENTE AUSENTE AUSENTE AUSENTE');
});

test('who has checked in since the list came is spared when everybody else becomes absent', async () => {
  vi.stubGlobal('fetch', escuelaCon([alumno(1, { estado_actual: 'PRESENTE' }), alumno(2), alumno(3), alumno(4)]));
  const marcado = marcarTodos('AUSENTE');
  await vi.waitFor(() => expect(Swal.getPopup()?.textContent).toContain('Cambiará 1 marca ya registrada.'));
  anotarLlegada('2'); // while the question stands there
  Swal.clickDeny();
  await marcado;
  expect(state.asistenciaModificada).toEqual({ 1: 'AUSENTE', 3: 'AUSENTE', 4: 'AUSENTE' });
  expect(state.soloSinMarca).toEqual({ 3: true, 4: true });
});

test('without a network the teacher hears before that some may have checked in, and the school decides whose mark counts', async () => {
  ponerMotor({ enLinea: false });
  const marcado = marcarTodos('AUSENTE');
  await vi.waitFor(() => expect(Swal.getPopup()?.textContent).toContain('La escuela no contesta: quien ya registró'));
  expect(marcas()).toBe('');
  Swal.clickConfirm();
  await marcado;
  marcarAlumno('4', 'AUSENTE');
  expect([marcas(), state.soloSinMarca]).toEqual(['AUSENTE AUSENTE AUSENTE', { 1: true, 3: true }]);
  Object.assign(window, { TesmorOffline: undefined });
});

test('whom the gate has let in is no longer looked for; without a network the gate may have let in more', async () => {
  ponerMotor({ enLinea: false });
  cambiar().noEnAula = { 1: true, 2: true };
  cambiar().presenciaPlantel = { 1: { presencia_plantel: 'EN_PLANTEL' } };
  const marcado = cotejarConTorniquetes();
  await vi.waitFor(() => expect(Swal.getPopup()?.textContent).toContain('Estás sin conexión'));
  Swal.clickConfirm();
  await marcado;
  expect(state.noEnAula).toEqual({ 2: true });
  Object.assign(window, { TesmorOffline: undefined });
});

test.each([
  ['one', 1, 'La puerta no ha visto a la mayoría'],
  ['three', 3, 'Sin acceso: Alumno 4. Si alguien está en el salón'],
])(
  'who marks by a gate that has seen %s of four students hears whether it can tell of the others, and who they are',
  async (_, vistos, avisa) => {
    const presencia = [1, 2, 3].slice(0, vistos).map((id) => [id, { presencia_plantel: 'EN_PLANTEL' }]);
    vi.stubGlobal('fetch', escuelaCon([alumno(1), alumno(2), alumno(3), alumno(4)], Object.fromEntries(presencia)));
    const marcado = cotejarConTorniquetes();
    await vi.waitFor(() => expect(Swal.getPopup()?.textContent).toContain('Cotejo inteligente'));
    expect(Swal.getPopup()?.querySelector('.is-warn')?.textContent).toContain(avisa);
    Swal.clickCancel();
    await marcado;
  },
);

test.each([
  ['everybody', () => marcarTodos('PRESENTE')],
  ['by the gate', cotejarConTorniquetes],
  ['who is not in the room', () => marcarNoEnAula('1', 'Alumno 1')],
])('a class that closes over the question gets no marks any more: %s', async (_, marcar) => {
  const marcado = marcar();
  await vi.waitFor(() => expect(Swal.getPopup()?.className).toContain('swal2-modal'));
  cambiar().claseActiva = false;
  Swal.clickConfirm();
  await marcado;
  expect(marcas()).toBe('');
});

test.each([
  ['is closed by now', '11:16', false, 'Debes activar la clase'],
  ['takes marks for some minutes more', '11:11', true, 'Estás marcando la clase de 10:20 - 11:10'],
])(
  "who marks in the hour before, which %s, with the same group's second one on, is led there",
  async (_, hora, claseActiva, dicho) => {
    vi.useFakeTimers({ now: new Date(`2026-10-13T${hora}:00`), toFake: ['Date'] });
    abrirClaseDePrueba([alumno(1)]);
    cambiar().clases.push(leerClase({ Id_Horario_Clase: 8, Hora_Inicio: '11:10', Hora_Fin: '12:00' }));
    cambiar().claseActiva = claseActiva;
    expect(marcarAlumno(1, 'AUSENTE')).toBe(claseActiva);
    const aviso = document.querySelector('.tesmor-toast');
    expect(aviso?.textContent).toContain(dicho);
    aviso?.querySelector('button')?.click();
    await vi.waitFor(() => expect(sesionAbierta()?.idClase).toBe('8'));
    vi.useRealTimers();
  },
);

test('who corrects a concluded class while another one is on is not led away', () => {
  vi.useFakeTimers({ now: new Date('2026-10-13T11:16:00'), toFake: ['Date'] });
  document.querySelector('.tesmor-toast')?.remove();
  abrirClaseDePrueba([alumno(1)]);
  cambiar().clases.push(leerClase({ Id_Horario_Clase: 8, Hora_Inicio: '11:10', Hora_Fin: '12:00' }));
  Object.assign(cambiar(), { claseActiva: false, modoEdicion: true });
  expect(marcarAlumno(1, 'AUSENTE')).toBe(true);
  expect(document.querySelector('.tesmor-toast')).toBeNull();
});
