import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/tutores.html',
  title: 'TESMOR - Gestión de tutores',
  styles: ['/css/admin/tutores.css'],
  scripts: ['/js/admin/tutores.js'],
  contenido: pantalla,
});
