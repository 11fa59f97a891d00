// Written into the start page behind its role buttons. Who says what they are before the page can listen, and goes on to
// type, has said it, and sees so.
import { boton } from '../../runtime/elementos';
import { MODOS, marcarModo } from './marcar-modo';

for (const modo of MODOS)
  boton(`mode-${modo}`).addEventListener('click', () => {
    window._tesmorModo = modo;
    marcarModo(modo);
  });
