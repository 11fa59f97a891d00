import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { AL_INICIO } from '../comun/direcciones';
import { paginaProfesor } from '../comun/pagina';
import { baja, carga, contacto, contrasena, identidad, personales } from './marcado';

export default paginaProfesor({
  path: '/profesor/perfil.html',
  title: 'Tesmor - Mi perfil',
  scripts: ['/js/profesor/perfil.js'],
  contenido: html`
${encabezado({
  titulo: 'Mi perfil',
  texto: html`<span id="fecha-actual" class="block min-h-5 first-letter:uppercase"></span>`,
  volver: AL_INICIO,
})}
<div class="grid grid-cols-1 items-start gap-4 xl:grid-cols-[380px_minmax(0,1fr)]">
<div class="grid grid-cols-1 gap-4">${identidad}${carga}${personales}</div>
<div class="grid grid-cols-1 gap-4">${contacto}${contrasena}${baja}</div>
</div>`,
});
