import { DOMINIO, ESCUELAS, HOST_CENTRAL } from '../../../runtime/ajustes';
import type { Institucion } from '../datos/instituciones';

/** The service's schools, for where no server lists them. */
export const PLANTELES = ESCUELAS.map(({ id, nombre, nombreCompleto, ciudad, estado }) => ({
  id,
  name: nombre,
  fullName: nombreCompleto,
  dominio: `${id}.${DOMINIO}`,
  location: `${ciudad}, ${estado}`,
  ciudad,
  estado,
  logo: '/IMG/LOGO.png',
}));

/** Institutions that a machine without a network can choose from. */
export const CATALOGO: Institucion[] = [
  ...PLANTELES,
  {
    id: 'tesmor',
    name: 'Tesmor',
    fullName: 'Tesmor, servicio central',
    dominio: HOST_CENTRAL,
    logo: '/IMG/Logo_Principal.png',
  },
];
