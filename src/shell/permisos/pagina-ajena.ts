import { conModulo } from '../../runtime/con-modulo';
import type { Permisos } from './permisos';

const ponerAviso = conModulo(
  () => import('./aviso-de-pagina-ajena'),
  ({ cerrarPaginaAjena }) => cerrarPaginaAjena(),
);

/** Closes the page that somebody has opened if their role may not use it. Each page names the permission that it needs. */
export async function cerrarSiEsAjena(permisos: Permisos): Promise<void> {
  const pagina = document.querySelector<HTMLElement>('main[data-permiso]');
  if (pagina && !permisos.hasAlguno(pagina.dataset.permiso ?? '')) await ponerAviso();
}
