import { RESPONSABLE_DE_VELMAR } from '../../../runtime/ajustes';

export type OwnerFact = keyof typeof RESPONSABLE_DE_VELMAR;

/** Names of the facts, which stand in the text where a deployment has left them out. */
const NAMES: Record<OwnerFact, string> = {
  titular: 'nombre o razón social del responsable',
  registroDeMarca: 'registro de marca',
  domicilio: 'domicilio y jurisdicción del responsable',
  correoDePrivacidad: 'correo de contacto sobre privacidad',
  correoArco: 'correo para solicitudes ARCO',
};

/** Gives a fact about who answers for the data, and its name for where it is still to be written. */
export const ownerFact = (fact: OwnerFact) => ({ given: RESPONSABLE_DE_VELMAR[fact], missing: NAMES[fact] });
