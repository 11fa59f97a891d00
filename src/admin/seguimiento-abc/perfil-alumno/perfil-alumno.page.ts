import { paginaPersonal } from '../../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/Seguimiento_ABC/perfil-alumno.html',
  title: 'Tesmor - Perfil de riesgo',
  styles: ['/css/admin/perfil-alumno.css'],
  scripts: ['/js/admin/perfil-alumno.js'],
  contenido: pantalla,
});
