import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { notificaciones } from '../../../runtime/pagina-de-prueba';
import { abrirClaseDePrueba, alumno } from '../clase-de-prueba';
import { cambiar } from '../estado';
import { seguirSalidasTemporales } from './reloj';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  cambiar().temporizadoresBanio = {};
  seguirSalidasTemporales();
});

test.each([
  ['but not once it has closed', { clase_cerrada: true }, []],
  ['while the class goes on', {}, ['Tiempo excedido: Alumno 1Ha superado el límite de 1 min para Sanitario.']],
])('the teacher hears that a student has been out too long %s', (_, estadoActivacion, avisos) => {
  abrirClaseDePrueba([alumno(1)]);
  cambiar().estadoActivacion = estadoActivacion;
  const salida = {
    inicioEpoch: Date.now(),
    duracionSegundos: 60,
    estadoPrevio: 'PRESENTE',
    motivo: 'Sanitario',
  } as const;
  cambiar().temporizadoresBanio = { 1: { ...salida, alertado80: false, alertado100: false } };
  seguirSalidasTemporales();
  vi.advanceTimersByTime(61_000);
  expect(notificaciones()).toEqual(avisos);
});
