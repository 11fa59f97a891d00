import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/justificaciones.html',
  title: 'Tesmor - Gestión de justificaciones',
  scripts: ['/js/admin/justificaciones.js'],
  contenido: pantalla,
});
