/*
 * Checks the rules of the game without a page, by playing cases as strings of letters. "CB" on
 * case 0 takes C, goes on, and takes B: 65 + 20 + 15 gives 100, and 35 - 20 - 15 gives 0.
 */
import { expect, test } from 'vitest';
import { CASOS_SIMULADOR } from './casos';
import { avanzar, casoDe, elegir, empezarCaso, type Partida } from './partida';

/** Takes a choice by its letter, and goes on before the next one. */
function jugar(caso: number, letras: string): Partida {
  let partida = empezarCaso(caso);
  for (const [lugar, letra] of [...letras].entries()) {
    if (lugar > 0) partida = avanzar(partida) ?? partida;
    // A letter that the node does not offer finds no option and leaves the meters alone.
    const opcion = casoDe(partida).nodos[partida.nodo]?.opciones.find((una) => una.letra === letra);
    if (opcion) partida = elegir(partida, opcion);
  }
  return partida;
}

test.each([
  [0, '', 65, 35],
  [0, 'A', 45, 55],
  [0, 'CB', 100, 0],
  [0, 'AA', 20, 80],
  [1, 'A', 60, 40],
  [1, 'B', 95, 5],
  [2, 'A', 25, 75],
  [2, 'B', 80, 20],
])('case %i played as "%s" ends at %i and %i', (caso, letras, permanencia, riesgo) => {
  expect(jugar(caso, letras)).toMatchObject({ permanencia, riesgo });
});

test('a node takes one choice, and a meter stays between 0 and 100', () => {
  // Reversing puts the helpful option B first, and toReversed works on a copy, so the shared cases
  // keep their order.
  const [buena, otra] = CASOS_SIMULADOR[1]?.nodos[0].opciones.toReversed() ?? [];
  if (!buena || !otra) throw new Error('The case needs two choices');
  // Starts close to the limits on purpose: 95 + 20 is cut to 100, and 10 - 20 is raised to 0.
  const elegida = elegir({ ...empezarCaso(1), permanencia: 95, riesgo: 10 }, buena);
  expect(elegida).toMatchObject({ permanencia: 100, riesgo: 0 });
  // Compares identity, as a second choice has to return the very same state.
  expect(elegir(elegida, otra)).toBe(elegida);
});

test('whoever goes on gets the next node, then the next case anew, then the end', () => {
  const despues = (caso: number, letras: string) => avanzar(jugar(caso, letras));
  expect(despues(0, 'C')).toEqual({ caso: 0, nodo: 1, permanencia: 85, riesgo: 15 });
  expect(despues(0, 'CB')).toEqual({ caso: 1, nodo: 0, permanencia: 75, riesgo: 25 });
  expect(despues(2, 'B')).toBeUndefined();
});
