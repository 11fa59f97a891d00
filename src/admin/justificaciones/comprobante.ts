import { html, nothing, type TemplateResult } from 'lit-html';
import { icono } from '../../runtime/icono';
import type { Justificacion } from '../comun/datos/justificaciones';

export const enlaceAlComprobante = ({ documento, alumno }: Justificacion, texto: string): TemplateResult =>
  documento
    ? html`<a href=${documento} target="_blank" rel="noopener noreferrer" class="tesmor-link inline-flex items-center gap-1"
        aria-label=${texto === 'Ver' ? `Ver el documento de ${alumno}` : nothing}>${icono('attach_file')}${texto}</a>`
    : html`<span class="text-ink-2">Sin doc.</span>`;
