// Until an exam is graded, the tab keeps what its participant has answered and written: reloading costs nobody an hour.
import { leerRegistro } from '../../runtime/registro';
import type { Pregunta } from './examen';
import type { Respuestas } from './intentos';

type Borrador = Record<string, string>;

const claveDe = (que: 'respuestas' | 'parte_a', modulo: number, cuenta: string) =>
  `tesmor_curso_borrador_${que}_m${modulo}::${cuenta}`;

function leer(clave: string): Borrador {
  try {
    return (leerRegistro(sessionStorage.getItem(clave) ?? '') ?? {}) as Borrador;
  } catch {
    return {};
  }
}

function guardar(clave: string, borrador: Borrador): void {
  try {
    sessionStorage.setItem(clave, JSON.stringify(borrador));
  } catch (error) {
    console.warn('[Brivanta] Lo respondido solo vive en esta página:', error);
  }
}

/** By question and text of the option: they hold for no others. */
export function guardarRespuestas(modulo: number, cuenta: string, preguntas: Pregunta[], respuestas: Respuestas): void {
  const elegidas = preguntas.flatMap(({ idOriginal, opciones }, lugar) => {
    const elegida = opciones[respuestas[lugar] ?? -1];
    return elegida ? [[idOriginal, elegida.texto]] : [];
  });
  guardar(claveDe('respuestas', modulo, cuenta), Object.fromEntries(elegidas));
}

function leerRespuestas(modulo: number, cuenta: string, preguntas: Pregunta[]): Respuestas {
  const elegidas = leer(claveDe('respuestas', modulo, cuenta));
  return Object.fromEntries(
    preguntas.flatMap(({ idOriginal, opciones }, lugar) => {
      const opcion = opciones.findIndex(({ texto }) => texto === elegidas[idOriginal]);
      return opcion < 0 ? [] : [[lugar, opcion]];
    }),
  );
}

/** What this account has answered; on request also what was answered here before anybody was known. */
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

export const leerParteA = (modulo: number, cuenta: string): Borrador => leer(claveDe('parte_a', modulo, cuenta));

export const guardarParteA = (modulo: number, cuenta: string, campos: Borrador): void =>
  guardar(claveDe('parte_a', modulo, cuenta), campos);
