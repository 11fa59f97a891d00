import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { asistenciaPorGrupo, cifras, encabezado, etiqueta, registro } from '../maquetas/piezas';

const MARCAS = [
  ['PRESENTE', 'btn-presente', 'check', 'Presente'],
  ['AUSENTE', 'btn-ausente', 'close', 'Falta'],
  ['RETARDO', 'btn-retardo', 'schedule', 'Retardo'],
] as const;

const ALUMNOS = [
  [1, 'AGUILAR REYES MARÍA JOSÉ', 'Entró al plantel (06:47)', 'PRESENTE'],
  [2, 'BAUTISTA LUNA KEVIN ALEXIS', '', 'AUSENTE'],
  [3, 'CASTILLO HERRERA RENATA', 'Entró al plantel (06:55)', ''],
  [4, 'CHÁVEZ DOMÍNGUEZ LEONARDO', 'Entró al plantel (07:14)', ''],
  [5, 'DELGADO PINEDA SOFÍA', 'Entró al plantel (06:58)', ''],
] as const;

/** Hides a student where each takes two lines: then four of them fill the sheet. */
const SOLO_EN_UNA_LINEA = 'max-sm:hidden min-[1100px]:hidden';

/** The teacher's real list: people who look at the page may take the roll in it. */
const paseDeLista = html`
<div class="tesmor-register">${ALUMNOS.map(
  ([numero, nombre, entrada, estado]) => html`
<div class="alumno-row mu-row ${estado && 'marcado'} ${numero === 5 && SOLO_EN_UNA_LINEA}"><span class="key num">${numero}</span>
<div class="alumno"><span class="alumno-nombre">${nombre}</span>
<div class="badges-presencia-container">${
    entrada
      ? html`<span class="plantel-en">${icono('check')}${entrada}</span>`
      : html`<span class="tesmor-badge is-bad">No entró al plantel</span>`
  }</div></div>
<div class="tesmor-marks" role="group" aria-label="Asistencia de ${nombre}">${MARCAS.map(
    ([marca, clase, dibujo, palabra]) =>
      html`<button type="button" class="mu-toggle asist-btn ${clase} ${marca === estado && 'active'}" data-estado="${marca}" aria-pressed="${String(marca === estado)}">${icono(dibujo)}<span>${palabra}</span></button>`,
  )}</div></div>`,
)}</div>`;

const calificaciones = registro([
  { clave: 1, titulo: 'AGUILAR REYES MARÍA JOSÉ', detalle: '4 de 4 actividades', marca: '9.4' },
  { clave: 2, titulo: 'BAUTISTA LUNA KEVIN ALEXIS', detalle: '2 de 4 actividades', marca: '6.1' },
  { clave: 3, titulo: 'CASTILLO HERRERA RENATA', detalle: '4 de 4 actividades', marca: '8.8' },
  { clave: 4, titulo: 'CHÁVEZ DOMÍNGUEZ LEONARDO', detalle: '3 de 4 actividades', marca: '7.5' },
  { clave: 5, titulo: 'DELGADO PINEDA SOFÍA', detalle: '4 de 4 actividades', marca: '9.0' },
  { clave: 6, titulo: 'ESTRADA MOLINA EMILIANO', detalle: '4 de 4 actividades', marca: '8.2' },
]);

const hoy = html`
${cifras([
  ['412', 'Presentes'],
  ['23', 'Faltas'],
  ['9', 'Retardos'],
])}
${asistenciaPorGrupo}`;

const riesgo = registro([
  { clave: '3 B', titulo: 'BAUTISTA LUNA KEVIN ALEXIS', detalle: '4 faltas seguidas', marca: etiqueta('Alto', 'bad') },
  {
    clave: '2 B',
    titulo: 'ROBLES ANAYA IKER',
    detalle: '2 materias por debajo de 6.0',
    marca: etiqueta('Medio', 'warn'),
  },
  {
    clave: '1 A',
    titulo: 'VEGA SOTO DANNA PAOLA',
    detalle: 'Falta a 3 de cada 10 clases',
    marca: etiqueta('Medio', 'warn'),
  },
  { clave: '3 A', titulo: 'ESTRADA MOLINA EMILIANO', detalle: 'Promedio de 6.4', marca: etiqueta('Bajo') },
  { clave: '1 B', titulo: 'DELGADO PINEDA SOFÍA', detalle: '2 faltas seguidas', marca: etiqueta('Bajo') },
]);

const avisos = registro([
  { clave: '06:47', titulo: 'Entrada al plantel', detalle: 'María José, a las 06:47' },
  { clave: '09:42', titulo: 'Calificación publicada', detalle: 'Matemáticas III, segundo periodo: 9.5' },
  { clave: '12:10', titulo: 'Circular de la dirección', detalle: 'Junta de familias, jueves 18:00' },
  { clave: '14:03', titulo: 'Salida del plantel', detalle: 'María José, a las 14:03' },
  { clave: '16:20', titulo: 'Pago registrado', detalle: 'Colegiatura de septiembre' },
]);

const cuenta = registro([
  { clave: 'ago', titulo: 'Inscripción', detalle: '$2,400.00', marca: etiqueta('Pagado', 'ok') },
  { clave: 'sep', titulo: 'Colegiatura', detalle: '$1,850.00', marca: etiqueta('Pagado', 'ok') },
  { clave: 'sep', titulo: 'Credencial', detalle: '$120.00', marca: etiqueta('Pagado', 'ok') },
  { clave: 'oct', titulo: 'Colegiatura', detalle: '$1,850.00', marca: etiqueta('Pendiente', 'warn') },
]);

interface Lamina {
  /** The person whose screen it is. */
  quien: string;
  titulo: string;
  contexto: string;
  vistas: [nombre: string, contenido: Markup][];
}

const LAMINAS: Lamina[] = [
  {
    quien: 'Docentes',
    titulo: 'Matemáticas III - 3 · B',
    contexto: '09:40 - 10:30',
    vistas: [
      ['Pase de lista', paseDeLista],
      ['Calificaciones', calificaciones],
    ],
  },
  {
    quien: 'Dirección',
    titulo: 'El plantel hoy',
    contexto: 'Martes, 13 de octubre',
    vistas: [
      ['Asistencia', hoy],
      ['Alerta temprana', riesgo],
    ],
  },
  {
    quien: 'Familias',
    titulo: 'María José Aguilar Reyes',
    contexto: '3 B · Matutino',
    vistas: [
      ['Avisos', avisos],
      ['Estado de cuenta', cuenta],
    ],
  },
];

const lamina = ({ quien, titulo, contexto, vistas }: Lamina, lugar: number) => html`
<div class="mockup-slide${lugar === 0 && ' active'}" role="group" aria-label="${quien}">
${encabezado(titulo, contexto)}
<div class="tesmor-segments mx-4 mb-3">${vistas.map(
  ([nombre], i) =>
    html`<button type="button" class="sidebar-item${i === 0 && ' active'}" data-view="${i}" aria-pressed="${String(i === 0)}">${nombre}</button>`,
)}</div>
<div class="mu-views">${vistas.map(([, contenido], i) => html`<div class="mu-view${i === 0 && ' active'}">${contenido}</div>`)}</div>
</div>`;

/** The screens of three people, one after the other. */
export const maqueta = html`
<div class="min-w-0" data-aos>
<div class="mb-3 flex flex-wrap gap-2" role="group" aria-label="Pantallas de ejemplo">${LAMINAS.map(
  ({ quien }, i) =>
    html`<button type="button" class="mockup-dot tesmor-chip${i === 0 && ' active'}" data-slide="${i}" aria-pressed="${String(i === 0)}">${quien}</button>`,
)}</div>
<div id="mockupCarousel">${LAMINAS.map(lamina)}</div>
<p class="mt-3 text-sm text-ink-2">Pantallas con datos de ejemplo. Toca una marca y pasa lista.</p>
</div>`;
