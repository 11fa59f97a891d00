import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { boton } from '../../runtime/elementos';
import { escucharEventos } from '../../runtime/eventos';
import { seguirReloj } from '../../runtime/reloj-pagina';
import { atenderPasosAtras } from '../../shell/atras/pasos';
import { sinConexion } from '../comun/dispositivo';
import { cargarTodo, esOtroDia } from './carga';
import { dibujar, dibujarMonitor } from './dibujo';
import { inicializarModalBanioDashboard, PANEL_DE_PERMISO } from './permiso';
import { inicializarCatalogoTarjetas, PANEL_DE_TARJETAS } from './tarjetas';

const MONITOR_MS = 10_000;

/** A press counts once, until what it began is over. */
function alPulsar(id: string, hacer: () => Promise<void>): void {
  const pulsado = boton(id);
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

/** The engine itself tells the teacher when the week is on the device. */
async function descargarSemana(): Promise<void> {
  if (!sinConexion()) mostrarNotificacion('Descargando tu semana...');
  const resultado = await window.TesmorOffline?.autoDescargarPaqueteSemanal({ forzar: true, silencioso: false });
  if (resultado?.success) return;
  const texto = sinConexion() ? 'Necesitas internet para descargarla.' : 'Inténtalo de nuevo en un momento.';
  mostrarNotificacion('Tu semana no se descargó', 'warning', { texto });
}

/** It may still be on its way: the frame then opens it once it is here. */
const abrirCopiloto = () =>
  window.TesmorCopilotoProfesor ? window.TesmorCopilotoProfesor.open() : window.openTesmorChatDrawer?.();

export async function arrancar(): Promise<void> {
  inicializarCatalogoTarjetas();
  inicializarModalBanioDashboard();
  atenderPasosAtras({ dialogos: [PANEL_DE_PERMISO, PANEL_DE_TARJETAS] });
  alPulsar('btn-actualizar', actualizar);
  alPulsar('btn-descargar-semana', descargarSemana);
  document.getElementById('btn-abrir-copiloto')?.addEventListener('click', abrirCopiloto);
  addEventListener('tesmor:offline-package-updated', () => sinConexion() && cargarTodo());
  seguirReloj(() => (esOtroDia() ? cargarTodo() : dibujar()), cargarTodo);
  escucharEventos({ clases_updated: cargarTodo });
  setInterval(() => document.hidden || dibujarMonitor(), MONITOR_MS);
  await cargarTodo();
}
