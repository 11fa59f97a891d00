import { html } from '../../pages/html';
import { paginaAlumno } from '../comun/pagina';

export default paginaAlumno({
  path: '/alumnos/dashboard.html',
  title: 'Tesmor - Inicio',
  modulos: ['/js/tesmor-biometrics.js', '/js/alumno/tesmor-device-attendance-guard.js'],
  contenido: html`
<header class="tesmor-hero-header">
<div class="tesmor-hero-body"><h1>Inicio</h1><p class="text-sm text-ink-2">Portal estudiantil</p></div>
</header>`,
});
