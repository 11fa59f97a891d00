// The student's answers so far, and what follows from them.
import type { Pregunta, Respuesta, Seccion } from '../comun/datos/encuesta';

/** Chosen or written answers, by the question's id. */
export type Borrador = Record<string, string[]>;

export const ESCALA = ['Nada', 'Poco', 'Regular', 'Mucho', 'Totalmente'];

/** Writes an answer as the server takes it, by the question's kind. Other kinds can't be answered here. */
const ENVIO: Record<string, (elegidas: string[]) => Partial<Respuesta>> = {
  LIKERT: ([nota]) => ({ respuestaNumero: Number(nota) }),
  SELECCION: ([opcion]) => ({ respuestaOpcion: opcion }),
  OPCION_MULTIPLE: (opciones) => ({ respuestaOpcion: opciones.join(', ') }),
  TEXTO_LIBRE: ([escrito = '']) => ({ respuestaTexto: escrito.trim() }),
};

/** Takes in an answer. With several choices a press adds one or takes it back; otherwise it replaces the former one. */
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

/** Gives the stored answers that still fit the school's questions. */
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

/** Counts the questions, and the answers that are needed: four fifths, at least five, never more than can be given. */
export function cuentaDePreguntas(secciones: Seccion[]): { minimo: number; total: number } {
  const preguntas = secciones.flatMap((seccion) => seccion.preguntas);
  const contestables = preguntas.filter(({ tipo }) => ENVIO[tipo]).length;
  const total = preguntas.length;
  return { total, minimo: Math.min(contestables, Math.max(5, Math.ceil((total * 4) / 5))) };
}

export const primeraAbierta = (secciones: Seccion[], borrador: Borrador): { paso: number; id: string } | undefined =>
  secciones
    .flatMap(({ preguntas }, paso) => preguntas.map((pregunta) => ({ paso, pregunta })))
    .filter(({ pregunta }) => ENVIO[pregunta.tipo] && !estaContestada(borrador, pregunta))
    .map(({ paso, pregunta: { id } }) => ({ paso, id }))[0];
