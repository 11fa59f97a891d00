import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { sesionLista } from '../../runtime/sesion/hidratacion';
import { boton } from '../comun/controles';
import { detectEnvironment, hayInstitucionGuardada } from '../comun/institucion/entorno';
import { updateTenantBadgeUI } from '../comun/institucion/insignia';
import { type PaginaConSelector, pedirInstituciones, prepararSelector } from '../comun/institucion/selector';

const SELECTOR: PaginaConSelector = {
  cargando: 'Cargando instituciones...',
  sinCoincidencias: 'No se encontraron instituciones coincidentes.',
  logo: '/IMG/logo-tesmor.png',
  detalle: ({ dominio, location, fullName }) => dominio || location || fullName || 'Plantel oficial',
  marca: ({ id, isDemo }) => (id === 'prueba' || isDemo === true) && 'Modo demo',
  buscaEn: ['name', 'fullName', 'dominio', 'location', 'ciudad', 'estado', 'id'],
  pedirLista: pedirInstituciones,
  alElegir({ nombre }) {
    updateTenantBadgeUI('login-institution-logo');
    mostrarNotificacion(`Conectado a ${nombre}`, 'success');
  },
};

/** People choose their school where the page's address doesn't name it. */
export async function prepararInstitucion(): Promise<void> {
  const openTenantModal = prepararSelector(SELECTOR);
  boton('btn-change-tenant').addEventListener('click', openTenantModal);
  await sesionLista();
  updateTenantBadgeUI('login-institution-logo');
  if (detectEnvironment().isMobileApp && !hayInstitucionGuardada()) setTimeout(openTenantModal, 250);
}
