// The phone that a student checks in with, as the school knows it.
import type { Cabeceras } from '../../../runtime/peticiones/cabeceras';
import { leerContestacion } from '../../../runtime/peticiones/contestacion';
import { traer } from '../../../runtime/peticiones/pedir';
import { numero, type Registro, registroDe, sinNulos, texto } from '../../../runtime/registro';

/** Description of a device, by which staff and students tell phones apart. */
export interface Aparato {
  deviceId: string;
  deviceName: string;
  plataforma: 'WEB' | 'IOS' | 'ANDROID';
  modeloDispositivo: string;
  sistemaOperativo: string;
  versionApp: string;
}

export const leerEstado = (cruda: Registro) => {
  const activo = registroDe(cruda.dispositivoActivo);
  return {
    // Pages that call the guard get the server's answer whole.
    ...sinNulos(cruda),
    success: cruda.success === true,
    esAutorizado: cruda.esAutorizado === true,
    /** The school's id of the device that asked. */
    deviceId: texto(cruda, 'deviceId'),
    /** The device that has the right now, if any. */
    dispositivoActivo: cruda.dispositivoActivo
      ? { deviceId: texto(activo, 'deviceId'), deviceName: texto(activo, 'deviceName', 'modelo') }
      : undefined,
    correoMascara: texto(cruda, 'correoMascara'),
    status: numero(cruda, 'status') ?? 0,
    message: texto(cruda, 'message'),
  };
};

/** The server's answer about a device: to a status check, to a transfer, and to a check-in that it refuses. */
export type EstadoDispositivo = Partial<ReturnType<typeof leerEstado>>;

/** The guard's own addresses and headers: it also works on pages without the frame. */
interface Remitente {
  resolveUrl: (ruta: string) => string;
  getAuthHeaders: () => Cabeceras;
}

const enviar = ({ resolveUrl, getAuthHeaders }: Remitente, ruta: string, cuerpo?: object) =>
  traer(resolveUrl(`/api/asistencia-movil/${ruta}`), { cuerpo, cabeceras: getAuthHeaders() });

const leer = async (respuesta: Response) => leerEstado(await leerContestacion(respuesta));

/**
 * Asks whether a device may check in. The first one that asks gets the right, unless it is `soloConsulta`. Fails with
 * `HTTP_404` and the like where the server doesn't say.
 */
export async function pedirEstado(quien: Remitente, aparato: Aparato, soloConsulta: boolean) {
  const consulta = new URLSearchParams({ ...aparato, ...(soloConsulta && { soloConsulta: 'true' }) });
  const respuesta = await enviar(quien, `dispositivo-estado?${consulta}`);
  if (!respuesta.ok) throw new Error(`HTTP_${respuesta.status}`);
  return leer(respuesta);
}

export const pedirCodigo = async (quien: Remitente, aparato: Aparato) =>
  leer(await enviar(quien, 'solicitar-transferencia-otp', aparato));

export const transferir = async (quien: Remitente, aparato: Aparato, otp: string) =>
  leer(await enviar(quien, 'confirmar-transferencia', { ...aparato, otp }));
