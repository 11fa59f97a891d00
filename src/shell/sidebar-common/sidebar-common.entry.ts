// The menu of pages outside of this repository. Ours have that of `src/shell/menu`.
import { documentoAnalizado } from '../../runtime/inicio/documento';
import { initializeSidebar, initializeSidebarDropdowns, setActiveSidebarItem } from './barra';
import { initializeHeaderPanels } from './encabezado';
import { initializeLogout, showCustomConfirm } from './salida';

Object.assign(window, {
  initializeSidebar,
  initializeSidebarDropdowns,
  setActiveSidebarItem,
  initializeLogout,
  showCustomConfirm,
  initializeHeaderPanels,
});

documentoAnalizado().then(() => {
  initializeSidebar();
  initializeSidebarDropdowns();
  setActiveSidebarItem();
  initializeLogout();
  initializeHeaderPanels();
});
