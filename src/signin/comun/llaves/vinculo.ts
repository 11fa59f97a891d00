import { CLAVE } from '../../../runtime/sesion/claves';
import { borrarLocal, guardarLocal, leerLocal } from '../../../runtime/sesion/local';

interface Vinculo {
  /** The key that was made on this device. */
  id?: string;
  /** Keys with which the device may answer, also without a network. */
  permitidas?: readonly object[];
}

/** Remembers in this browser that the device holds a key of the account. What isn't given stays as it was. */
export function anotarVinculo({ id, permitidas }: Vinculo = {}): void {
  guardarLocal(CLAVE.llaveRegistrada, 'true');
  if (id) guardarLocal(CLAVE.idLlave, id);
  if (permitidas) guardarLocal(CLAVE.llavesPermitidas, JSON.stringify(permitidas));
}

/** Tells whether this browser remembers a key. */
export const hayVinculo = (): boolean => leerLocal(CLAVE.llaveRegistrada) === 'true';

export function olvidarVinculo(): void {
  for (const clave of [CLAVE.llaveRegistrada, CLAVE.idLlave, CLAVE.llavesPermitidas]) borrarLocal(clave);
}

/** Gives the form in which a key of this very device is asked for later. */
export const comoPermitida = (id: string) => ({ id, type: 'public-key', transports: ['internal'] });
