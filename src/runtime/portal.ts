import type { RolPortal } from './tipos/usuario';

/** How a portal's pages are marked on their root element, and as whom they speak. */
export const PORTALES = {
  staff: 'admin',
  profesor: 'profesor',
  alumno: 'alumno',
  tutor: 'tutor',
} as const satisfies Record<string, RolPortal>;

/** Whose page this is, as it says itself; nothing outside the portals. */
export function portalDeLaPagina(): RolPortal | undefined {
  const { portal = '' } = document.documentElement.dataset;
  return portal in PORTALES ? PORTALES[portal as keyof typeof PORTALES] : undefined;
}
