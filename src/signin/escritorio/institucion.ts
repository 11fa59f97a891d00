import { DOMINIO, HOSTS_DIRECTOS, ORIGEN_CENTRAL } from '../../runtime/ajustes';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { botonPorId } from '../../runtime/elementos';
import { enviarAlEscritorio } from '../../runtime/plataforma/escritorio';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import { type Institucion, pedirInstituciones } from '../comun/datos/instituciones';
import { CATALOGO } from '../comun/institucion/catalogo';
import type { InstitucionElegida } from '../comun/institucion/institucion';
import { type PaginaConSelector, prepararSelector } from '../comun/institucion/selector';
import { normalizar } from '../comun/normalizar';
import { LOGO, leerDominio, mostrarPlantel, plantelActual } from './plantel';

const ESPERA_MS = 4000;

const dominioDe = ({ id, dominio, domain }: Institucion) => leerDominio(dominio || domain, id);

const lugarDe = ({ location, fullName, ciudad, estado }: Institucion) =>
  location || fullName || (ciudad ? `${ciudad}, ${estado ?? ''}` : 'Plantel oficial');

async function pedirLista(): Promise<Institucion[]> {
  const lista = await pedirInstituciones(`https://${plantelActual()}.${DOMINIO}`, ESPERA_MS).catch(() => []);
  return lista.length ? lista : CATALOGO;
}

function leer(institucion: Institucion): InstitucionElegida {
  const id = normalizar(institucion.id);
  const dominio = dominioDe(institucion);
  return {
    id,
    nombre: institucion.name || institucion.fullName || id.toUpperCase(),
    dominio,
    servidor: HOSTS_DIRECTOS.has(dominio) ? `https://${dominio}` : ORIGEN_CENTRAL,
    logo: institucion.logo || LOGO,
  };
}

const SELECTOR: PaginaConSelector = {
  cargando: 'Consultando planteles disponibles...',
  sinCoincidencias: 'No se encontraron instituciones con ese criterio.',
  logo: LOGO,
  detalle: (institucion) => `${lugarDe(institucion)} • ${dominioDe(institucion)}`,
  marca: ({ id }) => normalizar(id) === plantelActual() && 'Actual',
  buscaEn: ['name', 'fullName', 'location', 'ciudad', 'estado', 'id', 'dominio'],
  pedirLista,
  leer,
  alElegir({ id, nombre, dominio }) {
    mostrarPlantel();
    enviarAlEscritorio({ accion: 'SET_TENANT', tenantId: id, tenantName: nombre, dominio });
    mostrarNotificacion('Plantel seleccionado', 'success', { texto: `Conectado a ${nombre} (${dominio})` });
  },
};

/** Lets people choose the machine's institution, which they do once. */
export function prepararInstitucion(): void {
  mostrarPlantel();
  const abrirSelector = prepararSelector(SELECTOR);
  botonPorId('btn-change-tenant').addEventListener('click', abrirSelector);
  if (!leerLocal(CLAVE.institucion) && !globalThis.__TESMOR_DESKTOP_ENV__?.isEnrolled) abrirSelector();
}
