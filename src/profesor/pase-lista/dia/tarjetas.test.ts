/*
 * Checks how the cards of the day look as a simulated clock moves. Each test fixes the time first,
 * since the list's arrival and each opening are stamped with it. It then hands the classes to
 * `ponerClases`, starts the redrawing with `seguirLaHora` and reads the class names of the drawn
 * cards.
 */
import { expect, test, vi } from 'vitest';
import { leerClase } from '../../comun/datos/clases';
import { abrirClaseDePrueba } from '../clase-de-prueba';
import { anotarEnTarjeta, ponerClases, seguirLaHora } from './tarjetas';

/**
 * `cambiar` puts its drawing off to a microtask. Waiting for one here lets that drawing run before
 * the cards are read.
 */
const aspectos = async () => {
  await null;
  return [...document.querySelectorAll('.clase-card')].map(({ className }) =>
    className.replace('clase-card', '').trim(),
  );
};

test('the class of this hour stands out, and when it ends the next one does', async () => {
  vi.useFakeTimers({ now: new Date('2026-10-13T10:30:00') });
  abrirClaseDePrueba([]);
  ponerClases(
    [
      { Id_Horario_Clase: 1, Hora_Inicio: '07:00', Hora_Fin: '07:50', Asistencia_Tomada: true },
      { Id_Horario_Clase: 2, Hora_Inicio: '08:00', Hora_Fin: '08:50' },
      { Id_Horario_Clase: 3, Hora_Inicio: '10:20', Hora_Fin: '11:10' },
      { Id_Horario_Clase: 4, Hora_Inicio: '11:10', Hora_Fin: '12:00' },
    ].map(leerClase),
  );
  seguirLaHora();
  expect(await aspectos()).toEqual(['pasada registrada', 'pasada', 'ahora', '']);
  // It is now 11:11. Class 3 ended at minute 670, which is less than 671, and class 4 has run
  // since 670.
  vi.advanceTimersByTime(41 * 60_000);
  expect(await aspectos()).toEqual(['pasada registrada', 'pasada', 'pasada', 'ahora']);
  anotarEnTarjeta({ idClase: '4', fecha: '2026-10-13' }, 'En curso');
  expect((await aspectos()).at(-1)).toBe('curso');
});

test('a class that has closed by itself, while another one is open, no longer looks as if it were on; one opened late does', async () => {
  vi.useFakeTimers({ now: new Date('2026-10-13T10:15:00') });
  abrirClaseDePrueba([]);
  const deLas = (Hora_Inicio: string, Hora_Fin: string, Id_Horario_Clase: number, clase_activa = false) =>
    leerClase({ Id_Horario_Clase, Hora_Inicio, Hora_Fin, clase_activa });
  ponerClases([deLas('08:00', '08:50', 1, true), deLas('09:30', '10:20', 2), deLas('10:20', '11:10', 3)]);
  seguirLaHora();
  const abrir = (idClase: string) => anotarEnTarjeta({ idClase, fecha: '2026-10-13' }, 'En curso');
  abrir('2');
  vi.advanceTimersByTime(7 * 60_000);
  abrir('3');
  expect(await aspectos()).toEqual(['curso', 'curso', 'curso']);
  // At 10:22 class 2 was past its end and still open, but at 10:25 it has closed since its opening
  // at 10:15. Class 1 had closed before the list came, so it stays open.
  vi.advanceTimersByTime(3 * 60_000);
  expect(await aspectos()).toEqual(['curso', 'pasada registrada', 'curso']);
  // Opened again after closing time, it has nothing left to close it.
  abrir('2');
  expect(await aspectos()).toEqual(['curso', 'curso', 'curso']);
});
