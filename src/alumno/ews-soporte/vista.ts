import { html, type TemplateResult } from 'lit-html';
import type { Icono } from '../../estilos/iconos';
import { vacio } from '../../runtime/avisos/vacio';
import { escribirCifra } from '../../runtime/formato/cifra';
import { redondear } from '../../runtime/formato/redondear';
import { icono } from '../../runtime/icono';
import type { NivelDeRiesgo, Riesgo } from '../comun/datos/riesgo';

interface Dictamen {
  texto: string;
  dibujo: Icono;
  /** Colours of the tile, and of the words beside it. */
  tonos: [losa: string, letra: string];
  plan: string;
}

const SIN_DATOS = {
  texto: '—',
  dibujo: 'hourglass_top',
  tonos: ['bg-sunken text-ink-2', 'text-ink-2'],
  plan: 'La escuela todavía no tiene datos suficientes sobre ti. Mientras tanto, estos recursos te ayudan a organizar tu estudio.',
} satisfies Dictamen;

const DICTAMENES: Record<NivelDeRiesgo, Dictamen> = {
  urgente: {
    texto: 'Requiere Atención Urgente',
    dibujo: 'warning',
    tonos: ['bg-bad-soft text-bad-ink', 'text-bad-ink'],
    plan: 'Tu índice de deserción se encuentra en una zona de riesgo. Te sugerimos revisar las Técnicas de Estudio para organizar mejor tus materias y entrenar tus hábitos para superar la procrastinación.',
  },
  preventivo: {
    texto: 'En Oportunidad / Preventivo',
    dibujo: 'error',
    tonos: ['bg-warn-soft text-warn-ink', 'text-warn-ink'],
    plan: 'Cuentas con un estado preventivo óptimo. Sigue reforzando tu aprendizaje interactuando con los mentores recomendados y técnicas avanzadas de memorización espaciada.',
  },
  optimo: {
    texto: 'Estado de Riesgo Óptimo',
    dibujo: 'shield',
    tonos: ['bg-ok-soft text-ok-ink', 'text-ok-ink'],
    plan: '¡Felicidades! Mantienes un promedio escolar sobresaliente y una asistencia ejemplar. Continúa entrenando tus hábitos con nuestra biblioteca élite.',
  },
};

const dictamenDe = ({ nivel }: Riesgo): Dictamen => (nivel ? DICTAMENES[nivel] : SIN_DATOS);

/** Gives the advice. Praise needs known figures of attendance and grades. */
function planDe(riesgo: Riesgo): string {
  const seSabe = riesgo.asistencia !== undefined && riesgo.promedio !== undefined;
  return riesgo.nivel === 'optimo' && !seSabe ? SIN_DATOS.plan : dictamenDe(riesgo).plan;
}

function estado(riesgo: Riesgo) {
  const { texto, dibujo, tonos } = dictamenDe(riesgo);
  const [losa, letra] = tonos;
  return html`
    <section class="tesmor-card flex items-center gap-4 p-4">
      <span class="grid size-12 flex-none place-items-center rounded-control text-2xl ${losa}">${icono(dibujo)}</span>
      <div><h2 class="text-sm text-ink-2">Estado General de Alerta</h2><p class="text-lg font-bold ${letra}">${texto}</p></div>
    </section>`;
}

interface Anillo {
  titulo: string;
  valor: string;
  /** Percent of the ring that is drawn. Unknown figures leave it empty. */
  parte?: number;
  color: string;
  detalle?: string | TemplateResult;
}

const anillo = ({ titulo, valor, parte = 0, color, detalle }: Anillo) => html`
  <div class="flex items-center gap-4 p-4">
    <span class="relative grid size-20 flex-none place-items-center">
      <svg viewBox="0 0 40 40" class="absolute inset-0 -rotate-90" fill="none" stroke-width="4" aria-hidden="true">
        <circle cx="20" cy="20" r="18" stroke="var(--color-line)"></circle>
        <circle cx="20" cy="20" r="18" stroke=${color} pathLength="100" stroke-dasharray="${parte} 100"></circle>
      </svg>
      <strong class="num relative text-sm">${valor}</strong>
    </span>
    <div><h3 class="font-bold">${titulo}</h3>${detalle && html`<p class="text-sm text-ink-2">${detalle}</p>`}</div>
  </div>`;

const entre0y100 = (parte: number) => Math.min(100, Math.max(0, parte));

/** Debt in pesos from which the ring is empty. */
const DEUDA_MAXIMA = 2000;

/** Makes something of a figure, if it is known. */
const conCifra = <Hecho>(cifra: number | undefined, hacer: (cifra: number) => Hecho) =>
  cifra === undefined ? undefined : hacer(cifra);

const anillos = ({ asistencia, promedio, reprobadas, deuda }: Riesgo, faltasQueQuedan?: number): Anillo[] => [
  {
    titulo: 'Asistencia Global',
    valor: conCifra(asistencia, (cifra) => `${Math.round(cifra)}%`) ?? '—%',
    parte: conCifra(asistencia, entre0y100),
    color: 'var(--color-ok)',
    detalle: html`Días sin falta en el plantel${conCifra(
      faltasQueQuedan,
      (faltas) => html`<span class="block">Faltas permitidas restantes: <b>${faltas}</b></span>`,
    )}`,
  },
  {
    titulo: 'Promedio General',
    valor: conCifra(promedio, (cifra) => redondear(cifra).toFixed(1)) ?? '—',
    parte: conCifra(promedio, (cifra) => entre0y100(cifra * 10)),
    color: 'var(--color-action)',
    detalle: html`Materias reprobadas activas: <b>${reprobadas ?? '—'}</b>`,
  },
  {
    titulo: 'Cargos / Mensualidades',
    valor: conCifra(deuda, (pesos) => escribirCifra(pesos, '$')) ?? '$—',
    parte: conCifra(deuda, (pesos) => 100 - entre0y100((pesos / DEUDA_MAXIMA) * 100)),
    color: 'var(--color-bad)',
    detalle: 'Estado de cuenta actual de colegiatura',
  },
];

/** Alerts in the order in which they are listed. */
const ALERTAS: [cual: keyof Riesgo['alertas'], color: string, titulo: string, texto: string][] = [
  [
    'asistencia',
    'text-warn',
    'Alerta de inasistencia',
    'Tu porcentaje de asistencia en el plantel está por debajo del 85% mínimo.',
  ],
  ['academica', 'text-bad', 'Alerta académica', 'Tienes materias reprobadas o tu promedio es inferior a 6.0.'],
  ['financiera', 'text-warn', 'Alerta de colegiatura', 'Cuentas con mensualidades vencidas en administración.'],
  ['intervencion', 'text-action', 'Intervención activa', 'Tienes un plan de apoyo coordinado por orientadores.'],
];

const SIN_ALERTAS = 'No tienes alertas de riesgo académico o financiero activas.';

function alertas({ nivel, estaLimpio, alertas }: Riesgo) {
  const activas = ALERTAS.filter(([cual]) => alertas[cual]);
  if (activas.length)
    return html`<ul class="mt-2 divide-y divide-line">${activas.map(
      ([, color, titulo, texto]) => html`
        <li class="flex gap-3 py-3"><span class="tesmor-dot mt-1.5 flex-none ${color}"></span>
          <div><h3 class="font-semibold">${titulo}</h3><p class="text-sm text-ink-2">${texto}</p></div></li>`,
    )}</ul>`;
  if (estaLimpio)
    return vacio({ icon: icono('verified_user'), title: '¡Tu expediente está limpio!', description: SIN_ALERTAS });
  return html`<p class="mt-2 text-sm">${nivel ? SIN_ALERTAS : 'Todavía no hay datos para avisarte de algo.'}</p>`;
}

const recurso = (href: string, dibujo: Icono, texto: string) =>
  html`<a href=${href} class="tesmor-btn">${icono(dibujo)}${texto}</a>`;

/** Draws the student's risk: its level, its reasons, and what helps. */
export const vistaDelRiesgo = (riesgo: Riesgo, faltasQueQuedan?: number): TemplateResult => html`
  ${estado(riesgo)}
  <section class="tesmor-card grid divide-y divide-line lg:grid-cols-3 lg:divide-x lg:divide-y-0" aria-label="Indicadores">${anillos(riesgo, faltasQueQuedan).map(anillo)}</section>
  <div class="grid items-start gap-4 lg:grid-cols-2">
    <section class="tesmor-card p-5"><h2 class="text-lg font-bold">Desglose de alertas del ciclo</h2>${alertas(riesgo)}</section>
    <section class="tesmor-card p-5">
      <h2 class="text-lg font-bold">Plan de autogestión recomendado</h2>
      <p class="mt-2 mb-4">${planDe(riesgo)}</p>
      <div class="flex flex-wrap gap-3">${recurso('/alumnos/tecnicas-estudio.html', 'menu_book', 'Técnicas de Estudio')}${recurso('/alumnos/mentalidad.html', 'psychology', 'Hacks de Hábitos')}</div>
    </section>
  </div>`;
