import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { panelLateral } from '../../pages/panel';
import { paginaTutor } from '../comun/pagina';

const dato = (nombre: string, id: string, clase = 'font-semibold') => html`
<div><dt class="text-sm text-ink-2">${nombre}</dt><dd id="${id}" class="wrap-anywhere ${clase}"></dd></div>`;

const dialogoDePago = panelLateral({
  id: 'payment-modal',
  idCierre: 'btn-close-modal',
  titulo: 'Pagar con tarjeta',
  contenido: html`
<dl class="mb-6 grid gap-3">${dato('Alumno', 'pago-alumno')}${dato('Cargos', 'pago-cargos')}${dato('Total a pagar', 'modal-total-amount', 'num text-2xl font-bold')}</dl>
<form id="payment-form">
<div id="card-element"></div>
<p id="card-errors" class="tesmor-notice is-bad mt-4 empty:hidden" role="alert"></p>
</form>`,
  pie: html`
<button type="button" id="btn-cancel-pay" class="tesmor-btn" data-close-modal>Cancelar</button>
<button id="btn-confirm-pay" form="payment-form" class="tesmor-btn is-primary">Confirmar pago</button>`,
});

export default paginaTutor({
  path: '/tutor/estado-cuenta.html',
  title: 'Tesmor - Estado de cuenta',
  scripts: ['/js/tutor/estado-cuenta.js'],
  contenido: html`
${encabezado({ titulo: 'Estado de cuenta', texto: html`<span id="alumno-info" class="wrap-anywhere">Alumno</span>` })}
<div id="aviso-pago" class="mb-4 empty:hidden"></div>
<div id="cuenta" class="tesmor-main-content grid gap-4 [&_.tesmor-figures]:flex-wrap" data-filas="8" data-cargando="Recuperando estado de cuenta..."></div>
${dialogoDePago}`,
});
