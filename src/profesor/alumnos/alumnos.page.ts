import { paginaProfesor } from '../comun/pagina';
import { pantalla } from './marcado';

export default paginaProfesor({
  path: '/profesor/alumnos.html',
  title: 'Tesmor - Mis alumnos',
  scripts: ['/js/profesor/alumnos.js'],
  styles: ['/css/profesor/alumnos.css'],
  contenido: pantalla,
});
