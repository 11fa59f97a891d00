import { closeSidebarMobile, toggleSidebar } from '../menu/rail-y-cajon';
import { closeAllPanels, MENUS_ABIERTOS } from '../panel-superior/paneles';
import { quitarProgreso } from '../panel-superior/progreso';

const menuConElFoco = () => document.activeElement?.closest(MENUS_ABIERTOS);

function cerrarTodo() {
  const boton = menuConElFoco()?.querySelector('button');
  closeAllPanels();
  closeSidebarMobile();
  quitarProgreso(); // the browser gives up the next page, too
  boton?.focus();
}

export function escucharTeclado(gestionada: boolean): void {
  document.addEventListener('keydown', (evento) => {
    if (evento.key === 'Escape') {
      cerrarTodo();
    } else if (evento.ctrlKey && evento.key === 'b' && !gestionada) {
      evento.preventDefault();
      toggleSidebar();
    }
  });
  // An open menu would cover what Tab has led to.
  document.addEventListener('keyup', ({ key }) => key === 'Tab' && !menuConElFoco() && closeAllPanels());
}
