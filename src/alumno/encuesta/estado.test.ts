import { expect, test } from 'vitest';
import type { Pregunta, Seccion } from '../comun/datos/encuesta';
import { cuentaDePreguntas, paraEnviar, responder, vigente } from './estado';

const preguntas = (cuantas: number, tipo = 'LIKERT'): Pregunta[] =>
  Array.from({ length: cuantas }, (_, lugar) => ({
    id: `${tipo}${lugar}`,
    tipo,
    texto: '',
    opciones: ['a', 'b', 'c'],
  }));
const seccion = (...suyas: Pregunta[]): Seccion => ({
  id: 's',
  titulo: '',
  descripcion: '',
  color: '',
  preguntas: suyas,
});

test.each([
  [5, 5],
  [6, 5],
  [7, 6],
  [10, 8],
  [12, 10],
  [50, 40],
  [3, 3],
])('a survey of %i questions needs %i answers', (total, minimo) => {
  expect(cuentaDePreguntas([seccion(...preguntas(total))])).toEqual({ total, minimo });
});

test('nobody is asked for answers that cannot be given', () => {
  expect(cuentaDePreguntas([seccion(...preguntas(4), ...preguntas(4, 'FECHA'))])).toEqual({ total: 8, minimo: 4 });
});

test('several choices travel in the order of the options; blanks and withdrawn choices do not', () => {
  const [varias, texto] = [...preguntas(1, 'OPCION_MULTIPLE'), ...preguntas(1, 'TEXTO_LIBRE')] as [Pregunta, Pregunta];
  const elegir = (...valores: string[]) => valores.reduce((antes, valor) => responder(antes, varias, valor), {});
  const enviar = (respuestas: ReturnType<typeof responder>) => paraEnviar([seccion(varias, texto)], respuestas);
  expect(enviar(elegir('c', 'a'))).toMatchObject([{ respuestaOpcion: 'a, c' }]);
  expect(enviar(elegir('c', 'c'))).toEqual([]);
  expect(enviar(responder({}, texto, ' \n '))).toEqual([]);
  expect(enviar(responder({}, texto, ' sí '))).toMatchObject([{ respuestaTexto: 'sí' }]);
});

test('of a stored draft only what the survey still asks counts', () => {
  const [escala, una] = [...preguntas(1), ...preguntas(1, 'SELECCION')] as [Pregunta, Pregunta];
  const guardado = { [escala.id]: ['9'], [una.id]: ['b', 'vieja'], otra: ['a'] };
  expect(vigente(guardado, [seccion(escala, una)])).toEqual({ [escala.id]: [], [una.id]: ['b'] });
});
