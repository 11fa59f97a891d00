import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/calendario-escolar.html',
  title: 'Tesmor - Calendario escolar',
  styles: ['/css/admin/calendario-escolar.css'],
  scripts: ['/js/admin/calendario-escolar.js'],
  contenido: pantalla,
});
