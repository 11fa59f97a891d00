import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/horarios-clases.html',
  title: 'Tesmor - Horarios de clases',
  styles: ['/css/admin/horarios-clases.css'],
  scripts: ['/js/admin/horarios-clases.js'],
  contenido: pantalla,
});
