import { porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { initAccordions } from '../comun/contenido/acordeon';
import { initSmoothScroll } from '../comun/contenido/indice';
import { ocultarImagenesPerdidas } from '../comun/contenido/video';
import { reconocerAlumno } from '../comun/sesion';
import { initHydrationCalculator } from './agua';
import { initBreathingGuide } from './respiracion';
import { initCalisthenicsTimer } from './rutina';
import { initSleepCalculator } from './sueno';

iniciarPantalla(() => {
  initAccordions('sb-card');
  initSmoothScroll('sb-quick-nav');
  initSleepCalculator();
  initHydrationCalculator();
  initCalisthenicsTimer();
  initBreathingGuide();
  ocultarImagenesPerdidas(porId('seccion-videos-salud'));
}, reconocerAlumno);
