import { escucharBotonDelAsistente, openTesmorChatDrawer } from '../asistente/abrir';
import { decorateSidebarNavigation } from '../menu/decorar';
import { closeSidebarMobile, collapseSidebar, openSidebarMobile, toggleSidebar } from '../menu/rail-y-cajon';
import { standardizeSectionHeroHeader } from '../panel-superior/encabezado';
import { closeAllPanels } from '../panel-superior/paneles';
import { triggerOptimisticNavigation } from '../panel-superior/progreso';
import { resolveModuleHeroTheme } from '../panel-superior/tema';
import { iniciarMarco } from './inicio';
import { inyectarModulos } from './inyeccion';

const MARCO = {
  toggleSidebar,
  collapseSidebar,
  openSidebarMobile,
  closeSidebarMobile,
  closeAllPanels,
  standardizeSectionHeroHeader,
  decorateSidebarNavigation,
  resolveModuleHeroTheme,
  triggerOptimisticNavigation,
};

/** What screens and the other portals' frames may ask of this one. */
export type TesmorLayout = typeof MARCO;

/** Puts the frame to work, once on a page however often its script runs. */
export function arrancarMarco(): void {
  if (window._tesmorLayoutCommonLoaded) return;
  window._tesmorLayoutCommonLoaded = true;
  inyectarModulos();
  window.openTesmorChatDrawer = openTesmorChatDrawer;
  escucharBotonDelAsistente();
  window.TesmorLayout = MARCO;
  if (document.readyState === 'loading')
    document.addEventListener('DOMContentLoaded', () => void iniciarMarco(), { once: true });
  else void iniciarMarco();
}
