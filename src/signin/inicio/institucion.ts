import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { pedirInstituciones } from '../comun/datos/instituciones';
import { prepararInstitucion } from '../comun/institucion/preparar';

export const prepararEscuela = () =>
  prepararInstitucion({
    idDelLogo: 'login-institution-logo',
    cargando: 'Cargando instituciones...',
    sinCoincidencias: 'No se encontraron instituciones coincidentes.',
    logo: '/IMG/logo-tesmor.png',
    detalle: ({ dominio, location, fullName }) => dominio || location || fullName || 'Plantel oficial',
    marca: ({ id, isDemo }) => (id === 'prueba' || isDemo === true) && 'Modo demo',
    buscaEn: ['name', 'fullName', 'dominio', 'location', 'ciudad', 'estado', 'id'],
    pedirLista: pedirInstituciones,
    alElegir: ({ nombre }) => mostrarNotificacion(`Conectado a ${nombre}`, 'success'),
  });
