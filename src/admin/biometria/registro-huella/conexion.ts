import { mensajeDe } from '../../../runtime/controles';
import { boton, escribir, estaAbierto, mostrar, porId } from '../../../runtime/elementos';
import type { Conexion } from '../lector/lector';
import { addLog, showMessage } from './bitacora';
import { dejarDeTomar, quitarBarrido } from './captura';
import { estaCompleto } from './huellas';
import { sdk } from './sdk';

const CONEXIONES: Record<Conexion, string> = {
  connecting: 'Conectando...',
  connected: 'Conectado',
  disconnected: 'Desconectado',
};

/** Follows who drives the reader, and the reader. */
function setupSDKCallbacks(): void {
  sdk.onConnectionChange = (conexion) => {
    porId('conexion').dataset.estado = conexion;
    escribir('conexion-texto', CONEXIONES[conexion]);
  };
  sdk.onDeviceConnected = ({ name }) => {
    if (name) escribir('lector-nombre', name);
    mostrar(true, 'lector');
    mostrar(false, 'btn-conectar');
    mostrar(!estaCompleto(), 'btn-iniciar', 'btn-reiniciar');
    showMessage('Lector conectado. Seleccione un dedo y presione "Iniciar Captura".', 'success');
    addLog(`Dispositivo conectado: ${name || 'U.are.U'}`, 'success');
  };
  sdk.onDeviceDisconnected = () => {
    if (!estaAbierto('lector')) return; // there was none to lose
    dejarDeTomar();
    mostrar(false, 'lector', 'btn-iniciar');
    mostrar(true, 'btn-conectar');
    showMessage('El lector se ha desconectado. Verifique la conexión USB.', 'error');
    addLog('Dispositivo desconectado', 'error');
  };
  sdk.onError = ({ message }) => {
    quitarBarrido();
    showMessage(message, 'error');
    addLog(message, 'error');
  };
}

/** A reader that is plugged in later is found by pressing the button again. */
async function connectDevice(): Promise<void> {
  const conectar = boton('btn-conectar');
  conectar.disabled = true;
  showMessage('Conectando con el lector de huellas...');
  addLog('Intentando conexión con DigitalPersona Lite Client...');
  try {
    await sdk.connect();
    addLog('Conexión establecida con el agente DigitalPersona', 'success');
  } catch (error) {
    console.warn('[Huellas] Sin lector:', error);
    showMessage(
      'No se pudo conectar con el lector. Verifique que el DigitalPersona Lite Client esté instalado y ejecutándose.',
      'error',
    );
    addLog(`Error de conexión: ${mensajeDe(error)}`, 'error');
    mostrar(true, 'btn-conectar');
  } finally {
    conectar.disabled = false;
  }
}

export function prepararLector(): void {
  setupSDKCallbacks();
  boton('btn-conectar').addEventListener('click', connectDevice);
  void connectDevice();
}
