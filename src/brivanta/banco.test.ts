import { describe, expect, test } from 'vitest';
import type { ReactivoDeBanco } from './comun/banco';
import { HORAS_DEL_CURSO, MODULOS } from './comun/modulos';
import { BANCO_REACTIVOS_MODULO1 } from './modulo1/banco';
import { CASOS_SIMULADOR } from './modulo1/casos';
import { BANCO_REACTIVOS_MODULO2 } from './modulo2/banco';
import { EXPEDIENTES_SANDBOX } from './modulo2/expedientes';
import { BANDAS, PESOS } from './modulo2/puntaje';
import { BANCO_REACTIVOS_MODULO3 } from './modulo3/banco';
import { BANCO_REACTIVOS_MODULO4 } from './modulo4/banco';
import { BANCO_REACTIVOS_MODULO5 } from './modulo5/banco';

interface Banco {
  modulo: number;
  banco: ReactivoDeBanco[];
  /** Each question has its topic and its case; the others begin with their number. */
  conCaso: boolean;
  /** Questions with four options; the others have three. */
  deCuatro?: (numero: number) => boolean;
  /** Texts that questions repeat from tables which may change, by the question's number. */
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

const expediente = (id: number) => {
  const encontrado = EXPEDIENTES_SANDBOX[id - 1];
  if (!encontrado) throw new Error(`There is no file ${id}`);
  return encontrado;
};
const cifras = (id: number) => {
  const { nombre, scoreEWS, diasSinAsistir } = expediente(id);
  return [nombre.split(' ')[0] ?? '', `${scoreEWS} puntos`, `${diasSinAsistir} días`];
};
const nota = (id: number, lugar: number) => expediente(id).detalleMaterias[lugar]?.calificacion.toFixed(1) ?? '';
const cuantos = (semaforo: string) => EXPEDIENTES_SANDBOX.filter((uno) => uno.semaforo === semaforo).length;
const banda = (lugar: number) => `(${BANDAS[lugar]?.desde}-${(BANDAS[lugar - 1]?.desde ?? 101) - 1})`;
const peso = (factor: string) => PESOS.find((uno) => uno.factor === factor);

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
  {
    modulo: 2,
    banco: BANCO_REACTIVOS_MODULO2,
    conCaso: true,
    repite: {
      6: [`rojo ${banda(0)}`],
      7: [`naranja ${banda(1)}`],
      8: [`amarillo ${banda(2)}`],
      9: [`verde ${banda(3)}`],
      11: [`suman ${peso('reprobadas')?.puntos} puntos`, `suma ${peso('conducta')?.puntos} como máximo`],
      12: [...cifras(1), `${expediente(1).asistenciaSTEM}% en Álgebra`],
      13: [...cifras(2), `${expediente(2).asistenciaGeneral}% de asistencia`],
      14: [...cifras(3), `${expediente(3).asistenciaSTEM}% de asistencia en Álgebra`],
      15: [...cifras(4), `tiene ${nota(4, 0)}`, `Inglés tiene ${nota(4, 3)}`],
      18: [
        `${cuantos('ROJO')} rojos, ${cuantos('NARANJA')} naranjas, ${cuantos('AMARILLO')} amarillos y ${cuantos('VERDE')} verdes`,
      ],
      21: cifras(9),
      22: cifras(5).slice(1),
      26: [`Suma ${peso('faltasSTEM')?.puntos} puntos`, `máximo con ${peso('faltasSTEM')?.tope}`],
      30: [`${horas(2)} más`, '20 de las 50 horas'],
    },
  },
  { modulo: 3, banco: BANCO_REACTIVOS_MODULO3, conCaso: false, repite: {} },
  {
    modulo: 4,
    banco: BANCO_REACTIVOS_MODULO4,
    conCaso: false,
    deCuatro: (numero) => numero <= 2,
    repite: { 20: [horas(4), '40 de las 50 horas (80%)', '«Mediador restaurativo con IA»'] },
  },
  {
    modulo: 5,
    banco: BANCO_REACTIVOS_MODULO5,
    conCaso: false,
    deCuatro: () => true,
    repite: { 30: [`${HORAS_DEL_CURSO} horas`] },
  },
];

const correcta = ({ opciones }: ReactivoDeBanco) => opciones.find((opcion) => opcion.correcta);
const largos = ({ opciones }: ReactivoDeBanco) => opciones.map(({ texto }) => texto.length);

describe.each(BANCOS)('the bank of module $modulo', ({ modulo, banco, conCaso, deCuatro = () => false, repite }) => {
  test('has 30 whole questions with one right option each', () => {
    expect(banco.map(({ id }) => id)).toEqual(Array.from({ length: 30 }, (_, lugar) => `m${modulo}_q${lugar + 1}`));
    for (const [lugar, reactivo] of banco.entries()) {
      const { id, contexto, casuistica, pregunta, opciones } = reactivo;
      expect([Boolean(contexto), Boolean(casuistica)], id).toEqual([conCaso, conCaso]);
      expect(pregunta, id).toMatch(conCaso ? /\?$/ : new RegExp(`^${lugar + 1}\\. .+\\?$`));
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
    const media = (textos: number[]) => textos.reduce((suma, largo) => suma + largo, 0) / textos.length;
    const deLasCorrectas = media(banco.map((reactivo) => correcta(reactivo)?.texto.length ?? 0));
    expect(Math.abs(deLasCorrectas / media(banco.flatMap(largos)) - 1)).toBeLessThan(0.06);
  });

  test.each(Object.entries(repite))('question %s repeats what its table says', (numero, dichos) => {
    const reactivo = banco[Number(numero) - 1];
    const leido = reactivo && [reactivo.contexto, reactivo.casuistica, correcta(reactivo)?.texto].join(' ');
    for (const dicho of dichos) expect(leido).toContain(dicho);
  });
});
