import { paginaPersonal } from '../../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/Seguimiento_ABC/configuracion.html',
  title: 'Tesmor - Configuración EWS',
  scripts: ['/js/admin/motor-abc.js'],
  contenido: pantalla,
});
