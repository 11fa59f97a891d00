import { campo } from '../../../pages/campo';
import { encabezado } from '../../../pages/encabezado';
import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { panelLateral } from '../../../pages/panel';
import { CORREO_DE_SOPORTE } from '../../../runtime/ajustes';
import { campoDeMonto } from '../comun/campo-monto';
import { bajoFinanzas, paginaDeCobranza } from '../comun/pagina';

const cabeza = encabezado({
  titulo: 'Registrar pago',
  insignia: { texto: 'Módulo de cobro activo' },
  ...bajoFinanzas('Registrar pago'),
});

const paso = (titulo: string, contenido: Markup, boton?: Markup) => html`
<section class="tesmor-card">
<div class="flex min-h-15 flex-wrap items-center justify-between gap-x-3 px-4 pt-2"><h2 class="text-lg">${titulo}</h2>${boton}</div>
${contenido}
</section>`;

const alumno = paso(
  '1. Seleccionar alumno',
  html`
<div id="buscar-alumno" class="search-container relative px-4 pb-4"><label for="search-alumno" class="sr-only">Buscar alumno</label>
<input type="search" id="search-alumno" class="tesmor-input" placeholder="Buscar por nombre, CURP o no. de control..." autocomplete="off">
<div id="alumnos-hallados" class="tesmor-card hidden absolute inset-x-4 top-12 z-10 max-h-80 overflow-y-auto p-1 shadow-float"></div></div>
<div id="alumno-elegido" class="hidden flex flex-wrap items-center gap-3 px-4 pb-4"><span id="alumno-retrato" class="contents"></span>
<span class="min-w-0 flex-1 basis-32 wrap-anywhere"><strong id="alumno-nombre" class="block"></strong><span id="alumno-detalle" class="text-sm text-ink-2"></span></span>
<button type="button" id="btn-cambiar-alumno" class="tesmor-btn">Cambiar</button></div>`,
);

const cargos = paso(
  '2. Seleccionar cargos a pagar',
  html`<div id="lista-cargos" class="cargos-list min-h-20 overflow-clip rounded-b-card" tabindex="-1"></div>`,
  html`<button type="button" id="todos-los-cargos" class="tesmor-btn is-quiet -mx-4" disabled>Seleccionar todos</button>`,
);

const metodo = paso(
  '3. Método de pago',
  html`
<div id="metodos-pago" class="px-4 pb-4" role="group" aria-label="Método de pago"></div>
<div id="datos-metodo" class="hidden grid gap-3 px-4 pb-4 sm:grid-flow-col"><div id="campo-referencia">${campo({
    id: 'referencia',
    etiqueta: 'Referencia',
    atributos: html`placeholder="Número de referencia o transacción" autocomplete="off"`,
  })}</div>${campo({
    id: 'observaciones',
    etiqueta: 'Observaciones',
    atributos: html`placeholder="Notas adicionales (opcional)" autocomplete="off"`,
  })}</div>`,
);

const resumen = html`
<aside class="resumen" aria-labelledby="titulo-resumen">
<div class="detalle"><h2 id="titulo-resumen" class="text-lg">Resumen del pago</h2>
<div id="desglose" class="text-sm"></div>
<div class="efectivo"><div class="pesos">${campoDeMonto({ id: 'monto-recibido', etiqueta: 'Monto recibido' })}</div>
<p class="flex items-baseline justify-between gap-3"><span>Cambio</span><strong id="cambio" class="num text-xl" role="status">$0.00</strong></p></div></div>
<div class="cobrar"><div id="aviso-caja"></div>
<p class="total"><span>Total a pagar</span> <strong id="total-pagar" class="num">$0.00</strong></p>
<div class="pagar"><button type="button" id="btn-registrar-pago" class="tesmor-btn is-primary is-big" aria-describedby="falta-pago" disabled>Registrar pago</button>
<p id="falta-pago" class="text-sm text-ink-2"></p></div></div>
</aside>`;

const pagado = panelLateral({
  id: 'pago-registrado',
  titulo: '¡Pago registrado!',
  firme: true,
  sinCierre: true,
  contenido: html`
<div class="grid justify-items-center gap-3 py-6 text-center"><span class="text-5xl text-ok">${icono('check_circle')}</span>
<p>El pago se ha registrado correctamente.</p>
<p class="text-lg">Folio: <strong id="folio-pago"></strong></p>
<p id="por-devolver" class="text-lg">Cambio: <strong id="cambio-pago" class="num"></strong></p>
<button type="button" id="btn-imprimir-recibo" class="tesmor-btn is-big mt-3">${icono('print')}Imprimir recibo</button>
<p class="mt-3 text-sm text-ink-2">¿Era de otro alumno? No lo cobres de nuevo: escribe a <a class="tesmor-link wrap-anywhere" href="mailto:${CORREO_DE_SOPORTE}">${CORREO_DE_SOPORTE}</a> con este folio y el nombre correcto.</p></div>`,
  pie: html`<button type="button" id="btn-nuevo-pago" class="tesmor-btn is-primary" data-close-modal>Nuevo pago</button>`,
});

export default paginaDeCobranza({
  modulo: 'registro-pago',
  title: 'Tesmor - Registrar pago',
  styles: ['/css/admin/registro-pago.css'],
  contenido: html`
${cabeza}
<div class="ventanilla"><div id="pasos">${alumno}${cargos}${metodo}</div>${resumen}</div>
${pagado}`,
});
