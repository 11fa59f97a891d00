import { html, render } from 'lit-html';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import type { SalidaTemporal } from '../../../runtime/tipos/asistencia';
import { buscarAlumno, state } from '../estado';
import { sonarAviso } from '../tonos';
import { avanceDe, minutosTolerados } from './avance';
import { actualizarBannerAlumnosFuera } from './fuera';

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

function mostrarTiempos() {
  for (const lugar of porId('lista-alumnos').querySelectorAll<HTMLElement>('.badge-banio-timer'))
    render(insignia(state.temporizadoresBanio[lugar.dataset.id ?? '']), lugar);
  actualizarBannerAlumnosFuera();
}

/** Tells the teacher once when a student's time is nearly over, and once when it is. */
function avisar([id, salida]: [string, SalidaTemporal]) {
  const { critico, excedido } = avanceDe(salida);
  if (critico && !salida.alertado80) {
    salida.alertado80 = true;
    window.TesmorOffline?.Sync.hapticFeedback('medium');
  }
  if (!excedido || salida.alertado100) return;
  salida.alertado100 = true;
  sonarAviso('error');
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
