import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { botonPorId } from '../../runtime/elementos';
import { escucharEventos } from '../../runtime/eventos';
import { idDe } from '../../runtime/registro';
import { seguirReloj } from '../../runtime/reloj-pagina';
import type { Eventos } from '../../runtime/tipos/eventos';
import { atenderPasosAtras } from '../../shell/atras/pasos';
import { alEnviarse, sinConexion } from '../comun/dispositivo';
import { cargarTodo, esOtroDia } from './carga';
import { clasesDeHoy, dibujar, dibujarMonitor } from './dibujo';
import { PANEL_DE_SALIDA, prepararSalidaTemporal } from './salida-temporal';
import { PANEL_DE_TARJETAS, prepararTarjetas } from './tarjetas';

const MONITOR_MS = 10_000;

/** Runs an action at a press, and disables its button until the action has ended. */
function alPulsar(id: string, hacer: () => Promise<void>): void {
  const pulsado = botonPorId(id);
  pulsado.disabled = false;
  pulsado.addEventListener('click', async () => {
    pulsado.disabled = true;
    await hacer().finally(() => {
      pulsado.disabled = false;
    });
  });
}

async function actualizar(): Promise<void> {
  if (await cargarTodo()) mostrarNotificacion('Dashboard actualizado', 'success');
  else mostrarNotificacion('No se pudo actualizar', 'warning', { texto: 'Ves los últimos datos que llegaron.' });
}

/**
 * Loads the page again when one of its classes has been opened or closed, perhaps on another device. Before they are
 * known any may be.
 */
function cargarSiEsSuya({ idHorarioClase }: Partial<Eventos['clase_cerrada']> = {}): void {
  const esDeOtro = clasesDeHoy()?.every(({ id }) => idDe(id) !== idDe(idHorarioClase));
  if (!esDeOtro) void cargarTodo();
}

/** Downloads the week. The offline engine itself tells the teacher when it is on the device. */
async function descargarSemana(): Promise<void> {
  if (!sinConexion()) mostrarNotificacion('Descargando tu semana...');
  const resultado = await window.TesmorOffline?.autoDescargarPaqueteSemanal({ forzar: true, silencioso: false });
  if (resultado?.success) return;
  const texto = sinConexion() ? 'Necesitas internet para descargarla.' : 'Inténtalo de nuevo en un momento.';
  mostrarNotificacion('Tu semana no se descargó', 'warning', { texto });
}

/** Opens the copilot. If its script has not come yet, the frame opens it later. */
const abrirCopiloto = () =>
  window.TesmorCopilotoProfesor ? window.TesmorCopilotoProfesor.open() : window.openTesmorChatDrawer?.();

export async function arrancar(): Promise<void> {
  prepararTarjetas();
  prepararSalidaTemporal();
  atenderPasosAtras({ dialogos: [PANEL_DE_SALIDA, PANEL_DE_TARJETAS] });
  alPulsar('btn-actualizar', actualizar);
  alPulsar('btn-descargar-semana', descargarSemana);
  document.getElementById('btn-abrir-copiloto')?.addEventListener('click', abrirCopiloto);
  addEventListener('tesmor:offline-package-updated', () => sinConexion() && cargarTodo());
  seguirReloj(() => (esOtroDia() ? cargarTodo() : dibujar()), cargarTodo);
  escucharEventos({ clases_updated: cargarTodo, clase_activada: cargarSiEsSuya, clase_cerrada: cargarSiEsSuya });
  addEventListener('online', () => void cargarTodo());
  alEnviarse('asistencia', cargarTodo);
  setInterval(() => document.hidden || dibujarMonitor(), MONITOR_MS);
  await cargarTodo();
}
