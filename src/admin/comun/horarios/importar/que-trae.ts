// A file names some hours of a class's week. Whether the class keeps the others, only the person knows.
import { html } from 'lit-html';
import { elegirEntre } from '../../../../runtime/avisos/elegir-entre';
import { nombrarGrupoYTurno } from '../../../../runtime/formato/grado';
import { enumerar, pluralizar } from '../../../../runtime/formato/texto';
import type { Existente, Reemplazo } from '../../datos/importacion-horarios';

/** "Biología, lunes de 07:00 a 07:50; Física, martes de 07:00 a 07:50 y 6 más". What several classes have stands there once. */
export const nombrar = (existentes: readonly Existente[]): string =>
  enumerar([...new Set(existentes.map(({ nombre }) => nombre))], 4, '; ');

/**
 * Gives what makes way for a file: what stands at its hours, and for a whole week the rest, too. Gives nothing where the
 * person goes back to the file.
 */
export async function elegirLoQueCede(
  grupos: readonly Reemplazo[],
  [una, varias]: readonly [una: string, varias: string],
): Promise<Existente[] | undefined> {
  const reemplazadas = grupos.flatMap((grupo) => grupo.reemplazadas);
  const conOtras = grupos.filter(({ nuevas, restantes }) => nuevas && restantes.length);
  if (!conOtras.length) return reemplazadas;
  const otras = conOtras.flatMap(({ restantes }) => restantes);
  const nuevas = conOtras.reduce((suma, grupo) => suma + grupo.nuevas, 0);
  const quedan = (cuantas: number) => `${cuantas === 1 ? 'queda' : 'quedan'} ${pluralizar(cuantas, una, varias)}`;
  const lasOtras = otras.length === 1 ? 'la otra' : `las otras ${otras.length}`;
  const cedenOtras = await elegirEntre<readonly Existente[]>({
    titulo: '¿Qué trae el archivo?',
    contenido: html`En <b>${enumerar(conOtras.map(nombrarGrupoYTurno))}</b> ya hay también: ${nombrar(otras)}`,
    respuestas: [
      { valor: otras, significa: 'La semana completa', resulta: `${quedan(nuevas)}, sin ${lasOtras}` },
      { valor: [], significa: 'Solo una parte', resulta: `${quedan(nuevas + otras.length)}, con ${lasOtras}` },
    ],
    cancelar: 'Revisar más',
  });
  return cedenOtras && [...reemplazadas, ...cedenOtras];
}
