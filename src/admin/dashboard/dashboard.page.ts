import { paginaPersonal } from '../comun/pagina';
import { panel } from './marcado';

export default paginaPersonal({
  path: '/admin/dashboard.html',
  title: 'Tesmor - Panel principal',
  styles: ['/css/admin/dashboard.css'],
  scripts: ['/js/admin/dashboard.js'],
  contenido: panel,
});
