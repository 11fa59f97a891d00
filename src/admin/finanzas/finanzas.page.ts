import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/finanzas.html',
  title: 'Tesmor - Centro de finanzas y tesorería',
  styles: ['/css/admin/finanzas.css'],
  scripts: ['/js/admin/finanzas.js'],
  contenido: pantalla,
});
