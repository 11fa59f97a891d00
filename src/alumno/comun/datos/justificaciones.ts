// A student's absences, and the requests to justify them.
import { comoDataUrl, leerEntero } from '../../../runtime/archivos';
import { escribirDia } from '../../../runtime/formato/fecha';
import { aligerar } from '../../../runtime/foto';
import { nuevoId } from '../../../runtime/nuevo-id';
import { borrarAdjunto, guardarAdjunto, leerAdjunto } from '../../../runtime/pendientes/adjuntos';
import { Cola, type Desenlace } from '../../../runtime/pendientes/cola';
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, texto } from '../../../runtime/registro';
import { duenoDeLaSesion } from './perfil';

const leerFalta = (cruda: Registro) => ({
  /** Day as the server writes it, and gets it back. */
  fecha: texto(cruda, 'Fecha'),
  /** Day as people read it. */
  dia: texto(cruda, 'FechaFormatted', 'Fecha'),
  materia: texto(cruda, 'Materia') || 'Inasistencia general',
});

/** An absence that nobody has justified. */
export type Falta = ReturnType<typeof leerFalta>;

export const pedirFaltas = (): Promise<Falta[]> =>
  pedir('/api/alumno/faltas-injustificadas', { leer: ({ faltas }) => listaDe(faltas, leerFalta) });

const leerJustificante = (crudo: Registro) => ({
  fecha: texto(crudo, 'Fecha_justificada', 'Fecha'),
  motivo: texto(crudo, 'Principal_Motivo', 'Motivo'),
  emision: texto(crudo, 'Fecha_de_emision', 'FechaEmision'),
  /** "Pendiente", "Aprobada" or "Rechazada" */
  estado: texto(crudo, 'Estado_justificacion', 'Estado') || 'Pendiente',
  detalle: texto(crudo, 'Detalle_Justificacion', 'Detalle'),
});

/** A request to justify an absence, with the school's decision. */
export type Justificante = ReturnType<typeof leerJustificante>;

export const pedirHistorial = (): Promise<Justificante[]> =>
  pedir('/api/alumno/justificaciones/historial', { leer: ({ historial }) => listaDe(historial, leerJustificante) });

export interface Solicitud {
  fecha: string;
  motivo: string;
  detalle: string;
}

interface SolicitudEnEspera extends Solicitud {
  /** Also the key under which the device keeps the proof. */
  id: string;
  comprobanteNombre: string;
  /** Epoch milliseconds. */
  timestamp: number;
}

/** Time for a phone's photo over a phone's signal. */
const PLAZO_CON_COMPROBANTE = 300_000;

const peticionDe = async (solicitud: Solicitud, comprobante: Blob | undefined, comprobanteNombre: string) => ({
  direccion: '/api/alumno/justificaciones/solicitar',
  cuerpo: {
    fecha: solicitud.fecha,
    motivo: solicitud.motivo,
    detalle: solicitud.detalle,
    comprobanteBase64: comprobante ? await comoDataUrl(comprobante) : null,
    comprobanteNombre: comprobante ? comprobanteNombre : null,
  },
  plazo: PLAZO_CON_COMPROBANTE,
});

const olvidarComprobante = (id: string) =>
  borrarAdjunto(id).catch((error) => console.warn('[Justificaciones] Un comprobante sigue en el dispositivo:', error));

const SI_SE_NIEGA = 'Inténtalo de nuevo más tarde.';

/** The school's message about the last request that it took. */
let dicho = '';

export const colaDeJustificantes = new Cola<SolicitudEnEspera>({
  nombre: 'justificantes',
  clave: (dueno) => `tesmor_alumno_justificaciones_outbox_${dueno}`,
  dueno: duenoDeLaSesion,
  leer: (guardada) => {
    const id = texto(guardada, 'id');
    const fecha = texto(guardada, 'fecha');
    return id && fecha
      ? {
          id,
          fecha,
          motivo: texto(guardada, 'motivo'),
          detalle: String(guardada.detalle ?? ''),
          comprobanteNombre: texto(guardada, 'comprobanteNombre'),
          timestamp: numero(guardada, 'timestamp') ?? 0,
        }
      : undefined;
  },
  peticion: async (solicitud) => peticionDe(solicitud, await leerAdjunto(solicitud.id), solicitud.comprobanteNombre),
  pesada: true,
  // The session has just been found alive: the school refuses this request itself.
  rechaza: (estado) => estado === 403,
  siSeNiega: SI_SE_NIEGA,
  alAceptar: (_, mensaje) => {
    dicho = mensaje;
  },
  alQuitar: ({ id }) => void olvidarComprobante(id),
  explicar: ({ fecha, motivo, detalle }, negativa) => ({
    icono: 'warning',
    titulo: 'Tu justificante no fue aceptado',
    texto: `${escribirDia(fecha)}, ${motivo}: ${negativa} Escribiste: “${detalle}”`,
  }),
});

interface Entrega {
  desenlace: Desenlace;
  /** The school's words, if it has any. */
  mensaje?: string;
}

/** Sends a request, or keeps it on the device while the school is out of reach. Fails with the school's reason. */
export async function solicitarJustificacion(solicitud: Solicitud, elegido: File): Promise<Entrega> {
  const id = nuevoId();
  const comprobante = await leerEntero(await aligerar(elegido));
  const comprobanteNombre = comprobante.name;
  try {
    await guardarAdjunto(id, comprobante);
  } catch (error) {
    console.warn('[Justificaciones] El comprobante no cupo en el dispositivo:', error);
    const { direccion, ...envio } = await peticionDe(solicitud, comprobante, comprobanteNombre);
    return { desenlace: 'enviado', mensaje: await pedir(direccion, { ...envio, siSeNiega: SI_SE_NIEGA }) };
  }
  try {
    const captura = { id, ...solicitud, comprobanteNombre, timestamp: Date.now() };
    const desenlace = await colaDeJustificantes.entregar(captura);
    return desenlace === 'enviado' ? { desenlace, mensaje: dicho } : { desenlace };
  } finally {
    // Where the device had no room for the record either, nothing else would remove its proof.
    if (!colaDeJustificantes.propias().some((una) => una.id === id)) void olvidarComprobante(id);
  }
}
