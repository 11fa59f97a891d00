import { encabezado } from '../../pages/encabezado';
import { tarjetaDeGrafica } from '../../pages/grafica';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { filaDePestanas, panelesDePestanas } from '../../pages/pestanas';
import { TESORERIA } from '../comun/buzon-departamento/departamentos';
import { buzonDeDepartamento, insigniaDelBuzon } from '../comun/buzon-departamento/marcado';
import { cifrasDelPanel } from '../comun/cifras-del-panel';
import { franja } from '../comun/franja';
import { AL_PANEL } from '../comun/pagina';
import { REGISTRO_DE_PAGO } from './direcciones';

const cabeza = encabezado({
  titulo: 'Finanzas',
  insignia: { texto: 'Tesorería institucional' },
  texto: 'Ingresos, caja y recuperación de cartera',
  volver: AL_PANEL,
  acciones: [
    { href: '/admin/cobranza/corte-caja.html', icono: 'point_of_sale', texto: 'Corte de caja' },
    { href: REGISTRO_DE_PAGO, icono: 'payments', texto: 'Registrar pago', principal: true },
  ],
});

const caja = franja({
  sobre: 'Flujo de tesorería institucional',
  titulo: 'Arqueo diario y balance de cobranza',
  texto: 'Monitoreo automatizado de caja chica, transferencias digitales y corte de jornada',
  cifra: { id: 'stat-caja-pro', valor: '—', idDetalle: 'stat-caja-detalle', detalle: 'Estado de la caja' },
});

const cifras = cifrasDelPanel([
  {
    leyenda: 'Recaudación de hoy',
    id: 'kpi-cobranza-dia',
    detalle: html`<span id="kpi-transacciones-hoy">—</span> pagos validados hoy`,
  },
  {
    leyenda: 'Recaudación del mes',
    id: 'kpi-cobranza-mes',
    detalle: html`Meta mensual <span id="kpi-meta-pct">--%</span><span class="tesmor-progress mt-1 block text-ok"><span id="kpi-meta-progress" style="width:0"></span></span>`,
  },
  {
    leyenda: 'Cartera vencida',
    id: 'kpi-cartera-vencida',
    detalle: html`<span id="kpi-alumnos-rezago">—</span> alumnos con adeudo vencido`,
    alarma: true,
  },
  { leyenda: 'Índice de cumplimiento', id: 'kpi-solvencia-pct', mientras: '--%', detalle: 'Alumnos al corriente' },
]);

const graficas = html`
<div class="mb-4 grid gap-4 lg:grid-cols-2">
${tarjetaDeGrafica({
  id: 'conceptos',
  titulo: 'Distribución por concepto',
  texto: 'Ingresos clasificados por tipo de cuota escolar',
})}
${tarjetaDeGrafica({
  id: 'tendencia',
  titulo: 'Comportamiento semanal de ingresos',
  etiqueta: 'Últimos 7 días',
  texto: 'Volumen diario recaudado en ventanilla y pasarela digital',
})}
</div>`;

const listas = [
  {
    id: 'view-transacciones',
    idBoton: 'tab-transacciones-btn',
    texto: 'Transacciones de hoy',
    contenido: html`<div id="tabla-transacciones-body" data-cargando="Cargando transacciones del día..."></div>`,
  },
  {
    id: 'view-deudores',
    idBoton: 'tab-deudores-btn',
    texto: 'Alumnos con rezago',
    contenido: html`<div id="tabla-deudores-body" data-cargando="Cargando padrón de adeudos..."></div>`,
  },
  {
    id: 'view-buzon',
    idBoton: 'tab-buzon-btn',
    texto: html`Buzón de tesorería ${insigniaDelBuzon(TESORERIA)}`,
    contenido: buzonDeDepartamento(TESORERIA),
  },
];

export const pantalla = html`
${cabeza}
${caja}
${cifras}
${graficas}
<section class="tesmor-card is-list" aria-label="Pagos, adeudos y alertas">
<div class="flex flex-wrap items-center justify-between gap-3 p-4">
${filaDePestanas('Tesorería', listas)}
<a class="tesmor-btn is-quiet" href="/admin/cobranza/estado-cuenta.html">Ver estado de cuenta completo${icono('arrow_forward')}</a>
</div>
${panelesDePestanas(listas)}
</section>`;
