import { type Cabeceras, comoBearer, unirCabeceras } from '../../runtime/peticiones/cabeceras';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal, leerPrimera } from '../../runtime/sesion/local';
import { type Aparato, type EstadoDispositivo, pedirCodigo, pedirEstado, transferir } from '../comun/datos/dispositivo';
import { anotarTelefono } from '../comun/telefono-propio';
import { getDeviceInfo } from './descripcion';
import { anotarDispositivo, getDeviceId } from './identidad';
import { ofrecerTransferencia } from './transferencia';

export interface Dictamen {
  authorized: boolean;
  data?: EstadoDispositivo;
  deviceInfo?: Aparato;
  /** Reason why the school gave no verdict. */
  error?: string;
}

/** Keeps students to one phone for their check-ins. The server decides which; the guard asks and moves the right. */
export class TesmorDeviceAttendanceGuard {
  getDeviceId = getDeviceId;
  getDeviceInfo = getDeviceInfo;

  resolveUrl = (ruta: string): string => window.TesmorBridge?.resolveApiUrl(ruta) ?? ruta;

  getAuthHeaders(propias: Cabeceras = {}): Cabeceras {
    const token = leerPrimera(CLAVE.tokenAlumno, CLAVE.tokenAcceso, CLAVE.token, CLAVE.tokenAnterior);
    const comunes = {
      'X-Tenant-ID': leerPrimera(CLAVE.institucion, CLAVE.institucionActual) || 'default',
      Authorization: comoBearer(token),
      'X-Device-Id': leerLocal(CLAVE.dispositivo),
    };
    return unirCabeceras({ 'Content-Type': 'application/json' }, comunes, propias);
  }

  /** Asks whether this device may check in. Never fails: without a readable answer it may not. */
  async verifyDeviceStatus({ soloConsulta = false } = {}): Promise<Dictamen> {
    try {
      const deviceInfo = await getDeviceInfo();
      const data = await pedirEstado(this, deviceInfo, soloConsulta);
      if (data.deviceId && data.deviceId !== deviceInfo.deviceId) await anotarDispositivo(data.deviceId);
      const authorized = data.success && data.esAutorizado;
      if (data.success) anotarTelefono(authorized);
      return { authorized, data, deviceInfo };
    } catch (error) {
      console.error('[DeviceGuard] No se pudo comprobar el dispositivo:', error);
      return { authorized: false, error: error instanceof Error ? error.message : String(error) };
    }
  }

  requestTransferOtp = async (): Promise<EstadoDispositivo> => pedirCodigo(this, await getDeviceInfo());

  /**
   * Moves the right to this device; the former one loses it. The server takes no code twice: unless it says yes, the
   * device's status tells whether an earlier try, whose answer got lost, has moved the right.
   */
  async confirmTransfer(otp: string): Promise<EstadoDispositivo> {
    const pedido = transferir(this, await getDeviceInfo(), String(otp).trim());
    const aceptado = await pedido.then(({ success }) => success).catch(() => false);
    const { authorized, data }: Partial<Dictamen> = aceptado ? {} : await this.verifyDeviceStatus();
    const respuesta = (authorized && data) || (await pedido);
    const asignado = respuesta.success && respuesta.dispositivoActivo?.deviceId;
    if (asignado) await anotarDispositivo(asignado);
    if (respuesta.success) anotarTelefono(true);
    return respuesta;
  }

  /**
   * Explains a refusal, given as a verdict or as the server's answer, and offers to move the right here. One of the two
   * functions is called at the end.
   */
  showTransferModal(
    estado: object,
    alTransferir: (respuesta: EstadoDispositivo) => unknown = () => {},
    alCancelar: () => unknown = () => {},
  ): void {
    void ofrecerTransferencia(this, estado).then((respuesta) => (respuesta ? alTransferir(respuesta) : alCancelar()));
  }
}
