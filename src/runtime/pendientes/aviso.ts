import type { OpcionesDialogo } from '../avisos/dialogo';
import type { Aplazada } from './cola';

/** What authors read of an outcome. Where the server has said why something waits, they read that. */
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
