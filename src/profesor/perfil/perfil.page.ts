import { html } from '../../pages/html';
import { paginaProfesor } from '../comun/pagina';
import { baja, carga, contacto, contrasena, identidad, personales } from './marcado';

export default paginaProfesor({
  path: '/profesor/perfil.html',
  title: 'Tesmor - Mi perfil',
  scripts: ['/js/profesor/perfil.js'],
  contenido: html`
<header class="tesmor-hero-header"><div class="tesmor-hero-body"><h1>Mi perfil</h1><p id="fecha-actual" class="min-h-5 text-sm text-ink-2 first-letter:uppercase"></p></div></header>
<div class="grid grid-cols-1 items-start gap-4 xl:grid-cols-[380px_minmax(0,1fr)]">
<div class="grid grid-cols-1 gap-4">${identidad}${carga}${personales}</div>
<div class="grid grid-cols-1 gap-4">${contacto}${contrasena}${baja}</div>
</div>`,
});
