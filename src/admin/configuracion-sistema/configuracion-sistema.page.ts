import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/configuracion-sistema.html',
  title: 'Tesmor - Configuración del sistema',
  scripts: ['/js/admin/configuracion-sistema.js'],
  contenido: pantalla,
});
