import { describe, expect, test } from 'vitest';
import type { ReactivoDeBanco } from './comun/banco';
import { MODULOS } from './comun/modulos';
import { BANCO_REACTIVOS_MODULO1 } from './modulo1/banco';
import { CASOS_SIMULADOR } from './modulo1/casos';

interface Banco {
  modulo: number;
  banco: ReactivoDeBanco[];
  /** Each question has its topic and its case. */
  conCaso: boolean;
  /** Questions with four options; the others have three. */
  deCuatro?: (lugar: number) => boolean;
  /** What the right answers repeat of tables that may change: how they write it, by the question's number. */
  repite: Record<number, string[]>;
}

const primeraOpcion = (caso: number) => {
  const opcion = CASOS_SIMULADOR[caso]?.nodos[0].opciones[0];
  if (!opcion) throw new Error(`Case ${caso} has no choices`);
  return opcion;
};
const mueve = (puntos: number) => `${puntos < 0 ? 'baja' : 'sube'} ${Math.abs(puntos)}`;
const permanencia = (caso: number) => `permanencia ${mueve(primeraOpcion(caso).impactoPermanencia)}`;
const riesgo = (caso: number) => `riesgo ${mueve(primeraOpcion(caso).impactoRiesgo)}`;

const horas = (modulo: number) => `${MODULOS[modulo - 1]?.horas} horas`;

const BANCOS: Banco[] = [
  {
    modulo: 1,
    banco: BANCO_REACTIVOS_MODULO1,
    conCaso: true,
    repite: {
      5: [permanencia(0), riesgo(0)],
      9: [permanencia(1)],
      10: [permanencia(2), riesgo(2)],
      28: [horas(1)],
    },
  },
];

const correcta = ({ opciones }: ReactivoDeBanco) => opciones.find((opcion) => opcion.correcta);
const largos = ({ opciones }: ReactivoDeBanco) => opciones.map(({ texto }) => texto.length);

describe.each(BANCOS)('the bank of module $modulo', ({ modulo, banco, conCaso, deCuatro = () => false, repite }) => {
  test('has 30 whole questions with one right option each', () => {
    expect(banco.map(({ id }) => id)).toEqual(Array.from({ length: 30 }, (_, lugar) => `m${modulo}_q${lugar + 1}`));
    for (const [lugar, reactivo] of banco.entries()) {
      const { id, contexto, casuistica, pregunta, opciones } = reactivo;
      expect([Boolean(contexto), Boolean(casuistica), pregunta !== ''], id).toEqual([conCaso, conCaso, true]);
      expect(opciones, id).toHaveLength(deCuatro(lugar + 1) ? 4 : 3);
      expect(
        opciones.filter((opcion) => opcion.correcta),
        id,
      ).toHaveLength(1);
      expect(new Set(opciones.map(({ texto }) => texto)).size, id).toBe(opciones.length);
      expect(
        opciones.every(({ texto, justificacion }) => texto && justificacion),
        id,
      ).toBe(true);
    }
  });

  test('does not give the right option away by its length', () => {
    for (const reactivo of banco)
      expect(Math.min(...largos(reactivo)) / Math.max(...largos(reactivo)), reactivo.id).toBeGreaterThan(0.7);
    const lugarPorLargo = (compara: (...largos: number[]) => number) =>
      banco.filter((reactivo) => correcta(reactivo)?.texto.length === compara(...largos(reactivo))).length;
    expect(lugarPorLargo(Math.max)).toBeLessThanOrEqual(15);
    expect(lugarPorLargo(Math.min)).toBeLessThanOrEqual(15);
  });

  test.each(Object.entries(repite))('question %s repeats what its table says', (numero, dichos) => {
    const reactivo = banco[Number(numero) - 1];
    for (const dicho of dichos) expect(reactivo && correcta(reactivo)?.texto).toContain(dicho);
  });
});
