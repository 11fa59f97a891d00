import { atenderPulsacionTemprana } from '../../runtime/inicio/pulsacion-temprana';
import { portalDeLaPagina } from '../../runtime/portal';
import { alternarPanel, closeAllPanels } from '../panel-superior/paneles';

const PANELES = '.header-dropdown-panel, .tesmor-user-dropdown-menu, .sidebar-dropdown-menu';
const DISPARADORES = '.header-btn, .header-user, .tesmor-user-menu-wrapper, .sidebar-dropdown';

const porId = (id: string) => document.getElementById(id);

function alternarAlPulsar(nombre: string) {
  const boton = porId(`${nombre}-btn`);
  const panel = porId(`${nombre}-panel`);
  if (!boton || !panel) return;
  boton.addEventListener('click', (evento) => {
    evento.stopPropagation();
    alternarPanel(panel, boton);
  });
}

function escucharCampanaDelPersonal() {
  alternarAlPulsar('notifications');
  if (porId('notifications-panel')) return;
  porId('notifications-btn')?.addEventListener('click', () => {
    location.href = '/admin/caja-notificaciones.html';
  });
  atenderPulsacionTemprana('#notifications-btn');
}

/** Answers header panels that older pages bring. A click beside them closes everything of the frame. */
export function escucharPaneles(): void {
  alternarAlPulsar('settings');
  if (portalDeLaPagina() === 'admin') escucharCampanaDelPersonal();
  alternarAlPulsar('user');
  document.addEventListener('click', ({ target }) => {
    if (target instanceof Element && !target.closest(`${PANELES}, ${DISPARADORES}`)) closeAllPanels();
  });
}
