import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { AL_INICIO } from '../comun/direcciones';
import { paginaProfesor } from '../comun/pagina';
import { dialogoEscanear } from './escaneo/marcado';
import { dialogoAgregar, dialogoMover } from './marcado';

export default paginaProfesor({
  path: '/profesor/horario.html',
  title: 'Tesmor - Mi horario',
  scripts: ['/js/profesor/horario.js'],
  styles: ['/css/profesor/horario.css'],
  contenido: html`
${encabezado({
  titulo: 'Mi horario',
  texto: html`<span id="fecha-actual" class="block min-h-5 first-letter:uppercase"></span>`,
  volver: AL_INICIO,
  acciones: [
    { id: 'btn-abrir-escanear-ia', texto: 'Leer con IA', icono: 'photo_camera', ayuda: 'Leer una foto de tu horario' },
    { id: 'btn-abrir-agregar-clase', texto: 'Agregar clase', icono: 'add', principal: true },
  ],
})}
<div id="horario" class="flex flex-col gap-4"></div>
${dialogoMover}
${dialogoAgregar}
${dialogoEscanear}`,
});
