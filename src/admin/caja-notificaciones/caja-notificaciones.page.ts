import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/caja-notificaciones.html',
  title: 'Tesmor - Caja de notificaciones',
  scripts: ['/js/admin/caja-notificaciones.js'],
  contenido: pantalla,
});
