import { expect, test } from 'vitest';
import { leerProximo } from '../datos/horarios';
import { situacionDe, tiempoRestante } from './proximos';
import { desfaseDe } from './reloj';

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

test("a zone's distance is its own, whatever the device's", () => {
  const enero = new Date('2026-01-15T12:00:00Z');
  expect(['America/Mexico_City', 'UTC', 'Asia/Kolkata'].map((zona) => desfaseDe(zona, enero))).toEqual([
    'UTC-6',
    'UTC+0',
    'UTC+5.5',
  ]);
});
