import { mensajeDe } from '../../../runtime/controles';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';

/** Whether the server refused because it doesn't know who is asking, or lets only others do this. */
export const negoLaSesion = (error: unknown): error is PeticionRechazada =>
  error instanceof PeticionRechazada && [401, 403].includes(error.estado);

/** Says why something failed. A refusal without words is told by `queFue` and its status. */
export const motivoDe = (error: unknown, queFue: string): string =>
  mensajeDe(error, error instanceof PeticionRechazada ? `${queFue} (${error.estado})` : undefined);
