import { html, render } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { escribir, mostrar, porId } from '../../../runtime/elementos';
import { dosCifras } from '../../../runtime/formato/texto';
import { icono } from '../../../runtime/icono';
import type { SalidaTemporal } from '../../../runtime/tipos/asistencia';
import { buscarAlumno, cambiar, state } from '../estado';
import { herramientasTraidas } from '../herramientas/traer';

/** After this part of the time a pass counts as critical. */
const CRITICO = 0.8;

export const minutosTolerados = ({ duracionSegundos }: SalidaTemporal): number => Math.round(duracionSegundos / 60);

/** Gives how long a student has been out, and whether that is too long. */
export function avanceDe(salida: SalidaTemporal) {
  const { inicioEpoch, duracionSegundos } = salida;
  const segundos = Math.floor((Date.now() - inicioEpoch) / 1000);
  const excedido = segundos >= duracionSegundos;
  const critico = segundos >= duracionSegundos * CRITICO;
  const transcurrido = `${Math.floor(segundos / 60)}:${dosCifras(segundos % 60)}`;
  return {
    segundos,
    transcurrido,
    excedido,
    critico,
    nivel: excedido ? 'excedido' : critico ? 'critico' : 'normal',
  } as const;
}

const TONOS = { normal: 'is-warn', critico: 'is-warn is-strong', excedido: 'is-bad is-strong' };

let reloj: ReturnType<typeof setInterval> | undefined;

/** The badge with a student's time out of the room. Without a pass, in a class of another day, it stands still. */
function insignia(salida?: SalidaTemporal) {
  if (!salida)
    return html`<span class="tesmor-badge is-warn">${icono('hourglass_top')}<span class="banio-timer-texto">15:00 - Sanitario</span></span>`;
  const { nivel, transcurrido } = avanceDe(salida);
  return html`<span class="tesmor-badge num ${TONOS[nivel]}">${icono('hourglass_top')}<span
    class="banio-timer-texto">${transcurrido} / ${minutosTolerados(salida)}m - ${salida.motivo}</span></span>`;
}

const PUNTOS = {
  normal: 'text-ok',
  critico: 'text-warn',
  excedido: 'animate-ping text-bad',
};

function ficha([id, salida]: [string, SalidaTemporal]) {
  const nombre = buscarAlumno(id)?.nombre || `Alumno ${id}`;
  const { nivel, transcurrido } = avanceDe(salida);
  return html`
    <div class="alumno-fuera is-${nivel}">
      <span class="tesmor-dot ${PUNTOS[nivel]}"></span>
      <div class="leading-tight">
        <b class="block max-w-[200px]" title=${nombre}>${nombre}</b>
        <span class="num text-xs uppercase">${salida.motivo} • ${transcurrido} / ${minutosTolerados(salida)}m</span>
      </div>
      <button type="button" class="tesmor-btn" data-reingreso=${id} title="Marcar reingreso al aula">Reingreso</button>
    </div>`;
}

/** Shows who is out of the room and for how long, each with a button to end the pass. */
function mostrarQuienesEstanFuera(): void {
  const salidas = Object.entries(state.temporizadoresBanio);
  mostrar(salidas.length > 0, 'banner-alumnos-fuera-aula');
  escribir('contador-fuera-aula', salidas.length);
  render(
    repeat(salidas, ([id]) => id, ficha),
    porId('chips-fuera-aula'),
  );
}

function mostrarTiempos() {
  for (const lugar of porId('lista-alumnos').querySelectorAll<HTMLElement>('.badge-banio-timer'))
    render(insignia(state.temporizadoresBanio[lugar.dataset.id ?? '']), lugar);
  mostrarQuienesEstanFuera();
}

/** Tells the teacher once when a student's time is nearly over, and once when it is. */
function avisar([id, salida]: [string, SalidaTemporal]) {
  const { critico, excedido } = avanceDe(salida);
  if (critico && !salida.alertado80) {
    cambiar(salida).alertado80 = true;
    window.TesmorOffline?.Sync.hapticFeedback('medium');
  }
  if (!excedido || salida.alertado100) return;
  cambiar(salida).alertado100 = true;
  herramientasTraidas()?.sonarAviso('error');
  window.TesmorOffline?.Sync.hapticFeedback('heavy');
  const alumno = buscarAlumno(id);
  if (alumno)
    mostrarNotificacion(`Tiempo excedido: ${alumno.nombre}`, 'warning', {
      texto: `Ha superado el límite de ${minutosTolerados(salida)} min para ${salida.motivo}.`,
    });
}

function alPasarUnSegundo() {
  const terminoLaClase = state.estadoActivacion?.clase_cerrada;
  if (!terminoLaClase) Object.entries(state.temporizadoresBanio).forEach(avisar);
  seguirSalidasTemporales();
}

/** Keeps the times up to date for as long as anybody is out. */
export function seguirSalidasTemporales(): void {
  mostrarTiempos();
  const hayAlguien = Object.keys(state.temporizadoresBanio).length > 0;
  if (hayAlguien) reloj ??= setInterval(alPasarUnSegundo, 1000);
  else reloj = void clearInterval(reloj);
}
