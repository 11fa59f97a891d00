import { encabezado } from '../../../pages/encabezado';
import { html, type Markup } from '../../../pages/html';
import { campoDeNumero } from '../../comun/campo-numero';
import { caminoDeSeguimiento } from '../comun/camino';
import { SEGUIMIENTO } from '../comun/direcciones';

const cabeza = encabezado({
  sobre: caminoDeSeguimiento('Configuración'),
  titulo: 'Motor ABC',
  texto: 'Ajustar pesos y umbrales del sistema de alerta temprana',
  volver: { href: SEGUIMIENTO, ayuda: 'Volver a seguimiento ABC' },
  acciones: [{ id: 'btn-guardar-config', icono: 'save', texto: 'Guardar', principal: true, espera: true }],
});

type Peso = [id: string, nombre: string, etiqueta: string, maximo: number, inicial: number];

/** Weights of the factors. What they begin with adds up to 100. */
const PESOS: Peso[] = [
  ['peso-asis-plantel', 'pesoAsisPlantel', 'Asistencia plantel', 60, 35],
  ['peso-asis-clases', 'pesoAsisClases', 'Asistencia clases', 60, 15],
  ['peso-cal', 'pesoCal', 'Calificaciones', 60, 25],
  ['peso-mat-rep', 'pesoMatRep', 'Reprobadas', 40, 10],
  ['peso-deuda', 'pesoDeuda', 'Deuda', 40, 10],
  ['peso-inc', 'pesoInc', 'Incidencias', 40, 5],
];

const peso = ([id, nombre, etiqueta, maximo, inicial]: Peso): Markup => html`
<div class="grid grid-cols-[1fr_auto] gap-x-4"><label for="${id}">${etiqueta}</label><output id="${id}-val" for="${id}" class="num font-semibold">${inicial}%</output>
<input type="range" id="${id}" name="${nombre}" min="0" max="${maximo}" step="1" value="${inicial}" class="col-span-2 h-11 w-full accent-action"></div>`;

const pesos = html`
<section class="tesmor-card p-4" aria-labelledby="pesos-titulo">
<header class="flex items-center justify-between gap-3"><h2 id="pesos-titulo" class="text-lg">Pesos</h2><p>Total: <strong id="peso-total" class="num text-ok-ink">100%</strong></p></header>
<p class="mb-4 text-sm text-ink-2">Los pesos determinan la importancia relativa de cada factor en el cálculo del score. Deben sumar 100%.</p>
<p id="peso-error" class="tesmor-notice is-bad mb-4 hidden" role="status"></p>
<div class="grid gap-x-8 gap-y-2 md:grid-cols-2">${PESOS.map(peso)}</div>
</section>`;

interface Umbral {
  id: string;
  nombre: string;
  etiqueta: string;
  ayuda: string;
  inicial: number;
}

const umbral = ({ inicial, ...comun }: Umbral): Markup =>
  campoDeNumero({ ...comun, ancho: 'medio', decimales: 2, atributos: html`value="${inicial}"` });

const umbrales = html`
<section class="tesmor-card p-4" aria-labelledby="umbrales-titulo">
<h2 id="umbrales-titulo" class="mb-4 text-lg">Umbrales</h2>
<div class="grid gap-4 sm:grid-cols-2">${[
  umbral({
    id: 'cfg-dias-analisis',
    nombre: 'diasAnalisis',
    etiqueta: 'Días análisis',
    ayuda: 'Ventana de tiempo para cálculos',
    inicial: 30,
  }),
  umbral({
    id: 'cfg-faltas-consec',
    nombre: 'faltasConsecUmbral',
    etiqueta: 'Faltas consecutivas',
    ayuda: 'Umbral para activar alerta',
    inicial: 3,
  }),
  umbral({
    id: 'cfg-monto-deuda',
    nombre: 'montoDeudaUmbral',
    etiqueta: 'Monto deuda',
    ayuda: 'Deuda mínima para alertar',
    inicial: 5000,
  }),
  umbral({
    id: 'cfg-dias-ausente',
    nombre: 'diasAusenteUmbral',
    etiqueta: 'Días inasistencia',
    ayuda: 'Ausencia prolongada',
    inicial: 5,
  }),
]}</div>
</section>`;

const pilar = (titulo: string, texto: string): Markup =>
  html`<div><dt class="font-semibold">${titulo}</dt><dd class="text-sm text-ink-2">${texto}</dd></div>`;

const modelo = html`
<section class="tesmor-card p-4" aria-labelledby="modelo-titulo">
<h2 id="modelo-titulo" class="mb-3 text-lg">Modelo ABC</h2>
<dl class="grid gap-3">${[
  pilar('A — Asistencia', 'Faltas continuas, patrones de ausentismo, franjas de inasistencia'),
  pilar('B — Rendimiento (Behavior)', 'Calificaciones, materias reprobadas, tendencia académica'),
  pilar('C — Contexto', 'Situación financiera, incidencias, conducta, entorno socioeconómico'),
]}</dl>
<p class="mt-4 text-sm text-ink-2">El modelo sigue los lineamientos del movimiento “Yo No Abandono” de la SEP-SEMS para educación media superior.</p>
</section>`;

export const pantalla = html`
${cabeza}
<div id="sin-ajustes"></div>
<form id="ajustes" autocomplete="off" novalidate><fieldset id="ajustes-campos" class="grid gap-4" disabled>${pesos}${umbrales}</fieldset></form>
<div class="mt-4">${modelo}</div>`;
