/*
 * Builds the static markup of the justifications screen: heading, filters, list, the side form for
 * a new record and the side panel for its detail. The pieces are made once, when the module loads,
 * and pantalla puts them together in page order. The list, the figures and the detail are empty
 * containers here. Ids and field names are the contract with the script that runs in the page:
 * lista.ts looks for filtros, desde, cifras and justificaciones by these very words.
 */
import { campo, campoArchivo } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { fichaLateral } from '../../pages/ficha';
import { barraDeFiltros, buscador, fecha, filtroRapido } from '../../pages/filtros';
import { html } from '../../pages/html';
import { panelLateral } from '../../pages/panel';

const cabeza = encabezado({
  titulo: 'Justificaciones',
  insignia: { texto: 'Control escolar' },
  texto: 'Revisión, validación y dictamen oficial de comprobantes médicos y permisos tramitados por alumnos y tutores.',
  volver: { href: '/admin/dashboard.html', ayuda: 'Volver al panel administrativo' },
  acciones: [{ id: 'nueva', icono: 'add', texto: 'Nueva justificación', principal: true }],
});

/**
 * The names estado and buscar match the keys under which lista.ts filters in the page. The values
 * of the chips must equal the records' estado to the letter, accent and gender included; the
 * plural beside each is just its label.
 */
const filtros = barraDeFiltros('filtros', [
  filtroRapido({
    nombre: 'estado',
    leyenda: 'Estado',
    opciones: [
      ['', 'Todos'],
      ['Pendiente', 'Pendientes'],
      ['Aprobada', 'Aprobadas'],
      ['Rechazada', 'Rechazadas'],
    ],
  }),
  fecha({ nombre: 'fecha_inicio', id: 'desde', texto: 'Del', leyenda: 'Desde el día' }),
  fecha({ nombre: 'fecha_fin', id: 'hasta', texto: 'a', leyenda: 'Hasta el día' }),
  buscador({ nombre: 'buscar', ejemplo: 'Buscar alumno...' }),
]);

/**
 * Each word serves as both the option's value and its label, so rewording one changes what the
 * form sends.
 */
const TIPOS = ['Médica', 'Familiar', 'Académica', 'Deportiva', 'Cultural', 'Otra'];

/**
 * The results box is positioned against the relative wrapper around the control field, so it opens
 * over the fields below instead of pushing them down. The chosen student's line stays outside that
 * wrapper; otherwise the box, placed at its lower edge, would open beneath that line. Its status
 * role has changes read aloud.
 */
const alta = fichaLateral({
  id: 'alta',
  titulo: 'Nueva justificación',
  guardar: 'Guardar',
  campos: [
    html`<div class="grid gap-4">${[
      html`<div><div class="relative">${campo({
        id: 'alta-control',
        nombre: 'control',
        etiqueta: 'Número de Control',
        ayuda: 'También lo encuentras por su nombre.',
        atributos: html`required autocomplete="off" placeholder="Ej: 21310100"`,
      })}<div id="alta-hallados" class="tesmor-card hidden absolute inset-x-0 top-full z-10 mt-1 max-h-72 overflow-y-auto p-1"></div></div>
<p id="alta-alumno" class="mt-1 text-sm font-semibold text-ok-ink" role="status"></p></div>`,
      html`<div class="grid grid-cols-2 gap-3">${[
        campo({ id: 'alta-inicio', nombre: 'inicio', etiqueta: 'Fecha Inicio', atributos: html`type="date" required` }),
        campo({ id: 'alta-fin', nombre: 'fin', etiqueta: 'Fecha Fin', atributos: html`type="date" required` }),
      ]}</div>`,
      campo({
        id: 'alta-tipo',
        nombre: 'tipo',
        etiqueta: 'Tipo de Justificación',
        opciones: [['', 'Seleccionar...'], ...TIPOS.map((tipo) => [tipo, tipo] as const)],
        atributos: html`required`,
      }),
      campo({
        id: 'alta-motivo',
        nombre: 'motivo',
        etiqueta: 'Motivo',
        largo: true,
        atributos: html`required data-tal-cual rows="3" placeholder="Describe el motivo de la inasistencia"`,
      }),
      campoArchivo({
        id: 'alta-documento',
        nombre: 'documento',
        etiqueta: 'Documento de Soporte',
        tipos: ['pdf', 'jpg', 'jpeg', 'png'],
        maximoMb: 5,
      }),
    ]}</div>`,
  ],
});

/**
 * One panel serves all records: detalle-datos is the place for their data, and the two buttons in
 * the foot stay the same.
 */
const detalle = panelLateral({
  id: 'detalle',
  titulo: 'Detalle de justificación',
  contenido: html`<div id="detalle-datos"></div>`,
  pie: html`
<button type="button" id="rechazar" class="tesmor-btn is-danger">Rechazar</button>
<button type="button" id="aprobar" class="tesmor-btn is-primary">Aprobar</button>`,
});

/**
 * The strip of figures has a minimum height, so that the list does not jump down when lista.ts
 * draws into it.
 */
export const pantalla = html`
${cabeza}
<section id="cifras" class="mb-4 min-h-19 narrow:min-h-12.5" aria-label="Resumen"></section>
<section class="tesmor-card is-list" aria-label="Lista de justificaciones">
${filtros}
<p class="px-4 pb-3 text-sm text-ink-2">Las pendientes siempre están en la lista.</p>
<div id="justificaciones"></div>
</section>
${alta}
${detalle}`;
