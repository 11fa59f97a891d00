import { expect, test } from 'vitest';
import type { Entrada } from '../../comun/datos/accesos-en-vivo';
import {
  alPedir,
  conFaltas,
  conLlegadas,
  conOtra,
  conPrimera,
  desdeCuando,
  diaEscolar,
  type Feed,
  hayFaltas,
  nuevoFeed,
} from './estado';

const entrada = (control: string, hora: string) => ({ control, hora, tipo: 'ENTRADA' }) as Entrada;
const pagina = (total: number, ...entradas: Entrada[]) => ({ entradas, total });
const controles = ({ entradas }: Feed) => entradas.map(({ control }) => control).join('');

const abrir = (...entradas: Entrada[]) => {
  const pedido = alPedir(nuevoFeed('2026-10-13'));
  return conPrimera(pedido, pedido.pregunta, pagina(entradas.length, ...entradas), false);
};

test('of two students in one second the second shows too, and neither shows twice', () => {
  const feed = abrir(entrada('A', '07:00:00'));
  expect(desdeCuando(feed)).toBe('06:59:59');
  const llegadas = [entrada('C', '07:00:00'), entrada('B', '07:00:00'), entrada('A', '07:00:00')];
  const primera = conLlegadas(feed, llegadas);
  const segunda = conLlegadas(primera.feed, llegadas);
  expect([primera.nuevas, segunda.nuevas]).toEqual([2, 0]);
  expect(controles(segunda.feed)).toBe('CBA');
  expect(segunda.feed.total).toBe(3);
});

test('a search for one student brings no old events of others', () => {
  const todas = [entrada('C', '09:00:00'), entrada('B', '08:00:00'), entrada('A', '07:00:00')];
  const pedido = alPedir(abrir(...todas));
  const buscado = conPrimera(pedido, pedido.pregunta, pagina(1, entrada('A', '07:00:00')), true);
  expect(desdeCuando(buscado)).toBe('08:59:59');
  const { feed } = conLlegadas(buscado, [entrada('D', '09:00:01'), entrada('C', '09:00:00')]);
  expect(controles(feed)).toBe('DA');
});

test('what comes in while the list is under way stays, and an answer to an older question changes nothing', () => {
  const primera = alPedir(abrir(entrada('A', '07:00:00')));
  const { feed } = conLlegadas(primera, [entrada('B', '07:00:05')]);
  const leido = conPrimera(feed, feed.pregunta, pagina(1, entrada('A', '07:00:00')), false);
  expect(controles(leido)).toBe('BA');
  expect(leido.total).toBe(2);
  const otra = alPedir(leido);
  expect(conPrimera(otra, leido.pregunta, pagina(0), true)).toBe(otra);
  expect(conOtra(otra, leido.pregunta, pagina(0))).toBe(otra);
});

test('the next page leaves out those that newer ones have pushed onto it', () => {
  const feed = abrir(entrada('B', '07:00:05'), entrada('A', '07:00:00'));
  const ampliado = conOtra(feed, feed.pregunta, pagina(52, entrada('A', '07:00:00'), entrada('Z', '06:50:00')));
  expect(controles(ampliado)).toBe('BAZ');
  expect(ampliado.siguiente).toBe(100);
});

const falta = (control: string) => ({ ...entrada(control, '07:11:00'), tipo: 'FALTA' });

test('of more absences than the answer has, those beyond it stay', () => {
  const feed = abrir(falta('A'), falta('B'), entrada('C', '07:00:00'));
  expect(controles(conFaltas(feed, pagina(2, falta('A'))))).toBe('ABC');
  const alDia = conFaltas(feed, pagina(1, falta('A')));
  expect([controles(alDia), alDia.total, alDia.siguiente]).toEqual(['AC', 2, 49]);
});

test('whom one class had by mistake, and the next one misses, is missing again', () => {
  const abierto = abrir(entrada('C', '07:20:00'), falta('A'));
  const enClase = conFaltas(abierto, pagina(0));
  expect([controles(enClase), hayFaltas(enClase)]).toEqual(['C', true]);
  const faltaOtraVez = conFaltas(enClase, pagina(1, falta('A')));
  expect([controles(faltaOtraVez), faltaOtraVez.total, faltaOtraVez.siguiente]).toEqual(['AC', 2, 50]);
  expect(conFaltas(faltaOtraVez, pagina(1, falta('A')))).toEqual(faltaOtraVez);
});

test('a day that nobody has asked about yet has no news', () => {
  const { feed, nuevas } = conLlegadas(nuevoFeed('2026-10-13'), [entrada('A', '07:00:00')]);
  expect([nuevas, controles(feed)]).toEqual([0, '']);
  expect(conLlegadas(feed, [entrada('B', '07:10:00')]).nuevas).toBe(1);
});

test.each([
  ['2026-10-13T23:59:00', '2026-10-13'],
  ['2026-10-14T01:30:00', '2026-10-13'],
  ['2026-10-14T06:40:00', '2026-10-14'],
])('at %s the school day is %s', (ahora, dia) => expect(diaEscolar(new Date(ahora))).toBe(dia));
