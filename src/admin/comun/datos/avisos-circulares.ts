import { mensajeDelServidor, PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, type Registro, siNo, texto } from '../../../runtime/registro';

const RAIZ = '/api/caja-notificaciones';

export type Prioridad = 'normal' | 'medium' | 'high' | 'critical';
export type Audiencia = 'PROFESOR' | 'TUTOR' | 'ALUMNO';

interface Contenido {
  tipo?: string;
  titulo: string;
  mensaje: string;
  prioridad?: Prioridad;
  enviarWhatsApp?: boolean;
  /** Where the notice leads. */
  url?: string;
}

interface AvisoAPersona extends Contenido {
  rolDestino: Audiencia;
  /** A teacher's id, or a student's control number, also for his guardians. Only `null` means everybody. */
  idDestino: string | null;
}

interface AvisoADepartamento extends Contenido {
  /** The role of its staff. */
  rolDestino: `${number}`;
}

export type AvisoCircular = AvisoAPersona | AvisoADepartamento;

/** What goes to everybody takes the server its time, and must not be sent again meanwhile. */
const PLAZO_MS = 180_000;

const leerEntrega = (respuesta: Registro) => ({
  mensaje: mensajeDelServidor(respuesta),
  /** None of its recipients uses an account yet, and WhatsApp doesn't tell them. */
  nadieLoOye: siNo(respuesta, 'nadie_lo_oye'),
});

export type Entrega = ReturnType<typeof leerEntrega>;

/**
 * Sends a notice to people's inboxes and, when asked to, by WhatsApp. Servers take an empty recipient for everybody.
 */
export async function despacharAviso(aviso: AvisoCircular, siSeNiega = 'No se pudo despachar el aviso') {
  if ('idDestino' in aviso && aviso.idDestino?.trim() === '') throw new Error('No se sabe a quién enviar este aviso.');
  const esGeneral = 'idDestino' in aviso && aviso.idDestino === null;
  return pedir(`${RAIZ}/despachar-alerta`, {
    cuerpo: aviso,
    siSeNiega,
    plazo: esGeneral ? PLAZO_MS : undefined,
    leer: leerEntrega,
  });
}

const leerPlantilla = (cruda: Registro) => ({
  id: idDe(cruda.id),
  categoria: texto(cruda, 'categoria'),
  titulo: texto(cruda, 'titulo'),
  prioridad: texto(cruda, 'prioridad') || 'normal',
  mensaje: texto(cruda, 'mensaje'),
});

export type PlantillaCircular = ReturnType<typeof leerPlantilla>;

/** Notices that only need to be sent, for these people. */
export const pedirPlantillas = (rolDestino: Audiencia) =>
  pedir(`${RAIZ}/plantillas`, { filtros: { rolDestino }, leer: ({ data }) => listaDe(data, leerPlantilla) });

/** Tells guardians and management of every student who should have come by now. Gives what the server says it did. */
export const ejecutarCorte = (): Promise<string> =>
  pedir(`${RAIZ}/ejecutar-corte-tolerancia`, { cuerpo: { enviarWhatsApp: true }, plazo: PLAZO_MS }).catch((error) => {
    if (!(error instanceof PeticionRechazada) || (error.estado < 500 && error.message)) throw error;
    const message = `HTTP ${error.estado}.`;
    throw new PeticionRechazada(message, error.estado, { message });
  });
