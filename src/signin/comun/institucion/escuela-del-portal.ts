import { pedirInstituciones } from '../datos/instituciones';
import { prepararInstitucion } from './preparar';

/** Prepares the institution picker of a portal's own sign-in page. */
export const prepararEscuelaDelPortal = (idDelLogo: string) =>
  prepararInstitucion({
    idDelLogo,
    cargando: 'Cargando instituciones...',
    sinCoincidencias: 'No se encontraron instituciones coincidentes.',
    logo: '/IMG/logo-tesmor.png',
    detalle: ({ location, fullName }) => location || fullName || 'Plantel oficial',
    buscaEn: ['name', 'fullName', 'location', 'ciudad', 'estado', 'id'],
    pedirLista: pedirInstituciones,
  });
