/** How an exam and the exercises name a question's options. */
export const LETRAS = 'ABCD';

/** A question of a module's bank. Banks hold 30, with the ids `m<module>_q1` to `m<module>_q30` in this order. */
export interface ReactivoDeBanco {
  id: string;
  /** Topic, in two or three words. */
  contexto?: string;
  /** What happens at a school, where the question is about that. */
  casuistica?: string;
  pregunta: string;
  opciones: OpcionDeBanco[];
}

interface OpcionDeBanco {
  texto: string;
  /** One option of each question is right. */
  correcta?: boolean;
  /** Why it is right or wrong; read after the attempt. */
  justificacion?: string;
  /** Read where there is no `justificacion`. */
  explicacion?: string;
}
