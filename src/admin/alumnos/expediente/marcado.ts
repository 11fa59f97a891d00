import { html } from '../../../pages/html';
import { panelLateral } from '../../../pages/panel';
import { pestanas } from '../../../pages/pestanas';

/** Permissions of who may see what families owe and pay. */
const DE_DINERO = ['finanzas_hub', 'cobranza_estado_cuenta'];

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
