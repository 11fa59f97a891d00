import { html, render } from 'lit-html';
import { cargando } from '../../runtime/avisos/carga';
import { fallo } from '../../runtime/avisos/fallo';
import { vacio } from '../../runtime/avisos/vacio';
import { escribir, porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { textoGradoYGrupo } from '../comun/datos/clases';
import type { ClaseDeHoy } from '../comun/datos/clases-de-hoy';
import { irACentroQr, irAPaseDeLista } from '../comun/direcciones';

const ASPECTOS: Record<string, [fila: string, insignia: string]> = {
  ACTIVA: ['is-activa', 'is-ok is-strong'],
  EN_PROGRESO: ['is-en-progreso', 'is-info'],
  FINALIZADA: ['is-finalizada', 'is-plain'],
};
const HABITUAL = ['', 'is-plain'] as const;

function fila(clase: ClaseDeHoy) {
  const { id, materia, inicio, fin, estado, aula } = clase;
  const [aspecto, insignia] = ASPECTOS[estado] ?? HABITUAL;
  const cual = `${materia}, ${textoGradoYGrupo(clase)}, ${inicio}`;
  return html`
    <article class="clase ${aspecto}">
      <p class="key num">${inicio}<span>${fin}</span></p>
      <div class="que"><div><h3>${materia}</h3><p>${textoGradoYGrupo(clase)} • Aula ${aula || 'N/A'}</p></div>
        <span class="tesmor-badge ${insignia}">${estado}</span></div>
      <a class="tesmor-btn is-quiet is-icon" href=${irAPaseDeLista(id)} title="Pasar lista (compatible offline)"
        aria-label="Pasar lista: ${cual}">${icono('fact_check')}</a>
      <a class="tesmor-btn is-quiet is-icon" href=${irACentroQr(id)} title="Centro QR"
        aria-label="Centro QR: ${cual}">${icono('qr_code_2')}</a>
    </article>`;
}

const sinClases = () =>
  vacio({
    icon: icono('event_note'),
    title: 'Sin clases programadas para hoy',
    description: 'Disfruta tu jornada o consulta tu horario semanal.',
  });

/** Shows today's classes. `deLaCopia`: they come from the device, not from the server. */
export function mostrarClases(clases: ClaseDeHoy[], deLaCopia: boolean): void {
  escribir('contador-clases', `${clases.length} clases${deLaCopia ? ' (offline)' : ''}`);
  render(clases.length ? clases.map(fila) : sinClases(), porId('clases-hoy'));
}

export const mostrarEsperaDeClases = () => render(cargando(5), porId('clases-hoy'));

export const mostrarFalloDeClases = (motivo: string, reintentar?: () => void) =>
  render(fallo(motivo, reintentar), porId('clases-hoy'));
