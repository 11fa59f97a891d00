import { mensajeDe } from '../../../runtime/controles';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';

/** The server does not know who is asking, or lets others do this. */
export const negoLaSesion = (error: unknown): error is PeticionRechazada =>
  error instanceof PeticionRechazada && [401, 403].includes(error.estado);

/** Why it failed. A refusal without words is told by what it was and its status. */
export const motivoDe = (error: unknown, queFue: string): string =>
  mensajeDe(error, error instanceof PeticionRechazada ? `${queFue} (${error.estado})` : undefined);
