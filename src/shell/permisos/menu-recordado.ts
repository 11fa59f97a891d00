import { CLAVE } from '../../runtime/sesion/claves';

const selectorDe = ({ dataset: { permission, permissionGroup } }: HTMLElement) =>
  permissionGroup ? `[data-permission-group="${permissionGroup}"]` : `#sidebar [data-permission="${permission}"]`;

/** Remembers what is hidden now: the next page of this tab leaves it out before it has asked the server. */
export function recordarMenu(): void {
  const entradas = document.querySelectorAll<HTMLElement>('#sidebar :is([data-permission], [data-permission-group])');
  const ocultas = [...entradas].filter(({ style }) => style.display === 'none');
  sessionStorage.setItem(CLAVE.menuOculto, [...new Set(ocultas.map(selectorDe))].join(', '));
}

/** Forgets what was hidden: from here on the server's answer counts, or the whole menu where there is none. */
export function soltarMenuRecordado(): void {
  document.getElementById('tesmor-menu-oculto')?.remove();
  sessionStorage.removeItem(CLAVE.menuOculto);
}
