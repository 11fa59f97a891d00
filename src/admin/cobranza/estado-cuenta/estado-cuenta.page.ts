import { encabezado } from '../../../pages/encabezado';
import { barraDeFiltros, buscador, desplegable, masFiltros } from '../../../pages/filtros';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { panelLateral } from '../../../pages/panel';
import { pestanas } from '../../../pages/pestanas';
import { cifrasDelPanel } from '../../comun/cifras-del-panel';
import { bajoFinanzas, paginaDeCobranza } from '../comun/pagina';

const cabeza = encabezado({
  titulo: 'Estado de cuenta',
  insignia: { texto: 'Consulta de saldos activa' },
  ...bajoFinanzas('Estado de cuenta'),
});

const cifras = cifrasDelPanel([
  { leyenda: 'Alumnos activos', id: 'alumnos-activos', detalle: 'Inscritos hoy' },
  { leyenda: 'Con adeudo', id: 'con-adeudo', detalle: 'Deben algo, vencido o no' },
  { leyenda: 'Total adeudo', id: 'total-adeudo', detalle: 'De todos los alumnos', alarma: true },
  { leyenda: 'Adeudos vencidos', id: 'adeudos-vencidos', detalle: 'Alumnos con cargos vencidos' },
]);

const filtros = barraDeFiltros('filtros', [
  buscador({ nombre: 'buscar', id: 'buscar', ejemplo: 'Buscar por nombre, CURP o no. de control...', talCual: true }),
  masFiltros([
    desplegable({ nombre: 'grupo', todos: 'Todos los grupos', catalogo: 'grupos' }),
    desplegable({
      nombre: 'saldo',
      todos: 'Todos los estados',
      opciones: [
        ['con-adeudo', 'Con adeudo'],
        ['sin-adeudo', 'Sin adeudo'],
        ['vencidos', 'Adeudos vencidos'],
      ],
    }),
  ]),
]);

const estado = panelLateral({
  id: 'estado',
  titulo: 'Estado de cuenta',
  contenido: html`<div id="estado-alumno" class="mb-4"></div>${pestanas('Estado de cuenta', [
    { id: 'cargos', idBoton: 'ver-cargos', texto: 'Cargos' },
    { id: 'pagos', idBoton: 'ver-pagos', texto: 'Pagos' },
    { id: 'becas', idBoton: 'ver-becas', texto: 'Becas' },
  ])}`,
  pie: html`
<button type="button" id="imprimir" class="tesmor-btn">${icono('print')}Imprimir</button>
<a id="registrar-pago" class="tesmor-btn is-primary" href="/admin/cobranza/registro-pago.html">${icono('payments')}Registrar pago</a>`,
});

export default paginaDeCobranza({
  modulo: 'estado-cuenta',
  title: 'Tesmor - Estado de cuenta',
  styles: ['/css/admin/estado-cuenta.css'],
  contenido: html`
${cabeza}
${cifras}
<section class="tesmor-card is-list" aria-labelledby="lista-titulo">
<div class="flex items-center gap-3 px-4 pt-4"><div class="flex min-w-0 flex-1 flex-wrap items-center gap-x-3"><h2 id="lista-titulo" class="text-lg">Lista de alumnos</h2><span id="caja" role="status"></span></div>
<button type="button" id="exportar" class="tesmor-btn">${icono('download')}<span class="narrow:sr-only">Exportar</span></button></div>
${filtros}
<div id="alumnos"></div>
</section>
${estado}`,
});
