import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/gestion-academica.html',
  title: 'Tesmor - Gestión académica',
  scripts: ['/js/admin/gestion-academica.js'],
  contenido: pantalla,
});
