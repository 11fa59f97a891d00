import { campo } from '../../../src/pages/campo';
import { html } from '../../../src/pages/html';
import { icono } from '../../../src/pages/icono';
import { panelLateral } from '../../../src/pages/panel';
import { pestanas } from '../../../src/pages/pestanas';

const GRADOS = [
  ['1', 'Primero'],
  ['2', 'Segundo'],
  ['3', 'Tercero'],
] as const;

const formulario = html`
<form id="ficha-datos" class="grid gap-4">
${campo({ id: 'ficha-nombre', nombre: 'nombre', etiqueta: 'Nombre completo', ayuda: 'Apellidos y nombre', atributos: html`required minlength="5"` })}
${campo({ id: 'ficha-correo', nombre: 'correo', etiqueta: 'Correo electrónico', atributos: html`type="email" placeholder="nombre@ejemplo.com"` })}
${campo({ id: 'ficha-grado', nombre: 'grado', etiqueta: 'Grado', opciones: GRADOS })}
</form>`;

const ficha = panelLateral({
  id: 'ficha',
  titulo: 'Editar alumno',
  contenido: pestanas('Alumno', [
    { id: 'ficha-panel-datos', idBoton: 'ficha-ver-datos', texto: 'Datos', contenido: formulario },
    {
      id: 'ficha-panel-notas',
      idBoton: 'ficha-ver-notas',
      texto: 'Notas',
      contenido: html`<p>Sin notas este periodo.</p>`,
    },
  ]),
  pie: html`
<button type="button" class="tesmor-btn" data-close-modal>Cancelar</button>
<button form="ficha-datos" class="tesmor-btn is-primary">Guardar registro</button>`,
});

export const pantallaDePersonal = html`
<section class="tesmor-card narrow:-mx-4 narrow:rounded-none narrow:border-x-0">
<form id="filtros" class="flex flex-wrap gap-2 p-4">
<div class="tesmor-input-icon min-w-0 grow basis-60">${icono('search')}<input name="buscar" type="search" class="tesmor-input" placeholder="Buscar por nombre" aria-label="Buscar por nombre"></div>
<select name="grado" class="tesmor-input w-auto" aria-label="Grado"><option value="">Todos los grados</option>${GRADOS.map(([valor, texto]) => html`<option value="${valor}">${texto}</option>`)}</select>
<button class="tesmor-btn is-primary">Consultar</button>
<button type="button" id="exportar" class="tesmor-btn">${icono('download')}Exportar Excel</button>
</form>
<div id="alumnos"></div>
</section>
${ficha}`;
