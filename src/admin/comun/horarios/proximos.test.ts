import { expect, test } from 'vitest';
import { leerProximo } from '../datos/horarios';
import { situacionDe, tiempoRestante } from './proximos';
import { escribirDesfase } from './reloj';

const PALABRAS = { termino: 'Finalizado:', hace: 'Salió hace', ahora: 'Saliendo ahora', nada: '' };
const leer = (crudo: object) => leerProximo({ ...crudo }, 'Estado_Horario', 'Minutos_Para_Salir');

test.each([
  [{ Minutos_Para_Salir: 125 }, '2h 5m'],
  [{ Minutos_Para_Salir: 45, Tiempo_Restante: 'N/A' }, '45 min'],
  [{ Minutos_Para_Salir: 45, Tiempo_Restante: 'Casi una hora' }, 'Casi una hora'],
  [{ Minutos_Para_Salir: -12 }, 'Salió hace 12 min'],
  [{ Minutos_Para_Salir: null }, 'Saliendo ahora'],
  [{}, 'N/A'],
])('%j reads %s', (crudo, texto) => {
  expect(tiempoRestante(leer(crudo), PALABRAS)).toBe(texto);
});

test.each([
  ['En Curso', 5, 'En curso:'],
  ['Pendiente', 90, 'Esperando:'],
  ['Finalizado', -30, 'Finalizado:'],
  ['Finalizada', -31, '○'],
  ['Suspendido', 5, '?'],
])('%s, with %i minutes left, is called %s', (Estado_Horario, Minutos_Para_Salir, nombre) => {
  expect(situacionDe(leer({ Estado_Horario, Minutos_Para_Salir }), PALABRAS)[0]).toBe(nombre);
});

test.each([
  [-6, 'UTC-6'],
  [0, 'UTC+0'],
  [5.5, 'UTC+5.5'],
])("clocks %d hours from the world's stand at %s", (horas, escrito) => {
  expect(escribirDesfase(horas * 3_600_000)).toBe(escrito);
});
