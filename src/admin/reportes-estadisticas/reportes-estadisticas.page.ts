import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/reportes-estadisticas.html',
  title: 'Tesmor - Reportes y estadísticas',
  scripts: ['/js/admin/reportes-estadisticas.js'],
  styles: ['/css/admin/reportes-estadisticas.css'],
  contenido: pantalla,
});
