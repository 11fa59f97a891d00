import { type Cabeceras, comoBearer, unirCabeceras } from '../../runtime/peticiones/cabeceras';
import { leerContestacion } from '../../runtime/peticiones/contestacion';
import { traer } from '../../runtime/peticiones/pedir';
import { sinNulos } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal, leerPrimera } from '../../runtime/sesion/local';
import type { Respuesta } from '../../runtime/tipos/respuesta';
import { anotarTelefono } from '../comun/telefono-propio';
import { type Aparato, getDeviceInfo } from './descripcion';
import { anotarDispositivo, getDeviceId } from './identidad';
import { ofrecerTransferencia } from './transferencia';

interface Campos {
  esAutorizado: boolean;
  /** The school's id of the device that asked. */
  deviceId: string;
  dispositivoActivo: { deviceId?: string; deviceName?: string; modelo?: string } | null;
  correoMascara: string;
  status: number;
}

/** What the server says of a device: to a status check, to a transfer, and where it refuses a check-in. */
export type EstadoDispositivo = Partial<Respuesta<unknown, Campos>>;

export interface Dictamen {
  authorized: boolean;
  data?: EstadoDispositivo;
  deviceInfo?: Aparato;
  /** Why there is no answer to judge. */
  error?: string;
}

const leer = async (respuesta: Response): Promise<EstadoDispositivo> => sinNulos(await leerContestacion(respuesta));

const RUTA = '/api/asistencia-movil';

/** A student registers attendance with one phone at a time. The server decides which; this asks, explains and moves the right. */
export class TesmorDeviceAttendanceGuard {
  getDeviceId = getDeviceId;
  getDeviceInfo = getDeviceInfo;

  resolveUrl(ruta: string): string {
    return window.TesmorBridge?.resolveApiUrl(ruta) ?? ruta;
  }

  getAuthHeaders(propias: Cabeceras = {}): Cabeceras {
    const token = leerPrimera(CLAVE.tokenAlumno, CLAVE.tokenAcceso, CLAVE.token, CLAVE.tokenAnterior);
    const comunes = {
      'X-Tenant-ID': leerPrimera(CLAVE.institucion, CLAVE.institucionActual) || 'default',
      Authorization: comoBearer(token),
      'X-Device-Id': leerLocal(CLAVE.dispositivo),
    };
    return unirCabeceras({ 'Content-Type': 'application/json' }, comunes, propias);
  }

  /** Whether this device may register attendance now. Never fails: what can't be read counts as no. */
  async verifyDeviceStatus(): Promise<Dictamen> {
    try {
      const deviceInfo = await getDeviceInfo();
      const { deviceId, deviceName, plataforma, versionApp, modeloDispositivo, sistemaOperativo } = deviceInfo;
      const consulta = new URLSearchParams({
        deviceId,
        deviceName,
        plataforma,
        versionApp,
        modeloDispositivo,
        sistemaOperativo,
      });
      const respuesta = await this.#enviar(`dispositivo-estado?${consulta}`);
      if (!respuesta.ok) {
        console.warn('[DeviceGuard] El servidor no dio el estado del dispositivo:', respuesta.status);
        return { authorized: false, error: `HTTP_${respuesta.status}` };
      }
      const data = await leer(respuesta);
      if (data.deviceId && data.deviceId !== deviceId) await anotarDispositivo(data.deviceId);
      const authorized = data.success === true && data.esAutorizado === true;
      if (data.success) anotarTelefono(authorized);
      return { authorized, data, deviceInfo };
    } catch (error) {
      console.error('[DeviceGuard] No se pudo comprobar el dispositivo:', error);
      return { authorized: false, error: error instanceof Error ? error.message : String(error) };
    }
  }

  /** Has a code e-mailed to the student. */
  requestTransferOtp = async (): Promise<EstadoDispositivo> =>
    this.#pedir('solicitar-transferencia-otp', await getDeviceInfo());

  /** Moves the right to this device; the former one loses it. */
  async confirmTransfer(otp: string): Promise<EstadoDispositivo> {
    const respuesta = await this.#pedir('confirmar-transferencia', {
      ...(await getDeviceInfo()),
      otp: String(otp).trim(),
    });
    const asignado = respuesta.success && respuesta.dispositivoActivo?.deviceId;
    if (asignado) await anotarDispositivo(asignado);
    return respuesta;
  }

  /** Explains a refusal and offers to move the right here. One of the two is called at the end. */
  showTransferModal(
    estado: Dictamen | EstadoDispositivo,
    alTransferir: (respuesta: EstadoDispositivo) => unknown = () => {},
    alCancelar: () => unknown = () => {},
  ): void {
    void ofrecerTransferencia(this, estado).then((respuesta) => (respuesta ? alTransferir(respuesta) : alCancelar()));
  }

  #enviar = (ruta: string, cuerpo?: object) =>
    traer(this.resolveUrl(`${RUTA}/${ruta}`), { cuerpo, cabeceras: this.getAuthHeaders() });

  #pedir = async (ruta: string, cuerpo: object) => leer(await this.#enviar(ruta, cuerpo));
}
