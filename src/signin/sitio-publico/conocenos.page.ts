import { html } from '../../pages/html';
import { beneficios } from './beneficios/marcado';
import { contacto } from './contacto/marcado';
import { jornada } from './jornada/marcado';
import { PORTADA, paginaPublica } from './marco/pagina';
import { modulos, ventanaDeModulo } from './modulos/marcado';
import { portada } from './portada/marcado';
import { preguntas } from './preguntas/marcado';

export default paginaPublica({
  path: PORTADA,
  title: 'Tesmor — Control escolar para secundaria y bachillerato',
  descripcion:
    'Asistencia, calificaciones y cobranza de tu escuela en un solo registro, con un portal para el personal, los docentes, los alumnos y las familias.',
  enlaces: [
    ['#modulos', 'Módulos'],
    ['#jornada', 'Un día de clases'],
    ['#preguntas', 'Preguntas'],
    ['#contacto', 'Contacto'],
  ],
  contenido: html`${portada}${modulos}${beneficios}${jornada}${preguntas}${contacto}${ventanaDeModulo}`,
});
