import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/dispositivos.html',
  title: 'Tesmor - Dispositivos móviles',
  scripts: ['/js/admin/dispositivos.js'],
  contenido: pantalla,
});
