import { campo, campoArchivo } from '../../../pages/campo';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { tarjetaDeLista } from '../../comun/tarjeta';
import { CATEGORIAS } from './categorias';

const cabeza = html`
<div class="flex flex-wrap items-center justify-between gap-3">
<div><div class="flex flex-wrap items-center gap-x-3"><h2 class="text-lg">Base de conocimiento IA (RAG)</h2><span class="tesmor-badge is-ok">Motor RAG activo</span></div>
<p class="text-sm text-ink-2">Sube reglamentos, calendarios y documentos para que el Chat de IA responda con citas exactas.</p></div>
<button type="button" id="actualizar-documentos" class="tesmor-btn">${icono('refresh')}Actualizar</button>
</div>`;

const subida = html`
<section class="tesmor-card p-4">
<h3 class="text-base">Indexar nuevo documento</h3>
<p class="mb-3 text-sm text-ink-2">También alumnos y familias pueden leer lo que dice.</p>
<form id="subir-documento" class="grid gap-4">
${campo({
  id: 'documento-titulo',
  nombre: 'titulo',
  etiqueta: 'Título *',
  atributos: html`required autocomplete="off" placeholder="Ej: Reglamento Escolar 2026"`,
})}
${campo({
  id: 'documento-categoria',
  nombre: 'categoria',
  etiqueta: 'Categoría *',
  opciones: Object.entries(CATEGORIAS).map(([codigo, { texto }]) => [codigo, texto] as const),
})}
${campoArchivo({
  id: 'documento-archivo',
  nombre: 'archivo',
  etiqueta: 'Documento *',
  invita: 'Arrastra un PDF o selecciona archivo',
  tipos: ['pdf', 'txt', 'md'],
  maximoMb: 25,
  obligatorio: true,
})}
<button class="tesmor-btn is-primary justify-self-start">${icono('bolt')}Indexar para el chat</button>
</form>
</section>`;

const simulador = html`
<section class="tesmor-card p-4">
<div class="flex flex-wrap items-center gap-x-3"><h3 class="text-base">Simulador de búsqueda</h3><span class="tesmor-badge">En vivo</span></div>
<p class="mb-3 text-sm text-ink-2">Comprueba qué fragmentos recupera el Chat con cualquier pregunta.</p>
<form id="simulador" class="flex gap-2" autocomplete="off">
<input type="search" id="simulador-pregunta" class="tesmor-input" placeholder="Ej: ¿A cuántas faltas tengo derecho?" aria-label="Pregunta" aria-describedby="simulador-falta">
<button class="tesmor-btn is-primary is-icon" aria-label="Buscar información" title="Buscar">${icono('send')}</button>
</form>
<p id="simulador-falta" class="mt-1 text-sm font-semibold text-bad-ink" role="alert"></p>
<div id="fragmentos" class="mt-3" aria-live="polite" data-filas="3" data-cargando="Buscando fragmentos..."></div>
</section>`;

export const conocimiento = html`
<div class="grid gap-4">
${cabeza}
<div class="grid gap-4 lg:grid-cols-2">${subida}${simulador}</div>
${tarjetaDeLista({
  titulo: 'Documentos indexados en la institución',
  texto: 'Documentos activos que el asistente consulta de inmediato.',
  botones: html`<span id="cuantos-documentos" class="tesmor-badge" role="status">Consultando documentos...</span>`,
  contenido: html`<div id="documentos" class="px-4 pt-3" data-cargando="Consultando base de conocimientos..."></div>`,
})}
</div>`;
