// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { clasesDe, plantel } from './clases-de-prueba';
import { inventarLista } from './listas-de-prueba';

const CUANTAS = 1200;

/** Lists that are read wrongly as yet, by their numbers: whose class it is, and which one is read. */
const CONOCIDAS: Record<string, string[]> = {
  // A subject stands in the names' place, and the head's class where everybody has his own: "ÉTICA", "2026-2027", "3° A".
  2098: ['Tercero D Vespertino: Segundo D Vespertino'],
  // Beside a subject, a group that is a mere number looks like a student's: "HISTORIA II", "1-1", or "101", "HISTORIA II".
  3350: ['2do Sem 1 Matutino: 1er Sem 1 Matutino'],
  7757: [
    '2do Sem 2 Matutino: ? 1 Matutino',
    '2do Sem 2 Vespertino: ? 1 Vespertino',
    '6to Sem 3 Matutino: ? 1 Matutino',
  ],
};

/** Reads a list. Gives what is wrong in it, and whether the office is asked about a class. */
async function probar(numero: number): Promise<{ fallas: string[]; pregunta: boolean }> {
  const { filas, escuela, clases } = inventarLista(numero);
  const { grupos, turnos, grados } = escuela;
  const suya = plantel(grupos.join(', '), turnos.join(', '), grados.join(', '));
  const leidos = await clasesDe(filas, suya, 'csv').catch(() => []);
  const leidas = new Map(leidos.map(({ alumno, clase }) => [alumno, clase]));
  const fallas = [...clases].map(([alumno, clase]) => {
    const leida = leidas.get(alumno);
    if (!leida) return `falta ${alumno}`;
    return new RegExp(`^${leida.replaceAll('?', '.+')}$`).test(clase) ? '' : `${clase}: ${leida}`;
  });
  return { fallas: [...new Set(fallas)].filter(Boolean), pregunta: [...leidas.values()].join().includes('?') };
}

function escribirLista(numero: string, fallas: readonly string[] = []): string {
  const filas = inventarLista(Number(numero)).filas.map((fila) => fila.join(' | '));
  return [`List ${numero}`, ...filas, '', ...fallas].join('\n');
}

test('in made-up lists nobody is missing, and nobody gets unasked into another class than his head says', async () => {
  const numeros = new Set([...Array(CUANTAS).keys(), ...Object.keys(CONOCIDAS).map(Number)]);
  const conFallas: typeof CONOCIDAS = {};
  let preguntas = 0;
  for (const numero of numeros) {
    const { fallas, pregunta } = await probar(numero);
    if (fallas.length) conFallas[numero] = fallas;
    if (pregunta) preguntas++;
  }
  const nuevas = Object.keys(conFallas).filter((numero) => `${conFallas[numero]}` !== `${CONOCIDAS[numero]}`);
  const escritas = nuevas.slice(0, 5).map((numero) => escribirLista(numero, conFallas[numero]));
  expect(conFallas, escritas.join('\n\n')).toEqual(CONOCIDAS);
  expect(preguntas / CUANTAS).toBeLessThan(0.08);
});
