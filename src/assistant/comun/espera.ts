// The mark that stands under a question until its answer takes its place.

export interface Espera {
  tipo: 'espera';
  /** Text that people read there meanwhile. */
  dice?: string;
  /** Text for the next page, when they leave before the answer has come. */
  alSalir?: string;
}

export const nuevaEspera = (textos: Omit<Espera, 'tipo'> = {}): Espera => ({ tipo: 'espera', ...textos });

export const espera = (mensaje: object): mensaje is Espera => 'tipo' in mensaje && mensaje.tipo === 'espera';

/** Whether what was asked in these words waits for its answer: a second tap asks nothing new. */
export const yaSePregunta = <Mensaje extends { texto: string }>(
  mensajes: (Mensaje | Espera)[],
  pregunta: string,
): boolean =>
  mensajes.some((mensaje, lugar) => {
    const anterior = mensajes[lugar - 1];
    return espera(mensaje) && anterior && !espera(anterior) && anterior.texto === pregunta;
  });

/** Puts what has come in its mark's place. Without the mark the conversation was begun afresh, and it is dropped. */
export const enSuLugar = <Mensaje extends object>(
  mensajes: (Mensaje | Espera)[],
  marca: Espera,
  ...llegados: Mensaje[]
): (Mensaje | Espera)[] => mensajes.flatMap((mensaje) => (mensaje === marca ? llegados : [mensaje]));
