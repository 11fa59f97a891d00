import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/calificaciones.html',
  title: 'Tesmor - Gestión de calificaciones',
  scripts: ['/js/admin/calificaciones.js'],
  contenido: pantalla,
});
