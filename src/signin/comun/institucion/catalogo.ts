import { DOMINIO, HOST_CENTRAL, INSTITUCION_PREDETERMINADA } from '../../../runtime/ajustes';
import type { Institucion } from '../datos/instituciones';

/** Institutions that a machine without a network can choose from. Part of each deployment's settings. */
export const CATALOGO: Institucion[] = [
  {
    id: INSTITUCION_PREDETERMINADA,
    name: 'ORVIC 318',
    fullName: 'Escuela Secundaria ORVIC 318',
    dominio: `${INSTITUCION_PREDETERMINADA}.${DOMINIO}`,
    location: 'Ciudad de México, CDMX',
    ciudad: 'Ciudad de México',
    estado: 'CDMX',
    logo: '/IMG/LOGO.png',
  },
  {
    id: 'tolmera',
    name: 'Colegio Tolmera',
    fullName: 'Colegio Tolmera',
    dominio: `tolmera.${DOMINIO}`,
    location: 'Puebla, Puebla',
    ciudad: 'Puebla',
    estado: 'Puebla',
    logo: '/IMG/LOGO.png',
  },
  {
    id: 'tesmor',
    name: 'Tesmor',
    fullName: 'Tesmor, servicio central',
    dominio: HOST_CENTRAL,
    location: 'Ciudad de México, CDMX',
    ciudad: 'Ciudad de México',
    estado: 'CDMX',
    logo: '/IMG/Logo_Principal.png',
  },
];
