import { html } from '../../../pages/html';
import { panelLateral } from '../../../pages/panel';
import { pestanas } from '../../../pages/pestanas';
import { DE_DINERO } from '../../comun/de-dinero';

export const expediente = panelLateral({
  id: 'student-details',
  titulo: 'Detalles del alumno',
  contenido: pestanas('Expediente', [
    { id: 'tab-info', idBoton: 'ver-info', texto: 'Información' },
    { id: 'tab-financiero', idBoton: 'ver-financiero', texto: 'Financiero', permiso: DE_DINERO },
    { id: 'tab-asistencia', idBoton: 'ver-asistencia', texto: 'Asistencia' },
    {
      id: 'tab-historial',
      idBoton: 'ver-historial',
      texto: html`Historial <span id="historial-count"></span>`,
      permiso: DE_DINERO,
    },
  ]),
  pie: html`<button type="button" id="details-close-btn" class="tesmor-btn" data-close-modal>Cerrar</button>`,
});
