import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/horarios-plantel.html',
  title: 'Tesmor - Horarios del plantel',
  styles: ['/css/admin/horarios-plantel.css'],
  scripts: ['/js/admin/horarios-plantel.js'],
  contenido: pantalla,
});
