import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/asignaciones.html',
  title: 'Tesmor - Plantilla docente y carga académica',
  styles: ['/css/admin/asignaciones.css'],
  scripts: ['/js/admin/asignaciones.js'],
  contenido: pantalla,
});
