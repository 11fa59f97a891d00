import { porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { initAccordions } from '../comun/contenido/acordeon';
import { initSmoothScroll } from '../comun/contenido/indice';
import { ocultarImagenesPerdidas } from '../comun/contenido/video';
import { reconocerAlumno } from '../comun/sesion';
import { mantenerBorradores } from './borradores';
import { initPromptCopyButtons } from './copiar';
import { initCornellNotes } from './cornell';
import { initElaborationGenerator } from './elaboracion';
import { initFeynmanCanvas } from './feynman';
import { initFilters } from './filtro';
import { initInterleavingPlanner } from './intercalado';
import { initPomodoroTimer } from './pomodoro';
import { initActiveRecallTrainer } from './recuerdo';
import { initSpacedRepetition } from './repasos';

iniciarPantalla(
  () => {
    initAccordions('te-card');
    initAccordions('te-ai-card');
    initFilters();
    initSmoothScroll('te-quick-nav');
    initSpacedRepetition();
    initActiveRecallTrainer();
    initPomodoroTimer();
    initFeynmanCanvas();
    initCornellNotes();
    mantenerBorradores();
    initInterleavingPlanner();
    initElaborationGenerator();
    initPromptCopyButtons();
    ocultarImagenesPerdidas(porId('seccion-videos'));
  },
  () => reconocerAlumno({ alActualizar: mantenerBorradores }),
);
