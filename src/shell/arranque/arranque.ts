import { operacionesDePanel } from '../../runtime/dialogos/descarte';
import { escucharBotonDelAsistente, openTesmorChatDrawer } from '../asistente/abrir';
import { darPasoAtras, registerBackHandler } from '../atras/atras';
import { decorateSidebarNavigation } from '../menu/decorar';
import { closeSidebarMobile, collapseSidebar, openSidebarMobile, toggleSidebar } from '../menu/rail-y-cajon';
import { atenderEncabezado } from '../panel-superior/atender-encabezado';
import { closeAllPanels } from '../panel-superior/paneles';
import { triggerOptimisticNavigation } from '../panel-superior/progreso';
import { resolveModuleHeroTheme } from '../panel-superior/tema';
import { applySidebarPermissions } from '../permisos/aplicar';
import { showConfirmDialog } from '../sesion/confirmar';
import { iniciarMarco } from './inicio';
import { inyectarModulos } from './inyeccion';

const MARCO = {
  toggleSidebar,
  collapseSidebar,
  openSidebarMobile,
  closeSidebarMobile,
  closeAllPanels,
  showConfirmDialog,
  applySidebarPermissions,
  standardizeSectionHeroHeader: atenderEncabezado,
  decorateSidebarNavigation,
  resolveModuleHeroTheme,
  triggerOptimisticNavigation,
  handleBack: darPasoAtras,
  registerBackHandler,
};

/** Functions that screens and the other portals' frames may ask of this one. */
export type TesmorLayout = typeof MARCO;

function iniciar() {
  window.TesmorSidePanel?.normalizeAll();
  void iniciarMarco();
}

/** Puts the frame to work, once on a page however often its script runs. */
export function arrancarMarco(): void {
  if (window._tesmorLayoutCommonLoaded) return;
  window._tesmorLayoutCommonLoaded = true;
  inyectarModulos(['_tesmorUtilsLoaded', '_tesmorBridgeLoaded']);
  window.openTesmorChatDrawer = openTesmorChatDrawer;
  escucharBotonDelAsistente();
  window.TesmorLayout = MARCO;
  window.TesmorSidePanel ??= operacionesDePanel;
  if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', iniciar, { once: true });
  else iniciar();
}
