import { html, nothing, type TemplateResult } from 'lit-html';
import type { Icono } from '../../estilos/iconos';
import { hoyNoHayClases } from '../../runtime/datos/dia-sin-clases';
import { hoy } from '../../runtime/formato/fecha';
import { formatoDeDia } from '../../runtime/formato/forma-propia';
import { leerHora } from '../../runtime/formato/hora-escolar';
import { icono } from '../../runtime/icono';
import type { Tono } from '../../runtime/insignia';
import type { Panel, Paso } from '../comun/datos/panel';
import { tonoDe } from './paso';

const diaCorto = formatoDeDia('EEE, d MMM');

const MARCAS: Record<Tono, [estado: string, dibujo: Icono]> = {
  ok: ['PRESENTE', 'check'],
  warn: ['RETARDO', 'schedule'],
  bad: ['AUSENTE', 'close'],
  info: ['JUSTIFICADO', 'info'],
};

/** What the card says of the day: the news first. */
type Noticia = [tono: Tono, titular: string, detalle: unknown];

const enMinusculas = (estado: string) =>
  html`<span class="inline-block lowercase first-letter:uppercase">${estado}</span>`;

function noticiaDe({ estado, entrada, salida }: Paso): Noticia {
  const tono = tonoDe(estado);
  const llego = leerHora(entrada) && `Entrada: ${leerHora(entrada)}`;
  const salio = leerHora(salida) && `Salida: ${leerHora(salida)}`;
  if (salio) return [tono, salio, html`${enMinusculas(estado)}${llego && ` · ${llego}`}`];
  if (llego) return [tono, llego, enMinusculas(estado)];
  const soloEnClase = tono === 'ok' ? 'Estuvo en clase. No hay registro de su hora de entrada.' : '';
  return [tono, estado || 'Sin registro', soloEnClase];
}

function noticia({ hoy, sinClases }: Panel, esDeHoy: boolean): Noticia {
  if (hoy) return noticiaDe(hoy);
  if (sinClases) return ['info', esDeHoy ? 'Hoy no hay clases:' : 'No hubo clases:', sinClases];
  return esDeHoy
    ? ['warn', 'Sin registro hoy', 'Aún no se ha detectado actividad']
    : ['warn', 'Sin registro', 'Ese día no se detectó actividad'];
}

/** Shows the child's day at the gate, with its date: the device may have kept it from an earlier day. */
export function tarjetaDeHoy(panel: Panel): TemplateResult {
  const esDeHoy = panel.dia === hoy();
  const seSuspendio = esDeHoy && panel.hoy && panel.sinClases;
  const [tono, titular, detalle] = noticia(panel, esDeHoy);
  const [estado, dibujo] = MARCAS[tono];
  return html`
    <section id="today-section" class="grid content-between gap-3 rounded-card bg-deep p-4 text-sm text-on-deep narrow:-order-1 sm:p-5">
      <div class="flex items-baseline justify-between gap-3">
        <h2 class="text-sm font-semibold text-brand">${esDeHoy ? 'Hoy en el plantel' : 'Último día consultado'}</h2>
        <time datetime=${panel.dia}>${diaCorto(panel.dia)}</time>
      </div>
      <div id="today-content" class="flex gap-3 wrap-anywhere">
        <span class="tesmor-mark mt-0.5 size-9! flex-none text-[24px]!" data-estado=${estado} aria-hidden="true">${icono(dibujo)}</span>
        <div class="min-w-0">
          <strong class="block text-2xl lowercase sm:text-3xl first-letter:uppercase">${titular}</strong>
          <p>${detalle}</p>
        </div>
      </div>
      ${seSuspendio ? html`<p>${hoyNoHayClases(seSuspendio)}</p>` : nothing}
    </section>`;
}
