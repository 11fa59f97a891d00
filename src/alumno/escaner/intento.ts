import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { SinLector } from '../../runtime/camara/lector';
import { leerConCamara } from '../../runtime/camara/lectura';
import { escribir, mostrar, porId } from '../../runtime/elementos';
import { desplazarHasta, reanimar } from '../../runtime/movimiento';
import { sonar } from '../../runtime/puente/tonos';
import { ahoraSinVolver } from '../../runtime/sesion/hora-de-la-escuela';
import type { Movimiento } from '../comun/datos/asistencias';
import { preguntarPorElTelefono } from '../comun/telefono-propio';
import { actualizarEstadoBotones, ocuparBotones } from './botones';
import { sinConexion, sinEspacio } from './credencial-en-su-lugar';
import { autenticarWebAuthn, type Confirmacion, estaVinculado, puedeConfirmar } from './llave';
import { revisarSalida } from './margen-salida';
import { contextoDe, type Desenlace, entregar, idDelDispositivo } from './registro';
import { mostrarResultado, verPanel } from './resultado';
import { obtenerUbicacion, type Ubicacion } from './ubicacion';

/** One press of a button and all that follows from it. Its camera ends with it. */
interface Intento {
  movimiento: Movimiento;
  camara: AbortController;
  ubicacion?: Ubicacion;
}

/** Head start of the question for the camera: two questions for permission at once would compete. */
const ESPERA_UBICACION_MS = 800;

let actual: Intento | undefined;

const sigue = (intento: Intento) => intento === actual;

function terminar() {
  actual?.camara.abort();
  actual = undefined;
  ocuparBotones();
}

/** Goes back to the two buttons. An attempt that is under way ends and sends nothing. */
export function volverALosBotones(): void {
  terminar();
  verPanel('selection-screen');
  void actualizarEstadoBotones();
}

/** Tells whether this phone may check in. Without an answer it may: the school will judge the check-in itself. */
async function autorizado(intento: Intento): Promise<boolean> {
  const estado = await preguntarPorElTelefono();
  if (!estado || estado.authorized || !sigue(intento)) return true;
  terminar();
  window.TesmorDeviceAttendanceGuard?.showTransferModal(estado, () => iniciarFlujoConGeo(intento.movimiento));
  return false;
}

function concluir(...resultado: Parameters<typeof mostrarResultado>) {
  terminar();
  mostrarResultado(...resultado);
}

/** Begins a check-in, after a press on "Registrar entrada" or "Registrar salida". */
export async function iniciarFlujoConGeo(movimiento: Movimiento): Promise<void> {
  if (actual) return;
  const intento: Intento = { movimiento, camara: new AbortController() };
  actual = intento;
  ocuparBotones(movimiento);
  if (!(await autorizado(intento)) || !sigue(intento)) return;
  if (!navigator.onLine) return concluir('fallo', sinConexion);
  const anticipada = movimiento === 'SALIDA' ? await revisarSalida() : undefined;
  if (!sigue(intento)) return;
  if (anticipada) return concluir('fallo', anticipada);
  void abrirCamara(intento);
  setTimeout(async () => {
    if (sigue(intento)) intento.ubicacion = await obtenerUbicacion();
  }, ESPERA_UBICACION_MS);
}

async function abrirCamara(intento: Intento) {
  const { movimiento, camara } = intento;
  escribir('scanner-title', `Apunta al QR de ${movimiento === 'ENTRADA' ? 'entrada' : 'salida'}`);
  verPanel('scanner-wrapper');
  desplazarHasta(porId('reader'), 'nearest');
  try {
    const { alumbrar } = await leerConCamara(
      porId('reader'),
      (texto) => void alLeerCodigo(intento, texto),
      camara.signal,
    );
    prepararLinterna(alumbrar);
  } catch (error) {
    if (camara.signal.aborted) return;
    console.error('[Escáner] La cámara no abrió:', error);
    volverALosBotones();
    const sinLector = error instanceof SinLector;
    await abrirDialogo({
      icono: 'error',
      titulo: sinLector ? 'Falta el lector de códigos' : 'Permiso de cámara requerido',
      texto: sinLector
        ? error.message
        : 'No se pudo acceder a la cámara. Por favor verifica que hayas otorgado permisos en los ajustes de tu teléfono o navegador (Chrome / Safari / Configuración).',
    });
  }
}

function prepararLinterna(alumbrar?: (encendida: boolean) => Promise<void>) {
  const boton = porId('btn-linterna');
  boton.ariaPressed = 'false';
  mostrar(alumbrar !== undefined, 'btn-linterna');
  boton.onclick = async () => {
    const encendida = boton.ariaPressed !== 'true';
    await alumbrar?.(encendida);
    boton.ariaPressed = String(encendida);
  };
}

function avisarLectura() {
  void sonar({ onda: 'sine', pasos: [[0, 800]], volumen: 0.1, duracion: 0.1 });
  navigator.vibrate?.(100);
  reanimar(porId('scan-flash'), 'scan-flash');
}

/** Has the holder of a linked phone confirm who they are. Gives nothing where that can't be asked. */
async function confirmar(): Promise<Confirmacion | undefined> {
  if (!estaVinculado() || !puedeConfirmar()) return undefined;
  mostrarResultado('proceso', 'Coloca tu huella o Face ID para confirmar tu asistencia...');
  return autenticarWebAuthn();
}

async function alLeerCodigo(intento: Intento, texto: string) {
  if (intento.camara.signal.aborted) return;
  intento.camara.abort();
  avisarLectura();
  const escaneo = ahoraSinVolver();
  const confirmacion = await confirmar();
  if (!sigue(intento)) return;
  if (confirmacion?.success === false)
    return concluir(
      'fallo',
      confirmacion.message ||
        '🔒 Verificación biométrica requerida: No se pudo validar tu identidad para registrar asistencia.',
    );
  mostrarResultado('proceso', 'Registrando asistencia...');
  const deviceId = await idDelDispositivo();
  if (!sigue(intento)) return;
  const registro = {
    qrData: texto,
    tipoMovimiento: intento.movimiento,
    contexto: contextoDe(texto),
    webauthnVerificado: confirmacion !== undefined,
    webauthnCredentialId: confirmacion?.credentialId ?? null,
    deviceId,
    ...intento.ubicacion,
  };
  const desenlace = await entregar(registro, escaneo);
  // A student who has gone back reads the outcome on the buttons.
  if (sigue(intento)) explicar(desenlace, intento.movimiento);
  else void actualizarEstadoBotones();
}

function explicar(desenlace: Desenlace, movimiento: Movimiento) {
  terminar();
  switch (desenlace.tipo) {
    case 'registrada':
      return mostrarResultado('exito', desenlace.mensaje);
    case 'guardada':
      return mostrarResultado('guardado', desenlace.mensaje);
    case 'rechazada':
      return mostrarResultado('fallo', desenlace.mensaje);
    case 'perdida':
      return mostrarResultado('fallo', sinEspacio);
    case 'otro dispositivo':
      return pedirTransferencia(desenlace.respuesta, movimiento);
  }
}

function pedirTransferencia(respuesta: object, movimiento: Movimiento) {
  const rendirse = () =>
    mostrarResultado(
      'fallo',
      '🔒 Dispositivo no autorizado: La asistencia escolar solo puede marcarse desde tu dispositivo principal asignado.',
    );
  const guardia = window.TesmorDeviceAttendanceGuard;
  if (guardia) guardia.showTransferModal({ data: respuesta }, () => iniciarFlujoConGeo(movimiento), rendirse);
  else rendirse();
}
