import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/jefe-docentes.html',
  title: 'Tesmor - Jefatura docente',
  styles: ['/css/admin/jefe-docentes.css'],
  scripts: ['/js/admin/jefe-docentes.js'],
  contenido: pantalla,
});
