import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { claveDeSalidaTemporal } from '../../runtime/sesion/claves';
import { alumnosFuera } from './salidas-temporales';

const AHORA = new Date('2026-10-13T10:30:00').getTime();

beforeEach(() => void vi.useFakeTimers({ now: AHORA }));
afterEach(() => {
  localStorage.clear();
});

test('who is out now is read from the passes of today’s classes, whoever wrote them', () => {
  const guardar = (clase: string | number, alumno: string | number, haceSegundos: number, ademas = {}) =>
    localStorage.setItem(
      claveDeSalidaTemporal(clase, alumno),
      JSON.stringify({ inicioEpoch: AHORA - haceSegundos * 1000, duracionSegundos: 300, ...ademas }),
    );
  guardar(7, 1, 239, { idAlu: '1', idHorario: '7', nombre: 'Ana Ruiz' });
  guardar('7', 'B_2', 900);
  guardar(8, 3, 10); // of another teacher
  guardar(7, 4, 24 * 3600);
  localStorage.setItem(claveDeSalidaTemporal(7, 5), '{"inicio');
  expect(alumnosFuera(['6', '7']).sort((uno, otro) => uno.idAlumno.localeCompare(otro.idAlumno))).toEqual([
    { idClase: '7', idAlumno: '1', nombre: 'Ana Ruiz', segundosRestantes: 61 },
    { idClase: '7', idAlumno: 'B_2', nombre: '', segundosRestantes: 0 },
  ]);
});
