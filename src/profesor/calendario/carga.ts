import { html, nothing, render } from 'lit-html';
import { fallo } from '../../runtime/avisos/fallo';
import { porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { cargarEventosPersonales } from './agenda/entradas';
import { cargarClasesHoy, cargarEventosEscolares, cargarHorarioSemanal } from './datos';
import { estado } from './estado';
import { renderizarCalendario } from './mes';
import { renderizarClasesHoy, renderizarProximosEventos } from './paneles';

const unaVez = (motivos: Map<unknown, string>) => [...new Set(motivos.values())].join(' ');

/** Gives the notice above the month: which lists are missing, else which come from the device and may be old. */
function aviso() {
  if (estado.faltas.size) return fallo(unaVez(estado.faltas), cargarDatosIniciales);
  if (!estado.copias.size) return nothing;
  return html`
    <p class="tesmor-notice is-mute" role="status">
      ${icono('cloud_off')}<span>${unaVez(estado.copias)} Ves lo que guardó este dispositivo.</span>
    </p>`;
}

export function dibujar(): void {
  renderizarCalendario();
  renderizarClasesHoy();
  renderizarProximosEventos();
  render(aviso(), porId('aviso-datos'));
}

export const recargarAgenda = () => cargarEventosPersonales().then(dibujar);

export async function cargarDatosIniciales(): Promise<void> {
  const cargas = [cargarHorarioSemanal, cargarEventosEscolares, cargarClasesHoy, cargarEventosPersonales];
  await Promise.all(cargas.map((cargar) => cargar().then(dibujar)));
}
