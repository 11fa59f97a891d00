import { normalizarTextoBusqueda } from '../../../../src/runtime/formato/busqueda';
import type { Alumno } from './datos';

const palabrasDe = (texto: string) => normalizarTextoBusqueda(texto).match(/[\p{L}\d]+/gu) ?? [];

/** Names a student so that nobody else can be meant: namesakes by their control number too. */
export const llamar = ({ Nombre_Completo, Nro_de_Control }: Alumno, todos: Alumno[]): string =>
  todos.filter((otro) => otro.Nombre_Completo === Nombre_Completo).length > 1
    ? `${Nombre_Completo} (${Nro_de_Control})`
    : Nombre_Completo;

/** Finds whom a text may mean: those of whose name, or number, it has the most words. */
export function nombrados(texto: string, alumnos: Alumno[]): Alumno[] {
  const dichas = new Set(palabrasDe(texto));
  const coinciden = ({ Nombre_Completo, Nro_de_Control }: Alumno) =>
    palabrasDe(`${Nombre_Completo} ${Nro_de_Control}`).filter((palabra) => palabra.length > 2 && dichas.has(palabra))
      .length;
  const mas = Math.max(0, ...alumnos.map(coinciden));
  return mas ? alumnos.filter((alumno) => coinciden(alumno) === mas) : [];
}

/** Finds the student whom the conversation was about last. A text that names many is about none of them. */
export function ultimoNombrado(dicho: string[], alumnos: Alumno[]): Alumno | undefined {
  for (const texto of dicho.toReversed()) {
    const completos = alumnos.filter(({ Nombre_Completo }) => texto.includes(Nombre_Completo));
    if (completos.length === 1) return completos[0];
  }
  return undefined;
}
