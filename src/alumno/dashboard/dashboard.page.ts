import { html } from '../../pages/html';
import { paginaAlumno } from '../comun/pagina';
import { encabezado, paneles, tarjetas } from './marcado';

export default paginaAlumno({
  path: '/alumnos/dashboard.html',
  title: 'Mi portal — Tesmor',
  modulos: [
    '/js/tesmor-biometrics.js',
    '/js/alumno/tesmor-device-attendance-guard.js',
    '/js/alumno/tesmor-student-attendance.js',
  ],
  scripts: ['/js/alumno/dashboard.js', '/js/alumno/onboarding.js'],
  styles: ['/css/alumno/dashboard.css'],
  contenido: html`
${encabezado}
${tarjetas}
${paneles}`,
});
