import { encabezado } from '../../../pages/encabezado';
import { html } from '../../../pages/html';
import { paginaPersonal } from '../../comun/pagina';
import { A_LOS_ALUMNOS, lectura, mensaje, tarjetaDelAlumno, trabajo } from './marcado';

export default paginaPersonal({
  path: '/admin/Biometria/registro-huella.html',
  title: 'Tesmor - Registro de huella digital',
  scripts: ['/js/admin/fingerprint-sdk.js', '/js/admin/registro-huella.js'],
  styles: ['/css/admin/registro-huella.css'],
  contenido: html`
${encabezado({
  sobre: html`<a href="${A_LOS_ALUMNOS}">← Alumnos</a> / Registro de huella digital`,
  titulo: 'Huella digital',
  insignia: { texto: 'Terminal biométrica' },
  texto: 'Registre las huellas digitales del alumno para autenticación biométrica y pase de lista físico.',
  volver: { href: A_LOS_ALUMNOS, ayuda: 'Volver al catálogo de alumnos' },
})}
${mensaje}
<div class="terminal">${tarjetaDelAlumno}${trabajo}${lectura}</div>`,
});
