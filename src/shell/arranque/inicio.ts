import { loadChatAssistant } from '../asistente/cargar';
import { verificarModoAsistencia } from '../asistida/asistida';
import { esEstrecha } from '../disposicion';
import { setupEventListeners } from '../escuchas/escuchas';
import { markActiveNavItem } from '../menu/activo';
import { decorateSidebarNavigation } from '../menu/decorar';
import { faltaMenu, loadSidebarContent } from '../menu/fragmento';
import { restoreSidebarState } from '../menu/rail-y-cajon';
import { standardizeSectionHeroHeader } from '../panel-superior/encabezado';
import { initPushNotifications } from '../push/push';
import { esPaginaGestionada } from './pagina';
import { ponerBotonFlotante, ponerVelo } from './piezas';

/** Runs once the document is parsed. The top panel stands before the first wait. */
export async function iniciarMarco(): Promise<void> {
  standardizeSectionHeroHeader();
  const gestionada = esPaginaGestionada();
  const barra = document.getElementById('sidebar');
  if (!gestionada && barra && faltaMenu(barra)) await loadSidebarContent(barra);
  decorateSidebarNavigation();
  ponerBotonFlotante(esEstrecha());
  ponerVelo();
  if (!gestionada) restoreSidebarState();
  setupEventListeners(gestionada);
  if (!gestionada) markActiveNavItem();
  loadChatAssistant();
  initPushNotifications();
  verificarModoAsistencia();
}
