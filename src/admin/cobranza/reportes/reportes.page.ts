import { campo } from '../../../pages/campo';
import { encabezado } from '../../../pages/encabezado';
import { tarjetaDeGrafica } from '../../../pages/grafica';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { campoDeFecha, enPar } from '../../comun/campos-de-fecha';
import { cifrasDelPanel } from '../../comun/cifras-del-panel';
import { bajoFinanzas, paginaDeCobranza } from '../comun/pagina';

const cabeza = encabezado({
  titulo: 'Reportes de cobranza',
  insignia: { texto: 'Analítica financiera activa' },
  ...bajoFinanzas('Reportes'),
});

const TIPOS = [
  ['DIA', 'Ingresos por día'],
  ['CONCEPTO', 'Por concepto'],
  ['METODO', 'Por método de pago'],
] as const;

const filtros = html`
<form id="filtros" class="tesmor-card mb-4 grid items-end gap-3 p-4 print:hidden lg:grid-cols-[2fr_1fr_auto]" autocomplete="off">
${enPar(campoDeFecha('fecha-inicio', 'inicio', 'Fecha de inicio'), campoDeFecha('fecha-fin', 'fin', 'Fecha de fin'))}
${campo({ id: 'tipo-reporte', nombre: 'tipo', etiqueta: 'Tipo de reporte', opciones: TIPOS })}
<div class="flex flex-wrap gap-2"><button id="generar" class="tesmor-btn is-primary">${icono('sync')}Generar reporte</button>
<button type="button" id="exportar" class="tesmor-btn">${icono('download')}Exportar</button></div>
</form>`;

const cifras = cifrasDelPanel([
  { leyenda: 'Total recaudado', id: 'total-recaudado', detalle: 'Del reporte' },
  { leyenda: 'Total pendiente', id: 'total-pendiente', detalle: 'Vencido a hoy', alarma: true },
  { leyenda: 'Transacciones', id: 'transacciones', detalle: 'Del reporte' },
  { leyenda: 'Alumnos con adeudo vencido', id: 'alumnos-adeudo', detalle: 'A hoy' },
]);

const graficas = html`
<div id="graficas" class="mb-4">
<div id="por-ingresos">${tarjetaDeGrafica({
  id: 'ingresos',
  titulo: 'Ingresos por día',
  texto: html`<span id="ingresos-de-que"></span>`,
})}</div>
<div id="por-metodos" class="hidden">${tarjetaDeGrafica({
  id: 'metodos',
  titulo: 'Distribución por método de pago',
  texto: html`<span id="metodos-de-que"></span>`,
})}</div>
</div>`;

export default paginaDeCobranza({
  modulo: 'reportes',
  title: 'Tesmor - Reportes de cobranza',
  styles: ['/css/admin/reportes.css'],
  contenido: html`
${cabeza}
${filtros}
${cifras}
${graficas}
<section class="tesmor-card is-list" aria-labelledby="detalle-titulo">
<div class="p-4"><h2 id="detalle-titulo" class="text-lg">Detalle de transacciones</h2><p id="detalle-de-que" class="text-sm text-ink-2"></p></div>
<div id="detalle"></div>
</section>`,
});
