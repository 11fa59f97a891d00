import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/gestionar-asistencia.html',
  title: 'Tesmor - Gestión de asistencia diaria',
  scripts: ['/js/admin/gestionar-asistencia.js'],
  styles: ['/css/admin/gestionar-asistencia.css'],
  pideAncho: true,
  contenido: pantalla,
});
