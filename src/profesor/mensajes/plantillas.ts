/** Templates for frequent messages. The words in brackets are for teachers to replace. */
const PLANTILLAS: Record<string, (alumno: string) => string> = {
  CITATORIO: (alumno) =>
    `Estimado tutor, se solicita atentamente su presencia en el plantel el día [Fecha] a las [Hora] para tratar asuntos relacionados con el desempeño académico de ${alumno}. Agradecemos su puntual asistencia.`,
  FELICITACION: (alumno) =>
    `Estimado tutor, es un gusto informarle que ${alumno} ha mostrado un excelente desempeño, participación y compromiso en clase. ¡Felicidades por su constancia y esfuerzo!`,
  INASISTENCIA: (alumno) =>
    `Estimado tutor, le informamos que ${alumno} ha presentado inasistencias en nuestras últimas sesiones. Le solicitamos de favor comunicarse con la institución o justificar las faltas a la brevedad.`,
  CONDUCTA: (alumno) =>
    `Estimado tutor, le escribo para comentarle una situación de conducta observada en clase con ${alumno}. Solicito su valioso apoyo en casa para dialogar y reforzar la disciplina y el trabajo en equipo.`,
  DESEMPENO: (alumno) =>
    `Buenas tardes estimado tutor, le informo sobre el desempeño académico y participación en clase de ${alumno}.`,
};

/** Selects the next of those words in a message, for typing to replace it. Gives it, if one is left. */
export function elegirHueco(caja: HTMLTextAreaElement): string | undefined {
  const hueco = caja.value.match(/\[(Fecha|Hora)\]/);
  if (!hueco) return undefined;
  caja.setSelectionRange(hueco.index ?? 0, (hueco.index ?? 0) + hueco[0].length);
  caja.focus();
  return hueco[0];
}

/** Gives a template's text by its name. Anything that is no template's name is given back as it is. */
export function textoDePlantilla(nombre: string, alumno: string): string {
  const clave = nombre.trim().toUpperCase();
  return Object.hasOwn(PLANTILLAS, clave) ? (PLANTILLAS[clave]?.(alumno) ?? '') : nombre.trim();
}
