import { render } from 'lit-html';
import { expect, test } from 'vitest';
import type { HorarioClase } from '../../comun/datos/horarios-clases';
import { matriz } from './matriz';
import { celdasDe, horasDe } from './semana';

const clase = (inicio: string, fin: string) => ({ dia: 'Lunes', inicio, fin }) as HorarioClase;
const semana = (clases: HorarioClase[] = [], entrada = '', salida = '') => ({ clases, total: 0, entrada, salida });

test.each([
  ['a morning', 'MAT Matutino', semana(), 7, 13],
  ['an evening that only its name tells', 'VES Vespertino', semana(), 14, 20],
  ["the school's hours", 'MAT Matutino', semana([], '06:30', '14:00'), 6, 14],
  ['a class outside of them', 'MAT Matutino', semana([clase('05:10', '06:00'), clase('16:00', '17:10')]), 5, 17],
  ['a class without hours', 'MAT Matutino', semana([clase('', '')]), 7, 13],
])('%s has rows from hour to hour', (_, turno, una, primera, ultima) => {
  const horas = horasDe(una, turno);
  expect([horas[0], horas.at(-1)]).toEqual([primera, ultima]);
});

test('every lesson of a day begins in one row, and goes on in the next unless it ends on the hour', () => {
  const horas = ['07:00', '07:50', '08:40', '09:30', '10:20', '11:10', '12:00', '12:50'];
  const lecciones = horas
    .slice(1)
    .map((fin, lugar) => clase(horas[lugar] ?? '', fin))
    .reverse();
  const [lunes, martes] = [0, 1].map((dia) => [7, 8, 9, 10, 11, 12].map((hora) => celdasDe(lecciones, hora)[dia]));
  expect(lunes?.map((celda) => celda?.empiezan.map(({ inicio }) => inicio))).toEqual([
    ['07:00', '07:50'],
    ['08:40'],
    ['09:30'],
    ['10:20'],
    ['11:10'],
    ['12:00'],
  ]);
  expect(lunes?.map((celda) => celda?.siguen.length)).toEqual([0, 1, 1, 1, 1, 0]);
  expect(martes?.flatMap((celda) => celda?.empiezan)).toEqual([]);
});

test('an empty hour offers a new class, but on a Sunday, on which the form can plan none', () => {
  const domingo = { ...clase('07:00', '08:00'), dia: 'Domingo', materia: 'Taller' };
  const nada = () => {};
  render(
    matriz(semana([domingo]), 'MAT', { ajustar: nada, editar: nada, eliminar: nada, asignar: nada }),
    document.body,
  );
  const [primera, segunda] = [...document.querySelectorAll('tbody tr')].map((fila) => [...fila.querySelectorAll('td')]);
  expect(primera?.at(-1)?.textContent).toContain('Taller');
  expect(segunda?.map((celda) => celda.textContent?.includes('Asignar'))).toEqual([...Array(6).fill(true), false]);
});
