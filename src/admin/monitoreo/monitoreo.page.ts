import { paginaPersonal } from '../comun/pagina';
import { tablero } from './marcado';

export default paginaPersonal({
  path: '/admin/monitoreo.html',
  title: 'Tesmor - Monitoreo institucional adaptativo por rol',
  styles: ['/css/admin/monitoreo.css'],
  scripts: ['/js/admin/monitoreo.js'],
  contenido: tablero,
});
