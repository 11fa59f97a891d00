import { campo } from '../../../pages/campo';
import { encabezado } from '../../../pages/encabezado';
import { fichaLateral } from '../../../pages/ficha';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { cifrasDelPanel } from '../../comun/cifras-del-panel';
import { campoDeMonto } from '../comun/campo-monto';
import { bajoFinanzas, paginaDeCobranza } from '../comun/pagina';

const cabeza = encabezado({
  titulo: 'Corte de caja',
  insignia: { texto: 'Módulo de tesorería activo' },
  ...bajoFinanzas('Corte de caja'),
});

const sinCaja = html`
<section id="sin-caja" class="tesmor-card mb-4 hidden p-4" aria-labelledby="sin-caja-titulo">
<h2 id="sin-caja-titulo" class="text-lg">No hay caja abierta</h2>
<p class="mb-4 text-ink-2">Para comenzar a recibir pagos, abre la caja del día.</p>
<form id="apertura" class="grid max-w-sm gap-4">${campoDeMonto({
  id: 'fondo',
  etiqueta: 'Monto inicial de caja',
  atributos: html`value="0"`,
})}
<button id="abrir-caja" class="tesmor-btn is-primary is-big">${icono('lock_open')}Abrir caja</button></form>
</section>`;

const cifras = cifrasDelPanel([
  { leyenda: 'Ingresos', id: 'ingresos', detalle: 'Por todos los métodos' },
  { leyenda: 'Egresos', id: 'egresos', mientras: '$0.00', detalle: 'No se registran salidas' },
  { leyenda: 'Transacciones', id: 'transacciones', detalle: 'Desde que se abrió la caja' },
  { leyenda: 'Saldo en caja', id: 'saldo', detalle: html`En efectivo: <span id="en-efectivo">—</span>` },
]);

const conCaja = html`
<div id="con-caja" class="hidden">
${cifras}
<section class="tesmor-card is-list mb-4" aria-labelledby="movimientos-titulo">
<div class="flex flex-wrap items-baseline justify-between gap-x-4 p-4"><h2 id="movimientos-titulo" class="text-lg">Movimientos del día</h2><p id="dia" class="text-sm text-ink-2">Hoy</p></div>
<div id="movimientos"></div>
<div class="flex flex-wrap justify-end gap-2 p-4"><button type="button" id="imprimir" class="tesmor-btn">${icono('print')}Imprimir reporte</button>
<button type="button" id="cerrar-caja" class="tesmor-btn is-primary">${icono('lock')}Cerrar Caja</button></div>
</section>
</div>`;

const historial = html`
<section class="tesmor-card is-list" aria-labelledby="historial-titulo">
<h2 id="historial-titulo" class="p-4 text-lg">Historial de cortes</h2>
<div id="historial"></div>
</section>`;

const cierre = fichaLateral({
  id: 'cierre',
  titulo: 'Cerrar caja',
  guardar: 'Confirmar Cierre',
  campos: [
    html`<div class="grid gap-4"><div id="resumen"></div>${campoDeMonto({
      id: 'contado',
      etiqueta: 'Monto contado en caja',
      ayuda: 'Suma los billetes y monedas, y los comprobantes de tarjeta y transferencia.',
    })}<div id="diferencia" role="status"></div>${campo({
      id: 'observaciones',
      etiqueta: 'Observaciones',
      largo: true,
      atributos: html`rows="3" placeholder="Notas adicionales sobre el cierre..."`,
    })}</div>`,
  ],
});

export default paginaDeCobranza({
  modulo: 'corte-caja',
  title: 'Tesmor - Corte de caja',
  styles: ['/css/admin/corte-caja.css'],
  contenido: html`
${cabeza}
<div id="estado-caja" class="mb-4" data-filas="1"></div>
${sinCaja}
${conCaja}
${historial}
${cierre}`,
});
