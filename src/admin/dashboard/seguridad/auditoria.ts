import { html } from 'lit-html';
import { formatearDiaYHora } from '../../../runtime/formato/fecha';
import { type AccionAuditada, pedirAuditoria } from '../../comun/datos/seguridad';
import { llenar } from '../tablero/llenar';

const A_LA_VISTA = 10;

const renglon = ({ accion, usuario, momento, exitosa }: AccionAuditada) => html`
  <li>
    <b class=${exitosa ? 'text-ok-ink' : 'text-bad-ink'}>${exitosa ? '✓' : '✗'}</b>
    <div><span>${accion}</span><span>${usuario}</span><span>${formatearDiaYHora(momento)}</span></div>
  </li>`;

export const cargarAuditoriaReciente = () =>
  llenar({
    id: 'auditoria-lista',
    pedir: pedirAuditoria,
    siFalla: 'No se pudo cargar la auditoría.',
    dibujar: (acciones) =>
      acciones.length
        ? html`<ul class="auditoria">${acciones.slice(0, A_LA_VISTA).map(renglon)}</ul>`
        : html`<p class="tesmor-chart-empty">Sin datos disponibles</p>`,
  });
