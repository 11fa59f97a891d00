import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/centro-documentos.html',
  title: 'TESMOR - Centro de documentos',
  styles: ['/kits/fontawesome.css'],
  scripts: ['/js/admin/centro-documentos.js'],
  contenido: pantalla,
});
