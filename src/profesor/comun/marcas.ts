// Attendance marks on their way to the server, on whichever screen they were made.

import { intentar } from '../../runtime/peticiones/pedir';
import type { EstadoAsistencia } from '../../runtime/tipos/asistencia';

/** Refusals that stay the same however often the marks are sent. */
const DEFINITIVOS = [400, 422];

export type Marca = {
  id_alumnado: string;
  estado: EstadoAsistencia;
  observaciones: string | null;
};

/** Marks of one class on one day, as the server takes them and as they wait on the device. */
export type Lote = {
  id_horario_clase: string | number;
  fecha: string;
  asistencias: Marca[];
};

/** Where the marks are now. A refusal is for good, and says why. */
export type Entrega = { fin: 'servidor' | 'dispositivo' | 'ninguna parte' } | { fin: 'rechazo'; motivo?: string };

interface Opciones {
  /** Aborts the wait for the server: the device takes the marks. */
  corte?: AbortController;
  notificar_tutores?: boolean;
}

/** A dead line must not hold up the marks behind these: from then on the device takes them. */
const PLAZO_MS = 12_000;

async function enviar(cuerpo: object, corte = new AbortController()) {
  const reloj = setTimeout(() => corte.abort(), PLAZO_MS);
  try {
    return await intentar('/api/profesor-asistencia/registrar-masivo', {
      cuerpo,
      leer: ({ success }) => success === true,
      corte: corte.signal,
      aunqueSeCierre: true,
    });
  } finally {
    clearTimeout(reloj);
  }
}

/** Marks wait on the device although there is a network: the next good answer of the server sends them. */
let quedanEnCola = false;

/** Brings marks to safety, if there is a way: to the server, or onto the device, which sends them later. */
export async function entregarMarcas(lote: Lote, { corte, ...avisos }: Opciones = {}): Promise<Entrega> {
  const motor = window.TesmorOffline;
  if (motor?.Env.isOnline() === false) {
    if (await dejarEnDispositivo(lote)) return { fin: 'dispositivo' };
  } else if (await motor?.DB.hayAnterioresEnCola('asistencia', lote)) {
    // Sent now, these marks would be overwritten by the older ones that still wait.
    const guardado = await dejarEnDispositivo(lote);
    void motor?.sincronizar();
    if (guardado) return { fin: 'dispositivo' };
  }
  const respuesta = await enviar({ ...lote, ...avisos }, corte).catch((error) =>
    console.warn('[Asistencia] Marcas sin respuesta del servidor:', error),
  );
  if (respuesta?.datos) {
    if (quedanEnCola) void motor?.sincronizar();
    quedanEnCola = false;
    return { fin: 'servidor' };
  }
  if (respuesta && DEFINITIVOS.includes(respuesta.estado)) return { fin: 'rechazo', motivo: respuesta.mensaje };
  if (!(await dejarEnDispositivo(lote))) return { fin: 'ninguna parte' };
  quedanEnCola = true;
  return { fin: 'dispositivo' };
}

async function dejarEnDispositivo(lote: Lote): Promise<boolean> {
  try {
    if (!(await window.TesmorOffline?.DB.encolarAsistencia(lote))) return false;
    void window.TesmorOffline?.actualizarBadgesTabbar();
    return true;
  } catch (error) {
    console.error('[Asistencia] El dispositivo no guardó las marcas:', error);
    return false;
  }
}
