import { escribir, porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { alPrimerClic } from '../../runtime/segundo-clic';
import { bloquearCredencial } from './candado';
import { impedirCapturas } from './captura';
import { cargarDatos, refrescarDatos } from './carga';
import { desbloquear } from './desbloqueo';
import { credencial } from './estado';
import { prepararFoto } from './foto';
import { abrirPantallaCompleta, prepararPantallaCompleta } from './pantalla-completa';
import { voltearTarjeta } from './tarjeta';

/** Says on the card whether the phone has a network. */
function mostrarConexion(): void {
  escribir('conn-status-text', navigator.onLine ? 'Online' : 'Modo Offline');
  porId('conn-status-badge').classList.toggle('is-offline', !navigator.onLine);
}

const PARA_EMPEZAR_MS = 400;

/** Shows the code on the whole screen. A locked credential is opened first. */
async function mostrarEnGrande() {
  if (!credencial.abierta) await desbloquear();
  if (credencial.abierta) abrirPantallaCompleta();
}

const CONTROLES: Record<string, () => unknown> = {
  'btn-brightness': mostrarEnGrande,
  'btn-toggle-flip': voltearTarjeta,
  'btn-back-to-front': voltearTarjeta,
  'btn-unlock-biometric': desbloquear,
  'btn-trigger-biometric-circle': desbloquear,
  'btn-lock-toggle': () => (credencial.abierta ? bloquearCredencial() : desbloquear()),
};

iniciarPantalla(async () => {
  for (const [id, accion] of Object.entries(CONTROLES)) porId(id).addEventListener('click', alPrimerClic(accion));
  prepararFoto();
  prepararPantallaCompleta();
  impedirCapturas();
  document.addEventListener('visibilitychange', () => document.hidden && credencial.abierta && bloquearCredencial());
  addEventListener('online', () => void refrescarDatos());
  for (const cambio of ['online', 'offline']) addEventListener(cambio, mostrarConexion);
  mostrarConexion();
  bloquearCredencial();
  await cargarDatos();
  setTimeout(desbloquear, PARA_EMPEZAR_MS);
});
