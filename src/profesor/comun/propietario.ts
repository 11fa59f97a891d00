import { INSTITUCION_PREDETERMINADA } from '../../runtime/ajustes';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import { idDelProfesor } from '../../runtime/sesion/profesor-actual';

export interface Propietario {
  tenant: string;
  /** Empty when the session does not name its teacher. */
  profesor: string;
}

export const propietarioActual = (): Propietario => ({
  tenant: leerLocal(CLAVE.institucion) || INSTITUCION_PREDETERMINADA,
  profesor: idDelProfesor(),
});

/** Tells whether stored data is this teacher's. Data without a teacher is everybody's: hidden, it could get lost. */
export const esDe = ({ tenant, profesor }: Propietario, suya: Partial<Propietario>): boolean =>
  (!suya.tenant || suya.tenant === tenant) && (!suya.profesor || !profesor || suya.profesor === profesor);
