// Gives feedback on the units' questions to practise on. Nothing of them is kept, counted or sent.
import { desmarcarOpciones, marcarOpcion, mostrarRetroalimentacion } from './retroalimentacion';

/**
 * The heading is shown bold, with the text after it in the same paragraph.
 */
type Respuesta = [encabezado: string, texto: string];

/** Feedback by module, the same for all of its questions. Module 5 has none. */
const RESPUESTAS: Record<number, { bien: Respuesta; mal: Respuesta }> = {
  1: {
    bien: ['¡Correcto!', 'Esta respuesta se alinea con la evidencia pedagógica del modelo de permanencia.'],
    mal: [
      'Respuesta incorrecta:',
      'Revisa el texto de la lectura y reflexiona sobre el carácter multifactorial de la deserción.',
    ],
  },
  2: {
    bien: ['¡Correcto!', 'Tu respuesta coincide con el principio técnico y pedagógico del Modelo ABC.'],
    mal: ['Respuesta incorrecta:', 'Revisa el texto sobre telemetría y calibración de umbrales.'],
  },
  3: {
    bien: ['¡Exacto!', 'Esta respuesta se apega al principio de distribución equilibrada de recursos MTSS.'],
    mal: ['Respuesta incorrecta:', 'Revisa la pirámide MTSS y la dosificación de la intervención por severidad.'],
  },
  4: {
    bien: [
      '¡Excelente comprensión socioafectiva!',
      'La opción B ejemplifica con precisión el cuadrante restaurativo («CON»): no juzga de entrada, indaga la dificultad real y convoca al estudiante a buscar soluciones conjuntas con alto control y alto apoyo.',
    ],
    mal: [
      'Respuesta incorrecta.',
      'La opción A es punitiva (hacer «A», culpabiliza y avergüenza) y la opción C es permisiva (hacer «PARA», encubre la falta sin resolver el rezago formativo). La respuesta restaurativa es la B.',
    ],
  },
};

/** Module whose questions take one answer each. */
const ES_DE_UN_INTENTO = 4;

/**
 * The first call fixes the module and returns the handler for a click, so escucharReactivos needs
 * no module number. A question's id leads to its box: m1_lectura1 writes into m1_lectura1_fb.
 */
export const evaluarReactivoDe =
  (modulo: number) =>
  (boton: HTMLElement, esCorrecta: boolean, id: string): void => {
    const caja = document.getElementById(`${id}_fb`);
    const respuestas = RESPUESTAS[modulo];
    // Clears an earlier choice before the new one is marked, or both would stay coloured.
    // Searching only the button's parent leaves the other questions' marks alone.
    desmarcarOpciones(boton.parentElement);
    // In a module without feedback, such as 5, a click ends here with nothing marked.
    if (!caja || !respuestas) return;
    marcarOpcion(boton, esCorrecta);
    // The feedback of this module names the right option, so the buttons are disabled whether the
    // answer was right or wrong. Elsewhere people may choose again.
    if (modulo === ES_DE_UN_INTENTO)
      for (const opcion of boton.parentElement?.querySelectorAll('button') ?? []) opcion.disabled = true;
    const [encabezado, texto] = esCorrecta ? respuestas.bien : respuestas.mal;
    mostrarRetroalimentacion(caja, { bien: esCorrecta, encabezado, texto });
  };

/**
 * Binds the buttons that are on the page at the time of the call, so the questions have to be
 * there first.
 */
export function escucharReactivos(evaluar: ReturnType<typeof evaluarReactivoDe>): void {
  // data-correcta has no value and reads as an empty string, which is falsy; hence the comparison
  // with undefined.
  for (const boton of document.querySelectorAll<HTMLElement>('.choice-btn[data-reactivo]'))
    boton.addEventListener('click', () =>
      evaluar(boton, boton.dataset.correcta !== undefined, boton.dataset.reactivo ?? ''),
    );
}
