import { html, nothing, type TemplateResult } from 'lit-html';
import { hoyNoHayClases } from '../../runtime/datos/dia-sin-clases';
import { hoy } from '../../runtime/formato/fecha';
import { formatoDeDia } from '../../runtime/formato/forma-propia';
import { leerHora } from '../../runtime/formato/hora-escolar';
import type { Panel } from '../comun/datos/panel';
import { conPunto, tonoDe } from './paso';

const diaCorto = formatoDeDia('EEE, d MMM');

function registro({ hoy, sinClases }: Panel, esDeHoy: boolean) {
  if (!hoy && sinClases) return conPunto('info', esDeHoy ? 'Hoy no hay clases:' : 'No hubo clases:', sinClases);
  if (!hoy)
    return esDeHoy
      ? conPunto('warn', 'Sin registro hoy', 'Aún no se ha detectado actividad')
      : conPunto('warn', 'Sin registro', 'Ese día no se detectó actividad');
  const [entrada, salida] = [leerHora(hoy.entrada), leerHora(hoy.salida)];
  const horas = [entrada && `Entrada: ${entrada}`, salida && `Salida: ${salida}`].filter(Boolean).join(' · ');
  const tono = tonoDe(hoy.estado);
  const soloEnClase = tono === 'ok' && !horas ? 'Estuvo en clase. La puerta no registró su entrada.' : '';
  return conPunto(tono, hoy.estado || 'Sin registro', horas || soloEnClase);
}

/** Shows the child's day at the gate, with its date: the device may have kept it from an earlier day. */
export function tarjetaDeHoy(panel: Panel): TemplateResult {
  const esDeHoy = panel.dia === hoy();
  const seSuspendio = esDeHoy && panel.hoy && panel.sinClases;
  return html`
    <section id="today-section" class="tesmor-card p-4">
      <div class="mb-2 flex items-baseline justify-between gap-3">
        <h2 class="font-bold">${esDeHoy ? 'Hoy en el plantel' : 'Último día consultado'}</h2>
        <time class="text-sm text-ink-2" datetime=${panel.dia}>${diaCorto(panel.dia)}</time>
      </div>
      <div id="today-content" class="flex gap-3 text-lg">${registro(panel, esDeHoy)}</div>
      ${seSuspendio ? html`<p class="mt-2 text-sm text-ink-2">${hoyNoHayClases(seSuspendio)}</p>` : nothing}
    </section>`;
}
