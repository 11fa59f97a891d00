// Marks a role button that is pressed before the page's own script is there, so that people can go on to type. The
// build writes this into the page behind the buttons.
import { botonPorId } from '../../runtime/elementos';
import { MODOS, marcarModo } from './marcar-modo';

for (const modo of MODOS)
  botonPorId(`mode-${modo}`).addEventListener('click', () => {
    window._tesmorModo = modo;
    marcarModo(modo);
  });
