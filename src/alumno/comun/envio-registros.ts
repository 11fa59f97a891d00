import { intentar } from '../../runtime/peticiones/pedir';
import { getOfflineQueue, type RegistroPendiente, recuperarCola, removeOfflineAttendance } from './cola-registros';
import { duenoDeLaSesion } from './perfil-guardado';

export interface Envio {
  entregados: number;
  /** They stay and are sent again, but the student may register anew. */
  rechazados: { pendiente: RegistroPendiente; motivo: string }[];
}

declare global {
  interface DocumentEventMap {
    /** The frame has sent what waited. */
    'tesmor:asistencias-enviadas': CustomEvent<Envio>;
  }
}

const YA_ESTA = /Ya registraste|duplicad/;

type Juicio = 'entregado' | 'repetido' | 'aplazado' | { motivo: string };

async function mandar({ bodyData, timestampEscaneo }: RegistroPendiente): Promise<Juicio> {
  const {
    aceptada,
    estado,
    mensaje: motivo,
  } = await intentar('/api/asistencia-movil/check-in-web', {
    cuerpo: { ...bodyData, timestampEscaneo, esSincronizacionOffline: true },
  });
  if (aceptada) return 'entregado';
  console.warn('[Asistencias] Registro pendiente no aceptado:', estado, motivo);
  if (YA_ESTA.test(motivo)) return 'repetido';
  // A server in trouble, or a session that ran out, has not judged the check-in.
  return estado >= 500 || estado === 401 ? 'aplazado' : { motivo: motivo || 'No se pudo procesar la asistencia.' };
}

/** One check-in after the other, as they were made. The first that gets no answer ends the round. */
async function enviarRonda(): Promise<Envio> {
  const envio: Envio = { entregados: 0, rechazados: [] };
  for (const pendiente of getOfflineQueue()) {
    // Somebody else may have signed in while the ones before were on their way.
    const juicio = pendiente.dueno === duenoDeLaSesion() && (await mandar(pendiente).catch(() => false));
    if (!juicio) break;
    if (juicio === 'entregado') envio.entregados++;
    if (juicio === 'entregado' || juicio === 'repetido') removeOfflineAttendance(pendiente.id);
    if (typeof juicio === 'object') envio.rechazados.push({ pendiente, motivo: juicio.motivo });
  }
  return envio;
}

let enviando: Promise<Envio> | undefined;

/** Where browsers have no locks, there is one page at a time: that of the phone app. */
const enTurno = (enviar: () => Promise<Envio>) =>
  navigator.locks
    ? navigator.locks.request('tesmor-asistencias', { ifAvailable: true }, (libre) => (libre ? enviar() : undefined))
    : enviar();

/** Sends what waits of the signed-in student. Does nothing while this or another tab is at it. */
export async function syncOfflineAttendanceQueue(): Promise<Envio | undefined> {
  await recuperarCola();
  if (enviando || !navigator.onLine || getOfflineQueue().length === 0) return undefined;
  return enTurno(async () => {
    enviando = enviarRonda();
    return enviando.finally(() => {
      enviando = undefined;
    });
  });
}
