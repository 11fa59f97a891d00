import { trasLaPantalla } from '../../runtime/inicio/documento';
import type { Clave } from '../../runtime/sesion/claves';
import { logoInstitucion } from '../../runtime/sesion/institucion';
import { esEstrecha } from '../disposicion';
import { marcarPaginaActual } from '../menu/activo';
import { decorateSidebarNavigation } from '../menu/decorar';
import { ponerMenuGuardado } from '../menu/menu-guardado';
import { openSidebarMobile, quedoAbiertoElCajon, recuperarPlegado } from '../menu/rail-y-cajon';

const LOGO = '/IMG/LOGO.png';

function ponerLogo() {
  const imagen = document.querySelector<HTMLImageElement>('#sidebar .sidebar-logo img');
  if (!imagen) return;
  imagen.addEventListener('error', () => imagen.setAttribute('src', LOGO), { once: true });
  imagen.src = logoInstitucion(LOGO);
}

/** Completes a menu that was just put into the page, which may have come while its drawer was open. */
function completar() {
  decorateSidebarNavigation();
  marcarPaginaActual();
  ponerLogo();
  recuperarPlegado();
  if (quedoAbiertoElCajon()) openSidebarMobile();
}

interface Barra {
  /** The id of its place on the page. */
  lugar: string;
  direccion: string;
  /** Key under which the device keeps it for the next page. */
  copia: Clave;
  alPoner?: () => unknown;
}

/** Puts the menu of students or guardians into the page: the device's copy at once, then the server's. */
export async function ponerBarraLateral({ lugar, direccion, copia, alPoner }: Barra): Promise<void> {
  const contenedor = document.getElementById(lugar);
  if (!contenedor) return;
  if (esEstrecha()) await trasLaPantalla(); // there it stands behind a button
  await ponerMenuGuardado({
    contenedor,
    direcciones: [direccion, `..${direccion}`],
    copia,
    alPoner() {
      completar();
      alPoner?.();
    },
  });
}
