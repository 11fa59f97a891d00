// The assistant that answers questions in plain words, in every portal.
import { descargar } from '../descargas';
import { PeticionRechazada } from '../peticiones/contestacion';
import { intentar, pedir } from '../peticiones/pedir';
import { esRegistro, idDe, listaDe, type Registro, registroDe, siNo, texto } from '../registro';
import type { RolPortal } from '../tipos/usuario';

export interface Archivo {
  direccion: string;
  nombre: string;
}

/** A chart as the kit takes it. */
export interface Grafica {
  type: string;
  data: Registro;
  options?: Registro;
}

export interface Respuesta {
  /** Text with the server's own marks for emphasis and links. */
  texto: string;
  archivo?: Archivo;
  /** Id of what it would do once the person agrees. */
  accion?: string;
  grafica?: Grafica;
  /** The assistant offers to show the page step by step. */
  ofreceRecorrido: boolean;
}

/** A line of the conversation so far, as the server wants to read it. */
export interface Dicho {
  sender: 'user' | 'bot';
  text: string;
}

/** Time limit of an answer, however much there is to work out. */
const PLAZO_MS = 120_000;

const ARCHIVOS = '/api/chat/download/';

const leerArchivo = ({ downloadUrl, fileName }: Registro): Archivo | undefined =>
  downloadUrl && fileName ? { direccion: String(downloadUrl), nombre: String(fileName) } : undefined;

const leerRespuesta = (cruda: Registro): Respuesta => ({
  texto: texto(cruda, 'respuesta'),
  archivo: leerArchivo(cruda),
  accion: (siNo(cruda, 'confirmationRequired') && idDe(cruda.actionId)) || undefined,
  grafica: esRegistro(cruda.chartData) ? (cruda.chartData as unknown as Grafica) : undefined,
  ofreceRecorrido: cruda.action === 'iniciar_tour_guiado' || siNo(cruda, 'tourAction'),
});

/** Asks the assistant. Fails as `pedir` does; an answer that says nothing is a refusal. */
export async function preguntar(pregunta: string, antes: Dicho[]): Promise<Respuesta> {
  const cuerpo = { message: pregunta, currentPage: location.pathname, history: antes };
  const { aceptada, estado, mensaje, datos } = await intentar('/api/chat', {
    cuerpo,
    plazo: PLAZO_MS,
    leer: leerRespuesta,
  });
  if (!aceptada || !datos.texto) throw new PeticionRechazada(mensaje, estado);
  return datos;
}

/** Has the assistant do what an answer proposed, or drop it. */
export const confirmar = (accion: string, seHace: boolean): Promise<Pick<Respuesta, 'texto' | 'archivo'>> =>
  pedir('/api/chat/confirm', {
    cuerpo: { actionId: accion, confirmed: seHace },
    plazo: PLAZO_MS,
    aunqueSeCierre: true,
    leer: ({ result }) => {
      const hecho = registroDe(result);
      return { texto: texto(hecho, 'resultado'), archivo: leerArchivo(hecho) };
    },
  });

/** Asks for this account's questions and their answers, oldest first. */
export const pedirHistorial = (): Promise<{ pregunta: string; respuesta: string }[]> =>
  pedir('/api/chat/history', {
    leer: ({ history }) =>
      listaDe(history, (crudo) => ({ pregunta: texto(crudo, 'Mensaje'), respuesta: texto(crudo, 'Respuesta') })),
  });

export const borrarHistorial = (): Promise<string> => pedir('/api/chat/history', { metodo: 'DELETE' });

/** Reads the role, which the account tells in one of three ways. Whoever it doesn't name is of the staff. */
function leerRol({ user }: Registro): RolPortal {
  const cuenta = registroDe(user);
  const id = texto(cuenta, 'Id_ROL', 'rol');
  if (id === '1' || id === '2') return 'admin';
  if (id === '3') return 'profesor';
  if (id === '6' || cuenta.tipo === 'tutor') return 'tutor';
  return cuenta.alumnoId || cuenta.tipo === 'alumno' ? 'alumno' : 'admin';
}

export const pedirRol = (): Promise<RolPortal> => pedir('/api/user', { leer: leerRol });

export const esArchivoDelAsistente = ({ pathname }: URL): boolean =>
  pathname.startsWith(ARCHIVOS) && pathname !== ARCHIVOS;

/** Writes a sign such as that of "Asistencia 95%.xlsx" as addresses need it. */
const conSignos = (direccion: string) => direccion.replace(/%(?![\da-f]{2})/gi, '%25');

function nombreEn(direccion: string): string {
  const escrito = direccion.replace(/[?#].*|.*\//g, '');
  try {
    return decodeURIComponent(escrito);
  } catch {
    return escrito; // letters of another encoding
  }
}

export function descargarArchivo(escrita: string): Promise<string> {
  const direccion = conSignos(escrita);
  return descargar({
    direccion,
    archivo: nombreEn(direccion),
    nombraElServidor: true,
    siSeNiega: 'No se pudo descargar el archivo.',
  });
}
