import { RESPONSABLE_DE_VELMAR } from '../../../runtime/ajustes';

export type OwnerFact = keyof typeof RESPONSABLE_DE_VELMAR;

/** What to ask for where the deployment has left it out. */
const NAMES: Record<OwnerFact, string> = {
  titular: 'nombre o razón social del responsable',
  registroDeMarca: 'registro de marca',
  domicilio: 'domicilio y jurisdicción del responsable',
  correoDePrivacidad: 'correo de contacto sobre privacidad',
  correoArco: 'correo para solicitudes ARCO',
};

/** Of whoever answers for the data: what the legal texts say, or what is still to be written. */
export const ownerFact = (fact: OwnerFact) => ({ given: RESPONSABLE_DE_VELMAR[fact], missing: NAMES[fact] });
