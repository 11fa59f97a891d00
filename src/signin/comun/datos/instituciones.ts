import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, type Registro, sinNulos, texto } from '../../../runtime/registro';

/** One school as the service lists it. */
export interface Institucion {
  id: string;
  name?: string;
  fullName?: string;
  dominio?: string;
  domain?: string;
  location?: string;
  ciudad?: string;
  estado?: string;
  logo?: string;
  isDemo?: boolean;
}

const leerInstitucion = (cruda: Registro): Institucion => ({ ...sinNulos(cruda), id: texto(cruda, 'id') });

/** The list that the server gives everybody. */
export const pedirInstituciones = (servidor = '', plazo?: number): Promise<Institucion[]> =>
  pedir(`${servidor}/api/tenants`, { plazo, leer: ({ tenants }) => listaDe(tenants, leerInstitucion) });
