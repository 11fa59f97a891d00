import { html, type Markup } from '../../../../pages/html';
import { icono } from '../../../../pages/icono';
import { panelLateral } from '../../../../pages/panel';

interface Dialogo {
  sobre: string;
  titulo: string;
  texto: string;
}

/** Dialog where a file becomes a timetable. `prepararImportacion` takes charge of it. */
export const dialogoDeImportacion = (id: string, { sobre, titulo, texto }: Dialogo): Markup =>
  panelLateral({
    id,
    titulo,
    contenido: html`<div class="importar"><p class="text-xs text-ink-2">${sobre}</p><p class="mb-4 text-sm">${texto}</p><div id="${id}-etapa"></div></div>`,
    pie: html`
<button type="button" id="${id}-descartar" class="tesmor-btn me-auto hidden">Descartar y volver a cargar</button>
<button type="button" class="tesmor-btn" data-close-modal>Cancelar</button>
<button type="button" id="${id}-analizar" class="tesmor-btn is-primary">${icono('wand_stars')}Analizar con IA</button>
<button type="button" id="${id}-autorizar" class="tesmor-btn is-primary hidden">${icono('check')}Autorizar e implementar en lote</button>`,
  });
