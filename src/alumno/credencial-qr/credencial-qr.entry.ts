import { porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { alPrimerClic } from '../../runtime/segundo-clic';
import { lockCredential } from './candado';
import { impedirCapturas } from './captura';
import { loadStudentData, refrescarDatos } from './carga';
import { updateConnectionStatus } from './conexion';
import { requestBiometricUnlock } from './desbloqueo';
import { credencial } from './estado';
import { prepararFoto } from './foto';
import { abrirPantallaCompleta, prepararPantallaCompleta } from './pantalla-completa';
import { toggleCardFlip } from './tarjeta';

const PARA_EMPEZAR_MS = 400;

/** Shows the code on the whole screen. A locked credential is opened first. */
async function mostrarEnGrande() {
  if (!credencial.abierta) await requestBiometricUnlock();
  if (credencial.abierta) abrirPantallaCompleta();
}

const CONTROLES: Record<string, () => unknown> = {
  'btn-brightness': mostrarEnGrande,
  'btn-toggle-flip': toggleCardFlip,
  'btn-back-to-front': toggleCardFlip,
  'btn-unlock-biometric': requestBiometricUnlock,
  'btn-trigger-biometric-circle': requestBiometricUnlock,
  'btn-lock-toggle': () => (credencial.abierta ? lockCredential() : requestBiometricUnlock()),
};

iniciarPantalla(async () => {
  for (const [id, accion] of Object.entries(CONTROLES)) porId(id).addEventListener('click', alPrimerClic(accion));
  prepararFoto();
  prepararPantallaCompleta();
  impedirCapturas();
  document.addEventListener('visibilitychange', () => document.hidden && credencial.abierta && lockCredential());
  addEventListener('online', () => void refrescarDatos());
  for (const cambio of ['online', 'offline']) addEventListener(cambio, updateConnectionStatus);
  updateConnectionStatus();
  lockCredential();
  await loadStudentData();
  setTimeout(requestBiometricUnlock, PARA_EMPEZAR_MS);
});
