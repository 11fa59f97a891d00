import { porId } from '../../runtime/elementos';
import { cederAlEscribir, esSugerencia } from '../../runtime/formulario/ceder-al-escribir';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { prepararAcordeon } from '../comun/contenido/acordeon';
import { prepararIndice } from '../comun/contenido/indice';
import { ocultarImagenesPerdidas } from '../comun/contenido/video';
import { reconocerAlumno } from '../comun/sesion';
import { mantenerBorradores } from './borradores';
import { prepararCopias } from './copiar';
import { prepararCornell } from './cornell';
import { prepararElaboracion } from './elaboracion';
import { prepararFeynman } from './feynman';
import { prepararFiltro } from './filtro';
import { prepararIntercalado } from './intercalado';
import { prepararPomodoro } from './pomodoro';
import { prepararRecuerdo } from './recuerdo';
import { prepararRepasos } from './repasos';

iniciarPantalla(
  () => {
    cederAlEscribir(document.body, esSugerencia);
    prepararAcordeon('te-card');
    prepararAcordeon('te-ai-card');
    prepararFiltro();
    prepararIndice('te-quick-nav');
    prepararRepasos();
    prepararRecuerdo();
    prepararPomodoro();
    prepararFeynman();
    prepararCornell();
    mantenerBorradores();
    prepararIntercalado();
    prepararElaboracion();
    prepararCopias();
    ocultarImagenesPerdidas(porId('seccion-videos'));
  },
  () => reconocerAlumno({ alActualizar: mantenerBorradores }),
);
