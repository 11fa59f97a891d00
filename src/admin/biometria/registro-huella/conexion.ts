import { mensajeDe } from '../../../runtime/controles';
import { botonPorId, escribir, estaAbierto, mostrar, porId } from '../../../runtime/elementos';
import type { Conexion } from '../lector/lector';
import { anotar, mostrarMensaje } from './bitacora';
import { abandonarCaptura, quitarBarrido } from './captura';
import { estaCompleto } from './huellas';
import { sdk } from './sdk';

const CONEXIONES: Record<Conexion, string> = {
  connecting: 'Conectando...',
  connected: 'Conectado',
  disconnected: 'Desconectado',
};

/** Shows what becomes of the reader, and of the app or service that drives it. */
function seguirLector(): void {
  sdk.onConnectionChange = (conexion) => {
    porId('conexion').dataset.estado = conexion;
    escribir('conexion-texto', CONEXIONES[conexion]);
  };
  sdk.onDeviceConnected = ({ name }) => {
    if (name) escribir('lector-nombre', name);
    mostrar(true, 'lector');
    mostrar(false, 'btn-conectar');
    mostrar(!estaCompleto(), 'btn-iniciar', 'btn-reiniciar');
    mostrarMensaje('Lector conectado. Seleccione un dedo y presione "Iniciar Captura".', 'success');
    anotar(`Dispositivo conectado: ${name || 'U.are.U'}`, 'success');
  };
  sdk.onDeviceDisconnected = () => {
    if (!estaAbierto('lector')) return; // there was none to lose
    abandonarCaptura();
    mostrar(false, 'lector', 'btn-iniciar');
    mostrar(true, 'btn-conectar');
    mostrarMensaje('El lector se ha desconectado. Verifique la conexión USB.', 'error');
    anotar('Dispositivo desconectado', 'error');
  };
  sdk.onError = ({ message }) => {
    quitarBarrido();
    mostrarMensaje(message, 'error');
    anotar(message, 'error');
  };
}

/** Connects the reader. One that is plugged in later is found by pressing the button again. */
async function conectarLector(): Promise<void> {
  const conectar = botonPorId('btn-conectar');
  conectar.disabled = true;
  mostrarMensaje('Conectando con el lector de huellas...');
  anotar('Intentando conexión con DigitalPersona Lite Client...');
  try {
    await sdk.connect();
    anotar('Conexión establecida con el agente DigitalPersona', 'success');
  } catch (error) {
    console.warn('[Huellas] Sin lector:', error);
    mostrarMensaje(
      'No se pudo conectar con el lector. Verifique que el DigitalPersona Lite Client esté instalado y ejecutándose.',
      'error',
    );
    anotar(`Error de conexión: ${mensajeDe(error)}`, 'error');
    mostrar(true, 'btn-conectar');
  } finally {
    conectar.disabled = false;
  }
}

export function prepararLector(): void {
  seguirLector();
  botonPorId('btn-conectar').addEventListener('click', conectarLector);
  void conectarLector();
}
