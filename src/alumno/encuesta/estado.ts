// What a student has answered so far, and what follows from it.
import type { Pregunta, Respuesta, Seccion } from '../comun/datos/encuesta';

/** What was chosen or written for each question, by its id. */
export type Borrador = Record<string, string[]>;

export const ESCALA = ['Nada', 'Poco', 'Regular', 'Mucho', 'Totalmente'];

/** What the server gets of an answer, by the question's kind. Any other kind can't be answered here. */
const ENVIO: Record<string, (elegidas: string[]) => Partial<Respuesta>> = {
  LIKERT: ([nota]) => ({ respuestaNumero: Number(nota) }),
  SELECCION: ([opcion]) => ({ respuestaOpcion: opcion }),
  OPCION_MULTIPLE: (opciones) => ({ respuestaOpcion: opciones.join(', ') }),
  TEXTO_LIBRE: ([escrito = '']) => ({ respuestaTexto: escrito.trim() }),
};

/** A press on one of several choices adds it or takes it back; everything else replaces what was there. */
export function responder(borrador: Borrador, { id, tipo, opciones }: Pregunta, valor: string): Borrador {
  const antes = borrador[id] ?? [];
  const elegidas =
    tipo === 'OPCION_MULTIPLE' ? opciones.filter((una) => antes.includes(una) !== (una === valor)) : [valor];
  return { ...borrador, [id]: elegidas };
}

function admite({ tipo, opciones }: Pregunta, valor: unknown): valor is string {
  if (typeof valor !== 'string') return false;
  return tipo === 'TEXTO_LIBRE' || (tipo === 'LIKERT' ? /^[1-5]$/.test(valor) : opciones.includes(valor));
}

/** What of a stored draft still answers the survey as the school asks it now. */
export const vigente = (borrador: Record<string, unknown>, secciones: Seccion[]): Borrador =>
  Object.fromEntries(
    secciones
      .flatMap(({ preguntas }) => preguntas)
      .map((pregunta) => [pregunta.id, [borrador[pregunta.id]].flat().filter((valor) => admite(pregunta, valor))]),
  );

const estaContestada = (borrador: Borrador, { id }: Pregunta) => Boolean(borrador[id]?.join('').trim());

export const paraEnviar = (secciones: Seccion[], borrador: Borrador): Respuesta[] =>
  secciones.flatMap((seccion) =>
    seccion.preguntas
      .filter((pregunta) => ENVIO[pregunta.tipo] && estaContestada(borrador, pregunta))
      .map(({ id, tipo }) => ({
        seccion: seccion.id,
        preguntaId: id,
        tipo,
        ...ENVIO[tipo]?.(borrador[id] ?? []),
      })),
  );

/** How many answers the school asks for: four fifths, at least five, never more than can be given. */
export function cuentaDePreguntas(secciones: Seccion[]): { minimo: number; total: number } {
  const preguntas = secciones.flatMap((seccion) => seccion.preguntas);
  const contestables = preguntas.filter(({ tipo }) => ENVIO[tipo]).length;
  const total = preguntas.length;
  return { total, minimo: Math.min(contestables, Math.max(5, Math.ceil((total * 4) / 5))) };
}

/** Where the first question stands that waits for an answer. */
export const primeraAbierta = (secciones: Seccion[], borrador: Borrador): { paso: number; id: string } | undefined =>
  secciones
    .flatMap(({ preguntas }, paso) => preguntas.map((pregunta) => ({ paso, pregunta })))
    .filter(({ pregunta }) => ENVIO[pregunta.tipo] && !estaContestada(borrador, pregunta))
    .map(({ paso, pregunta: { id } }) => ({ paso, id }))[0];
