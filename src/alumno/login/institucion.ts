import { prepararInstitucion } from '../../signin/comun/institucion/preparar';
import { pedirInstituciones } from '../../signin/comun/institucion/selector';

export const prepararEscuela = () =>
  prepararInstitucion({
    idDelLogo: 'alumno-institution-logo',
    cargando: 'Cargando instituciones...',
    sinCoincidencias: 'No se encontraron instituciones coincidentes.',
    logo: '/IMG/logo-tesmor.png',
    detalle: ({ location, fullName }) => location || fullName || 'Plantel oficial',
    buscaEn: ['name', 'fullName', 'location', 'ciudad', 'estado', 'id'],
    pedirLista: pedirInstituciones,
  });
