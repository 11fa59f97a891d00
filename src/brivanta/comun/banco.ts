export const LETRAS = 'ABCD';

/** A question of a module's bank. Banks hold 30, with the ids `m<module>_q1` to `m<module>_q30` in this order. */
export interface ReactivoDeBanco {
  id: string;
  /** Topic, in two or three words. */
  contexto?: string;
  /** Case at a school, if the question is about one. */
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
  /** Takes the place of a missing `justificacion`. */
  explicacion?: string;
}
