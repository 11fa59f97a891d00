import type { OpcionesDialogo } from '../avisos/dialogo';
import type { Aplazada } from './cola';

/** Gives the dialog for what became of a capture. Where the server has said why it waits, the dialog says so. */
export const avisoDe = <Como extends string>(
  avisos: Record<Como | 'sin respuesta', OpcionesDialogo>,
  desenlace: Como | Aplazada,
): OpcionesDialogo =>
  typeof desenlace === 'string'
    ? avisos[desenlace]
    : {
        ...avisos['sin respuesta'],
        texto: `${desenlace.aplazada} Quedó guardado en tu dispositivo y se enviará después.`,
      };
