// Dialogs between the grade button and the only attempt.
import { formatearFecha } from '../../../runtime/formato/fecha';
import { desplazarHasta } from '../../../runtime/movimiento';
import { siSeReprueba } from '../modulos';
import type { Examen, OpcionesDeExamen } from './examen';
import type { Intento } from './intentos';
import { textosDe } from './textos';

const decir = (...parrafos: string[]) => alert(parrafos.join('\n\n'));

/** Scrolls to a missing answer and focuses it. */
export function enfocar(lugar: HTMLElement | null | undefined): void {
  if (!lugar) return;
  lugar.focus({ preventScroll: true });
  desplazarHasta(lugar, 'center');
}

export function avisarDeIntentoUsado({ fecha, score }: Intento, opciones: OpcionesDeExamen): void {
  if (score === null) decir('Ya acreditaste este módulo en otro dispositivo.');
  else decir(...textosDe(opciones).yaUsado(formatearFecha(fecha, true), score));
}

/** Tells whether the exam is complete and its participant wants it graded. */
export function confirmarEnvio({ opciones, preguntasActivas, respuestas, participante }: Examen): boolean {
  const { nombre = '', email } = participante;
  const { faltanRespuestas, condiciones } = textosDe(opciones);
  if (!email) {
    decir('Inicia sesión en el curso para presentar el examen: el resultado queda a nombre de tu cuenta.');
    return false;
  }
  const abierta = preguntasActivas.findIndex((_, lugar) => respuestas[lugar] === undefined);
  if (abierta >= 0) {
    const respondidas = Object.keys(respuestas).length;
    decir(`Has respondido ${respondidas} de ${preguntasActivas.length} reactivos situacionales.`, faltanRespuestas);
    enfocar(document.querySelector<HTMLElement>(`#exam_q_card_${abierta} .exam-choice-btn`));
    return false;
  }
  return confirm(
    [
      `Protocolo de evaluación oficial TESMOR (${opciones.tituloModulo})`,
      `Participante: ${nombre} (${email})`,
      '',
      ...condiciones,
      `• Si no lo alcanzas, ${siSeReprueba(opciones.moduloId)}.`,
      '',
      '¿Deseas enviar tus respuestas y registrar tu calificación definitiva en tu cuenta TESMOR?',
    ].join('\n'),
  );
}
