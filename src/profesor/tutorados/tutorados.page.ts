import { html } from '../../pages/html';
import { paginaProfesor } from '../comun/pagina';
import { cabeza, catalogo, ficha, sinGrupos, tablero } from './marcado';

export default paginaProfesor({
  path: '/profesor/tutorados.html',
  title: 'Tesmor - Grupos tutorados',
  scripts: ['/js/profesor/tutorados.js'],
  contenido: html`${cabeza}${tablero}${sinGrupos}${ficha}${catalogo}`,
});
