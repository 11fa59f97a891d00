import type { RolPortal } from './tipos/usuario';

/** Portals by the mark on their pages' root element, each with the role in which its pages speak. */
export const PORTALES = {
  staff: 'admin',
  profesor: 'profesor',
  alumno: 'alumno',
  tutor: 'tutor',
} as const satisfies Record<string, RolPortal>;

/** Gives the role of the page's portal, as the page says itself; nothing outside the portals. */
export function portalDeLaPagina(): RolPortal | undefined {
  const { portal = '' } = document.documentElement.dataset;
  return portal in PORTALES ? PORTALES[portal as keyof typeof PORTALES] : undefined;
}
