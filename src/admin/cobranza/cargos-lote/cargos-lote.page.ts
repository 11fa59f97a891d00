import { campo } from '../../../pages/campo';
import { encabezado } from '../../../pages/encabezado';
import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { campoDeFecha } from '../../comun/campos-de-fecha';
import { campoDeMonto } from '../comun/campo-monto';
import { paginaDeCobranza } from '../comun/pagina';

const cabeza = encabezado({
  titulo: 'Cargos masivos por lote',
  insignia: { texto: 'Emisión masiva' },
  texto: 'Asignación estructurada de colegiaturas y cuotas escolares a grupos completos',
  volver: { href: '/admin/cobranza/cargos.html', ayuda: 'Volver a cargos' },
});

const paso = (numero: 1 | 2 | 3, titulo: string, texto: string, contenido: Markup) => html`
<section id="paso-${numero}" class="tesmor-card p-4 sm:p-5${numero > 1 && ' hidden'}" aria-labelledby="paso-${numero}-titulo">
<h2 id="paso-${numero}-titulo" class="text-xl" tabindex="-1">${titulo}</h2>
<p class="mb-4 text-sm text-ink-2">${texto}</p>
${contenido}
</section>`;

const botones = (contenido: Markup) => html`<div class="mt-4 flex flex-wrap justify-between gap-2">${contenido}</div>`;

const anterior = (id: string) => html`<button type="button" id="${id}" class="tesmor-btn">Anterior</button>`;

const cargo = html`<form id="cargo" autocomplete="off"><div class="grid items-start gap-4 sm:grid-cols-2">${[
  campo({
    id: 'concepto',
    etiqueta: 'Concepto de cobro *',
    opciones: [['', 'Seleccionar concepto...']],
    atributos: html`required data-falta="Selecciona un concepto y un ciclo escolar"`,
  }),
  campo({
    id: 'ciclo',
    etiqueta: 'Ciclo escolar *',
    opciones: [['', 'Seleccionar ciclo...']],
    atributos: html`required data-falta="Selecciona un ciclo escolar"`,
  }),
  campo({
    id: 'periodo',
    etiqueta: 'Periodo (opcional)',
    ayuda: 'Cuatrimestre, semestre o periodo específico. En cada uno se cobra una vez el mismo concepto.',
    atributos: html`data-numero inputmode="numeric" pattern="0*[1-9]\\d{0,5}" title="Escribe el número del periodo, por ejemplo 1" placeholder="Ej: 1, 2, 3..."`,
  }),
  campoDeMonto({
    id: 'monto',
    etiqueta: 'Monto',
    ejemplo: 'Usar monto del concepto',
    ayuda: 'Dejar vacío para usar el monto del concepto',
  }),
  campoDeFecha('vence', 'vence', 'Fecha de vencimiento'),
  campo({
    id: 'descripcion',
    etiqueta: 'Descripción (opcional)',
    atributos: html`maxlength="200" placeholder="Ej: Colegiatura Enero 2026"`,
  }),
]}</div>
<div class="mt-4 flex justify-end"><button class="tesmor-btn is-primary">Siguiente</button></div>
</form>`;

const filtro = (id: string, etiqueta: string, todos: string) => campo({ id, etiqueta, opciones: [['', todos]] });

const destinatarios = html`<form id="destinatarios" class="grid items-end gap-4 sm:grid-cols-2 lg:grid-cols-4" autocomplete="off">${[
  filtro('nivel', 'Nivel educativo', 'Todos los niveles'),
  filtro('grado', 'Grado', 'Todos los grados'),
  filtro('grupo', 'Grupo', 'Todos los grupos'),
  filtro('turno', 'Turno', 'Todos los turnos'),
]}<div class="sm:col-span-full"><button class="tesmor-btn">${icono('search')}Previsualizar</button></div>
</form>
<section id="tarjeta-previa" class="mt-4 hidden overflow-hidden rounded-card border border-line" aria-labelledby="previa-titulo">
<h3 id="previa-titulo" class="p-4 pb-2 text-lg">Alumnos que recibirán el cargo</h3>
<div id="previa"></div>
</section>
${botones(html`${anterior('volver-al-cargo')}<button type="button" id="a-confirmar" class="tesmor-btn is-primary" disabled>Siguiente</button>`)}`;

const confirmacion = html`<div id="resumen" class="grid items-start gap-4 sm:grid-cols-2"></div>
<p class="tesmor-notice is-warn mt-4">${icono('warning')}<span><strong class="block">Esta acción generará cargos de forma masiva</strong>Los cargos se crearán inmediatamente. Los alumnos con becas activas recibirán el descuento automáticamente. No se generarán duplicados.</span></p>
<div id="aviso-generar" class="mt-4"></div>
${botones(html`${anterior('volver-a-destinatarios')}<button type="button" id="generar" class="tesmor-btn is-primary">Generar cargos</button>`)}`;

export default paginaDeCobranza({
  modulo: 'cargos-lote',
  title: 'Tesmor - Cargos masivos por lote',
  styles: ['/css/admin/cargos-lote.css'],
  contenido: html`
${cabeza}
<div id="aviso-catalogos" class="mb-4 empty:hidden"></div>
<ol id="pasos" class="mb-4" aria-label="Pasos"></ol>
${paso(1, 'Configurar cargo', 'Selecciona el concepto, ciclo y monto del cargo a generar', cargo)}
${paso(2, 'Seleccionar destinatarios', 'Filtra por nivel educativo, grado, grupo o turno', destinatarios)}
${paso(3, 'Confirmar generación de cargos', 'Revisa el resumen antes de generar los cargos', confirmacion)}`,
});
