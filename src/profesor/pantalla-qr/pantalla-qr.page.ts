import { fondoDelEncabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { paginaProfesor } from '../comun/pagina';
import { panelEscaner } from './escaner/marcado';
import { panelProyector } from './proyector/marcado';

export default paginaProfesor({
  path: '/profesor/pantalla-qr.html',
  title: 'Tesmor - Centro QR',
  scripts: ['/js/profesor/pantalla-qr.js'],
  styles: ['/css/profesor/pantalla-qr.css'],
  contenido: html`
<header class="tesmor-hero-header">${fondoDelEncabezado}<div class="tesmor-hero-body flex flex-wrap items-center justify-between gap-x-6 gap-y-3">
<div><h1>Centro QR</h1><p class="text-sm text-ink-2 narrow:hidden">Tus alumnos leen el código de la clase, o tú lees sus credenciales.</p></div>
<div class="tesmor-segments narrow:w-full" role="group" aria-label="Cómo registrar">
<button type="button" id="tab-modo-proyector" class="px-4!" aria-pressed="true">${icono('qr_code_2')}Proyectar</button>
<button type="button" id="tab-modo-escaner" class="px-4!" aria-pressed="false">${icono('qr_code_scanner')}Escanear</button>
</div>
</div></header>
${panelProyector}
${panelEscaner}`,
});
