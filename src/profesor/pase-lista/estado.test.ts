/*
 * Checks the rules of the roll's state: who comes first, which marks are taken and what a change
 * of class wipes. Before each test a class of seven students is opened afresh. The tests write
 * through `cambiar` or the marking functions and read at once, because only the drawing is put
 * off, not the writing.
 */
import { beforeEach, expect, test } from 'vitest';
import { abrirClaseDePrueba, alumno } from './clase-de-prueba';
import { cambiar, type PrioridadOrden, state } from './estado';
import { contarAlumnos, porcentajeDeAsistencia } from './filas/estadisticas';
import { alumnosEnOrden } from './filas/orden';
import { marcarAlumno, ponerMarca } from './marcas/marcar';
import { abrirSesion, sigueAbierta } from './sesion';

/**
 * The student's id is the place here plus one: 1 and 6 have no mark, and 7 is out of the room.
 */
const MARCAS = [null, 'PRESENTE', 'AUSENTE', 'JUSTIFICADO', 'RETARDO', null, 'EN_PAUSA'];

beforeEach(() => {
  abrirClaseDePrueba(MARCAS.map((estado_actual, i) => alumno(i + 1, { estado_actual })));
});

const orden = () => alumnosEnOrden().map(({ id }) => Number(id));

// Without a priority the unmarked come next. Under 'PRESENTE' the excused student 4 goes ahead
// too, and the unmarked fall back among the rest by number.
test.each<[PrioridadOrden | null, number[]]>([
  [null, [7, 1, 6, 2, 3, 4, 5]],
  ['SIN_MARCAR', [7, 1, 6, 2, 3, 4, 5]],
  ['PRESENTE', [7, 2, 4, 1, 3, 5, 6]],
  ['AUSENTE', [7, 3, 1, 2, 4, 5, 6]],
  ['RETARDO', [7, 5, 1, 2, 3, 4, 6]],
])('who is out of the room comes first, then %s', (prioridad, esperado) => {
  cambiar().prioridadOrdenEstado = prioridad;
  expect(orden()).toEqual(esperado);
});

test('a mark counts at once, and its student goes to the end', () => {
  marcarAlumno('1', 'AUSENTE');
  expect(orden()).toEqual([7, 6, 2, 3, 4, 5, 1]);
  // Student 7, who is out, counts as unmarked along with 6. The 43 is three of seven, 42.9
  // rounded, which fits one present, one late and one excused.
  expect(contarAlumnos()).toEqual({ PRESENTE: 1, AUSENTE: 2, RETARDO: 1, JUSTIFICADO: 1, SIN_MARCAR: 2 });
  expect(porcentajeDeAsistencia(contarAlumnos())).toBe(43);
});

test('a closed class takes no marks', () => {
  // `modoEdicion` is off as well, so `sePuedeMarcar` gives false.
  cambiar().claseActiva = false;
  marcarAlumno('1', 'AUSENTE');
  expect(state.asistenciaModificada).toEqual({});
});

test('who is looked for stays so when absent, and is found when marked as there', () => {
  cambiar().noEnAula = { 1: true, 2: true };
  ponerMarca('1', 'AUSENTE');
  ponerMarca('2', 'RETARDO');
  expect(state.noEnAula).toEqual({ 1: true });
});

test('nothing of a class goes over to the next, not even to the same one a week later', () => {
  const sesion = abrirClaseDePrueba([alumno(1)]);
  Object.assign(cambiar(), {
    noEnAula: { 1: true },
    presenciaPlantel: { 1: {} },
    modoEdicion: true,
    vistaActual: 'mapa',
  });
  ponerMarca('1', 'AUSENTE');
  // The class stays the same and only its day changes, so the day has to be part of what
  // identifies a session.
  cambiar().fechaSeleccionada = new Date(Date.now() + 7 * 86_400_000);
  abrirSesion(sesion.clase);
  expect(sigueAbierta(sesion)).toBe(false);
  // `vistaActual` survives because it is not among the fields of `deSesion`.
  expect(state).toMatchObject({
    alumnos: [],
    asistenciaModificada: {},
    noEnAula: {},
    presenciaPlantel: {},
    modoEdicion: false,
    claseActiva: false,
    vistaActual: 'mapa',
  });
});
