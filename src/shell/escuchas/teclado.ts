import { closeSidebarMobile, toggleSidebar } from '../menu/rail-y-cajon';
import { closeAllPanels } from '../panel-superior/paneles';

export function escucharTeclado(gestionada: boolean): void {
  document.addEventListener('keydown', (evento) => {
    if (evento.key === 'Escape') {
      closeAllPanels();
      closeSidebarMobile();
    } else if (evento.ctrlKey && evento.key === 'b' && !gestionada) {
      evento.preventDefault();
      toggleSidebar();
    }
  });
}
