import { paginaPersonal } from '../../../src/admin/comun/pagina';
import { pantalla } from './marcado';

const clara = paginaPersonal({
  path: '/admin/modelo/alumnos.html',
  title: 'Tesmor - Pantalla modelo',
  scripts: ['/js/pantalla-modelo.js'],
  contenido: pantalla,
});

export default [clara, { ...clara, path: '/admin/modelo-oscuro/alumnos.html', bodyClass: 'tesmor-dark-theme' }];
