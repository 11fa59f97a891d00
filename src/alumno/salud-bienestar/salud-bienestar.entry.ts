import { porId } from '../../runtime/elementos';
import { cederAlEscribir, esSugerencia } from '../../runtime/formulario/ceder-al-escribir';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { prepararAcordeon } from '../comun/contenido/acordeon';
import { prepararIndice } from '../comun/contenido/indice';
import { ocultarImagenesPerdidas } from '../comun/contenido/video';
import { reconocerAlumno } from '../comun/sesion';
import { prepararAgua } from './agua';
import { prepararRespiracion } from './respiracion';
import { prepararRutina } from './rutina';
import { prepararSueno } from './sueno';

iniciarPantalla(() => {
  cederAlEscribir(document.body, esSugerencia);
  prepararAcordeon('sb-card');
  prepararIndice('sb-quick-nav');
  prepararSueno();
  prepararAgua();
  prepararRutina();
  prepararRespiracion();
  ocultarImagenesPerdidas(porId('seccion-videos-salud'));
}, reconocerAlumno);
