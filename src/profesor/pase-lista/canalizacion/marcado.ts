import { campo } from '../../../pages/campo';
import { html } from '../../../pages/html';
import { panelLateral } from '../../../pages/panel';
import { AREAS, MOTIVOS } from './opciones';

export const canalizacion = panelLateral({
  id: 'modal-canalizacion-alumno',
  titulo: 'Canalizar alumno',
  idCierre: 'btn-cerrar-canalizacion',
  atiendeLaPantalla: true,
  contenido: html`
<form id="form-canalizacion-alumno" class="grid gap-4">
<input type="hidden" id="canalizar-id-alumnado">
<div><strong id="canalizar-nombre-alumno" class="block"></strong><span id="canalizar-detalles-alumno" class="text-sm text-ink-2"></span></div>
${campo({ id: 'canalizar-destinatario', etiqueta: 'Área', opciones: AREAS })}
${campo({ id: 'canalizar-motivo', etiqueta: 'Motivo', opciones: MOTIVOS })}
${campo({ id: 'canalizar-observaciones', etiqueta: 'Observaciones', largo: true })}
</form>`,
  pie: html`
<button type="button" id="btn-cancelar-canalizacion" class="tesmor-btn" data-close-modal>Cancelar</button>
<button type="submit" id="btn-enviar-canalizacion" form="form-canalizacion-alumno" class="tesmor-btn is-primary">Enviar canalización</button>`,
});
