import { afterEach, expect, test, vi } from 'vitest';
import { leerClase } from '../../comun/datos/clases';
import { abrirClaseDePrueba } from '../clase-de-prueba';
import { anotarEnTarjeta, ponerClases, seguirLaHora } from './tarjetas';

afterEach(() => void vi.useRealTimers());

const aspectos = () =>
  [...document.querySelectorAll('.clase-card')].map(({ className }) => className.replace('clase-card', '').trim());

test('the class of this hour stands out, and when it ends the next one does', () => {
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
  expect(aspectos()).toEqual(['pasada registrada', 'pasada', 'ahora', '']);
  vi.advanceTimersByTime(41 * 60_000);
  expect(aspectos()).toEqual(['pasada registrada', 'pasada', 'pasada', 'ahora']);
  anotarEnTarjeta({ idClase: '4', fecha: '2026-10-13' }, 'En curso');
  expect(aspectos().at(-1)).toBe('curso');
});
