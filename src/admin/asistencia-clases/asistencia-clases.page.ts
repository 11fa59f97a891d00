import { html } from '../../pages/html';
import { paginaPersonal } from '../comun/pagina';
import { mesa } from './marcado';
import { paneles } from './paneles';

export default paginaPersonal({
  path: '/admin/asistencia-clases.html',
  title: 'Tesmor - Asistencia a clases',
  styles: ['/css/admin/asistencia-clases.css'],
  scripts: ['/js/admin/asistencia-clases.js'],
  contenido: html`${mesa}${paneles}`,
});
