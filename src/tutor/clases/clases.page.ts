import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { paginaTutor } from '../comun/pagina';

export default paginaTutor({
  path: '/tutor/clases.html',
  title: 'Tesmor - Clases y profesores',
  scripts: ['/js/tutor/clases.js'],
  contenido: html`
${encabezado({ titulo: 'Clases y profesores', texto: 'Asistencia, horarios y docentes de cada materia' })}
<div id="clases" class="flex flex-col gap-4" data-filas="12" data-cargando="Cargando materias..."></div>`,
});
