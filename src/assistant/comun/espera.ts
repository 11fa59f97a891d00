// The mark that stands under a question until its answer takes its place.

export interface Espera {
  tipo: 'espera';
  /** What people read there meanwhile. */
  dice?: string;
}

export const nuevaEspera = (dice?: string): Espera => ({ tipo: 'espera', dice });

export const espera = (mensaje: object): mensaje is Espera => 'tipo' in mensaje && mensaje.tipo === 'espera';

/** Puts what has come in the place of its own mark. Where that is gone, the conversation was begun afresh: it is dropped. */
export const enSuLugar = <Mensaje extends object>(
  mensajes: (Mensaje | Espera)[],
  marca: Espera,
  ...llegados: Mensaje[]
): (Mensaje | Espera)[] => mensajes.flatMap((mensaje) => (mensaje === marca ? llegados : [mensaje]));
