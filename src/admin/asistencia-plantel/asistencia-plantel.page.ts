import { paginaPersonal } from '../comun/pagina';
import { tablero } from './marcado';

export default paginaPersonal({
  path: '/admin/asistencia-plantel.html',
  title: 'Tesmor - Asistencia al plantel',
  scripts: ['/js/admin/asistencia-plantel.js'],
  styles: ['/css/admin/asistencia-plantel.css'],
  contenido: tablero,
});
