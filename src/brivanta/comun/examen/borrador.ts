// Keeps answers and texts in the browser until the exam is graded: nobody need finish in one evening.
import { leerRegistro } from '../../../runtime/registro';
import { guardar, leerGuardado } from '../almacen';
import type { Respuestas } from './intentos';
import type { Pregunta } from './preguntas';

type Borrador = Record<string, string>;

type Parte = 'respuestas' | 'parte_a';

const claveDe = (parte: Parte, modulo: number, cuenta: string) =>
  `tesmor_curso_borrador_${parte}_m${modulo}::${cuenta}`;

/** Answers of participants who aren't known yet. They go with the page: the next one here may be somebody else. */
const sinCuenta = new Map<string, Borrador>();

function leer(parte: Parte, modulo: number, cuenta: string): Borrador {
  const clave = claveDe(parte, modulo, cuenta);
  return cuenta ? ((leerRegistro(leerGuardado(clave)) ?? {}) as Borrador) : (sinCuenta.get(clave) ?? {});
}

function conservar(parte: Parte, modulo: number, cuenta: string, borrador: Borrador): void {
  const clave = claveDe(parte, modulo, cuenta);
  if (cuenta) guardar(clave, JSON.stringify(borrador), '[Brivanta] Lo respondido solo vive en esta página:');
  else sinCuenta.set(clave, borrador);
}

/** Keeps the chosen texts by question, so that they fit no other exam. What another tab has kept stays. */
export function guardarRespuestas(modulo: number, cuenta: string, preguntas: Pregunta[], respuestas: Respuestas): void {
  const elegidas = preguntas.flatMap(({ idOriginal, opciones }, lugar) => {
    const elegida = opciones[respuestas[lugar] ?? -1];
    return elegida ? [[idOriginal, elegida.texto]] : [];
  });
  const antes = leer('respuestas', modulo, cuenta);
  conservar('respuestas', modulo, cuenta, { ...antes, ...Object.fromEntries(elegidas) });
}

function leerRespuestas(modulo: number, cuenta: string, preguntas: Pregunta[]): Respuestas {
  const elegidas = leer('respuestas', modulo, cuenta);
  return Object.fromEntries(
    preguntas.flatMap(({ idOriginal, opciones }, lugar) => {
      const opcion = opciones.findIndex(({ texto }) => texto === elegidas[idOriginal]);
      return opcion < 0 ? [] : [[lugar, opcion]];
    }),
  );
}

/** Gives the account's answers; `conAnonimas` adds those given here before anybody was known. */
export function respuestasEnCurso(
  modulo: number,
  cuenta: string,
  preguntas: Pregunta[],
  conAnonimas: boolean,
): Respuestas {
  const respuestas = {
    ...(conAnonimas && leerRespuestas(modulo, '', preguntas)),
    ...leerRespuestas(modulo, cuenta, preguntas),
  };
  if (conAnonimas) guardarRespuestas(modulo, cuenta, preguntas, respuestas);
  return respuestas;
}

export const leerParteA = (modulo: number, cuenta: string): Borrador => leer('parte_a', modulo, cuenta);

export const guardarParteA = (modulo: number, cuenta: string, campos: Borrador): void =>
  conservar('parte_a', modulo, cuenta, campos);
