// What stands between the grade button and the only attempt.
import { formatearFecha } from '../../runtime/formato/fecha';
import { desplazarHasta } from '../../runtime/movimiento';
import type { Participante } from './datos/sesion';
import type { Pregunta } from './examen';
import type { Intento, Respuestas } from './intentos';
import { siSeReprueba } from './modulos';

const decir = (...parrafos: string[]) => alert(parrafos.join('\n\n'));

/** Brings what is missing into view, ready to be filled in. */
export function enfocar(lugar: HTMLElement | null | undefined): void {
  if (!lugar) return;
  lugar.focus({ preventScroll: true });
  desplazarHasta(lugar, 'center');
}

export interface TextosDeEnvio {
  /** Says that the attempt has been used. */
  yaUsado: (fecha: string, score: number) => string[];
  faltanRespuestas: string;
  titulo: string;
  /** What the participant is about to do, and its conditions: the last one is the score that it takes. */
  condiciones: string[];
}

interface Envio {
  modulo: number;
  preguntas: Pregunta[];
  respuestas: Respuestas;
  /** Whose exam it is. */
  participante: Participante;
  textos: TextosDeEnvio;
}

export function avisarSiYaSeUso(intento: Intento | null, textos: TextosDeEnvio): boolean {
  if (intento?.score === null) decir('Ya acreditaste este módulo en otro dispositivo.');
  else if (intento) decir(...textos.yaUsado(formatearFecha(intento.fecha, true), intento.score));
  return intento !== null;
}

/** Whether the exam is complete and its participant wants it graded. */
export function confirmarEnvio({ modulo, preguntas, respuestas, participante, textos }: Envio): boolean {
  const { nombre = '', email } = participante;
  if (!email) {
    decir('Inicia sesión en el curso para presentar el examen: el resultado queda a nombre de tu cuenta.');
    return false;
  }
  const abierta = preguntas.findIndex((_, lugar) => respuestas[lugar] === undefined);
  if (abierta >= 0) {
    const respondidas = Object.keys(respuestas).length;
    decir(`Has respondido ${respondidas} de ${preguntas.length} reactivos situacionales.`, textos.faltanRespuestas);
    enfocar(document.querySelector<HTMLElement>(`#exam_q_card_${abierta} .exam-choice-btn`));
    return false;
  }
  return confirm(
    [
      textos.titulo,
      `Participante: ${nombre} (${email})`,
      '',
      ...textos.condiciones,
      `• Si no lo alcanzas, ${siSeReprueba(modulo)}.`,
      '',
      '¿Deseas enviar tus respuestas y registrar tu calificación definitiva en tu cuenta TESMOR?',
    ].join('\n'),
  );
}
