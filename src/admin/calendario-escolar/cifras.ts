import { html } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { barra } from '../../runtime/barra';
import { tiraDeCifras } from '../../runtime/cifras';
import { formatearFecha } from '../../runtime/formato/fecha';
import { pluralizar } from '../../runtime/formato/texto';
import { insignia } from '../../runtime/insignia';
import { cargarJuntos } from '../../runtime/listas/cargar-juntos';
import { type Avance, type Proximo, pedirResumenDelCalendario } from '../comun/datos/calendario';

const TONOS = ['text-action', 'text-warn', 'text-ok'];

const cifra = (leyenda: string, valor = 0) => html`
  <div><dd class="text-xl font-bold">${valor}</dd><dt class="text-xs text-ink-2">${leyenda}</dt></div>`;

const avanceDe = ({ nombre, inicio, fin, porcentaje, ...dias }: Avance, lugar: number) => html`
  <article class="tesmor-card p-4">
    <div class="flex items-start justify-between gap-3"><h2 class="min-w-0 text-base wrap-anywhere">${nombre}</h2>${lugar ? insignia('Activo', 'ok') : insignia('★ Principal', 'info')}</div>
    <p class="text-sm text-ink-2">${formatearFecha(inicio)} — ${formatearFecha(fin)}</p>
    <dl class="mt-3 flex flex-wrap justify-between gap-3">${cifra('Transcurridos', dias.transcurridos)}${cifra('Restantes', dias.restantes)}${cifra('Eventos', dias.eventos)}</dl>
    <p class="mt-3 flex justify-between text-sm"><span>Avance del ciclo</span><strong>${porcentaje}%</strong></p>
    ${barra(porcentaje, `mt-1 ${TONOS[lugar] ?? TONOS.at(-1)}`)}
  </article>`;

const sinCiclos = html`
  <article class="tesmor-card p-4">
    <h2 class="text-base">Sin ciclos activos</h2>
    <p class="text-sm text-ink-2">Configura o activa un ciclo lectivo para sincronizar el calendario escolar.</p>
    <a href="/admin/ciclos-escolares.html" class="tesmor-btn mt-3">Administrar Ciclos</a>
  </article>`;

function faltan(dias: number) {
  if (dias === 0) return insignia('Hoy', 'warn');
  return insignia(pluralizar(dias, 'día', 'días'), dias <= 7 ? 'warn' : 'info');
}

interface Acciones {
  alEditar: (id: string) => unknown;
  alAgregar: () => unknown;
}

/** Loads how far the active cycles have got, and which events come next. */
export function cargarCifras({ alEditar, alAgregar }: Acciones): Promise<void> {
  const proximo = ({ id, titulo, inicio, color, diasRestantes, afectaAsistencia }: Proximo) => html`
    <li>
      <button type="button" class="proximo" style="--tono:${color}" @click=${() => alEditar(id)}>
        <span class="min-w-0 grow wrap-anywhere"><strong class="block">${titulo}</strong><span class="block text-sm text-ink-2">${formatearFecha(inicio)}</span>${
          afectaAsistencia ? html`<span class="block text-sm text-bad-ink">No se toma asistencia</span>` : ''
        }</span>
        ${faltan(diasRestantes)}
      </button>
    </li>`;

  return cargarJuntos(pedirResumenDelCalendario, {
    avance: ({ ciclosActivos, transcurridos, restantes, noLaborables }) => html`
      <div class="avances">${ciclosActivos.length ? ciclosActivos.map(avanceDe) : sinCiclos}
      ${tiraDeCifras([
        { leyenda: 'Días transcurridos', valor: transcurridos, detalle: 'Ciclo principal' },
        { leyenda: 'Días restantes', valor: restantes, detalle: 'Ciclo principal' },
        { leyenda: 'Días no laborables', valor: noLaborables, detalle: 'Todos los ciclos' },
      ])}</div>`,
    'proximos-eventos': ({ proximos }) =>
      proximos.length
        ? html`<ul class="grid gap-2">${proximos.map(proximo)}</ul>`
        : vacio({
            title: 'Sin eventos próximos',
            description: 'No hay suspensiones o juntas programadas.',
            actionText: 'Nuevo Evento',
            onAction: alAgregar,
          }),
  });
}
