import { expect, test } from 'vitest';
import { type Accion, atendidas, haTerminado, informeDe, jugar, PARTIDA_NUEVA, type Partida } from './partida';
import { PUBLICACIONES, type Publicacion } from './publicaciones';
import { perfilDe } from './reporte';

const post = (id: number) => PUBLICACIONES.find((uno) => uno.id === id) as Publicacion;
const jugadas = (...pulsadas: [id: number, accion: Accion][]) =>
  pulsadas.reduce((partida, [id, accion]) => jugar(partida, post(id), accion), PARTIDA_NUEVA);

const ACCIONES: Accion[] = ['like', 'save', 'share', 'dislike'];

test('right answers to all posts are worth 597 points, wrong ones take 385', () => {
  const puntos = { true: 0, false: 0 };
  const aMitad: Partida = { nivel: 50, decisiones: [] };
  for (const publicacion of PUBLICACIONES)
    for (const accion of ACCIONES) {
      const { nivel, decisiones } = jugar(aMitad, publicacion, accion);
      puntos[`${decisiones[0]?.correcta ?? false}`] += nivel - aMitad.nivel;
    }
  expect(puntos).toEqual({ true: 597, false: -385 });
});

test('posts look like those of any feed: as long as the others, and the worst are the most liked', () => {
  const miles = ({ likes }: Publicacion) => Number.parseFloat(likes) * (likes.endsWith('M') ? 1000 : 1);
  const deValor = PUBLICACIONES.filter(({ type }) => type === 'educativo').map(miles);
  const otras = PUBLICACIONES.filter(({ type }) => type !== 'educativo').map(miles);
  expect(Math.max(...deValor)).toBeLessThan(Math.min(...otras));
  expect(PUBLICACIONES.filter(({ desc }) => desc.length < 75 || desc.length > 101)).toEqual([]);
});

test('each button of a post counts once, and the gauge stays between its ends', () => {
  expect(jugadas([9, 'like'], [9, 'like']).decisiones).toHaveLength(1);
  const rechazada = jugadas([9, 'like'], [9, 'save'], [9, 'share'], [9, 'dislike']);
  expect(rechazada).toMatchObject({ nivel: 58, decisiones: { length: 4 } });
  expect(atendidas(rechazada)).toBe(1);
  expect(jugadas([16, 'like'])).toMatchObject({ nivel: 0, decisiones: [{ correcta: false }] });
});

test('who judges every post wrongly comes to the end, too', () => {
  const malas = PUBLICACIONES.map(({ id, type }): [number, Accion] => [id, type === 'educativo' ? 'dislike' : 'like']);
  expect([malas.slice(1), malas].map((unas) => haTerminado(jugadas(...unas)))).toEqual([false, true]);
});

test('a full gauge ends the game', () => {
  const ganada = jugadas([9, 'like'], [9, 'save'], [9, 'share'], [13, 'like'], [7, 'like']);
  expect(ganada.nivel).toBe(100);
  expect(jugar(ganada, post(1), 'dislike')).toBe(ganada);
});

const con = (aciertos: number, errores: number): Partida => ({
  nivel: 0,
  decisiones: Array.from({ length: aciertos + errores }, (_, lugar) => ({
    publicacion: post(1),
    accion: 'like',
    correcta: lugar < aciertos,
  })),
});

test.each([
  [6, 1, 86, 'Perfil profesional'],
  [5, 1, 83, 'Perfil en desarrollo'],
  [5, 3, 63, 'Perfil en desarrollo'],
  [6, 4, 60, 'Perfil en desarrollo'],
  [5, 4, 56, 'Perfil vulnerable'],
])('%i right and %i wrong answers make %i %', (aciertos, errores, precision, perfil) => {
  const informe = informeDe(con(aciertos, errores));
  expect(informe).toMatchObject({ precision, aciertos, errores, acertadas: { length: 5 } });
  expect(perfilDe(informe.precision).titulo).toBe(perfil);
});

test('the report tells of categories in the order in which the student met them', () => {
  const { categorias } = informeDe(jugadas([14, 'dislike'], [4, 'dislike'], [13, 'dislike'], [4, 'like']));
  expect(categorias).toEqual([
    ['mentalidad', 50],
    ['vocacional', 50],
  ]);
});
