import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/alumnos.html',
  title: 'TESMOR - Gestión de alumnos',
  styles: ['/css/admin/alumnos.css'],
  scripts: ['/js/admin/alumnos.js'],
  contenido: pantalla,
});
