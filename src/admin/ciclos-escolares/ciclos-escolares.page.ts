import { paginaPersonal } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaPersonal({
  path: '/admin/ciclos-escolares.html',
  title: 'Tesmor - Ciclos escolares',
  scripts: ['/js/admin/ciclos-escolares.js'],
  contenido: pantalla,
});
