import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/servicio-social.html',
  title: 'Tesmor - Coordinación de servicio social',
  styles: ['/css/admin/servicio-social.css'],
  scripts: ['/js/admin/servicio-social.js'],
  contenido: pantalla,
});
