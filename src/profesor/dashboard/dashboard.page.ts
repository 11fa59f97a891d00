import { html } from '../../pages/html';
import { paginaProfesor } from '../comun/pagina';
import { catalogoDeTarjetas, encabezado, salidaTemporal, tarjetas } from './marcado';

export default paginaProfesor({
  path: '/profesor/dashboard.html',
  title: 'Tesmor - Inicio',
  scripts: ['/js/profesor/dashboard.js'],
  styles: ['/css/profesor/dashboard.css'],
  contenido: html`
${encabezado}
${tarjetas}
${salidaTemporal}
${catalogoDeTarjetas}`,
});
