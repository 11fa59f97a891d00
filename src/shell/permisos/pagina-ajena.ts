import { callarNotificaciones } from '../../runtime/avisos/notificacion';
import { conModulo } from '../../runtime/con-modulo';
import { INICIOS } from '../inicio-del-portal';
import type { Permisos } from './permisos';

const ponerAviso = conModulo(
  () => import('./aviso-de-pagina-ajena'),
  ({ cerrarPaginaAjena }, inicio?: string) => cerrarPaginaAjena(inicio),
);

/** Gives the first page of the menu that somebody may open: the home, for most. */
const primeraPagina = (permisos: Permisos): string | undefined =>
  [...document.querySelectorAll<HTMLAnchorElement>('#sidebar a[data-permission]')].find(({ dataset }) =>
    permisos.hasAlguno(dataset.permission ?? ''),
  )?.pathname;

/**
 * Closes the page that somebody has opened if their role may not use it. Each page names the permission that it needs.
 * Who has no home, where everybody lands after signing in, goes on to the first page that is theirs.
 */
export async function cerrarSiEsAjena(permisos: Permisos): Promise<void> {
  const pagina = document.querySelector<HTMLElement>('main[data-permiso]');
  if (!pagina || permisos.hasAlguno(pagina.dataset.permiso ?? '')) return;
  callarNotificaciones(); // its requests are refused, too
  const inicio = primeraPagina(permisos);
  if (inicio && Object.values(INICIOS).includes(location.pathname)) location.replace(inicio);
  else await ponerAviso(inicio);
}
