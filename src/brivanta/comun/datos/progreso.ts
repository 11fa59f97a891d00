// A participant's progress in the course, as the server knows it.
import { SinRespuesta } from '../../../runtime/peticiones/contestacion';
import { intentar } from '../../../runtime/peticiones/pedir';
import { esRegistro, type Registro } from '../../../runtime/registro';
import { cabecerasDelCurso, guardarParticipante, olvidarSesion, type Participante, tokenDelCurso } from './sesion';

const DIRECCION = '/api/curso/auth/progreso';

/** Progress under the server's own names, which listeners on a module's page read. */
export interface Progreso extends Registro {
  M1_Completado?: unknown;
  M2_Completado?: unknown;
  M3_Completado?: unknown;
  M4_Completado?: unknown;
  M5_Completado?: unknown;
  PorcentajeAvance?: unknown;
  ScorePromedio?: unknown;
  EstadoCertificado?: unknown;
  FolioCertificado?: unknown;
  FechaFinalizacion?: unknown;
  FechaActualizacion?: unknown;
}

interface Avance {
  user?: Participante;
  progreso: Progreso;
}

const esObjeto = (valor: unknown): valor is Registro => esRegistro(valor) && !Array.isArray(valor);

export const estaAcreditado = (progreso: Progreso, modulo: number): boolean =>
  Boolean(progreso[`M${modulo}_Completado`]);

/** Tells whether a module may be taken. */
export const estaAbierto = (progreso: Progreso, modulo: number): boolean =>
  modulo === 1 || estaAcreditado(progreso, modulo - 1);

/**
 * Asks for the participant's progress, and notes who that is. Gives `sinSesion` where the session has ended: then it is
 * forgotten here too. Gives nothing for a useless answer, and fails with `SinRespuesta` where there is none.
 */
export async function pedirProgreso(): Promise<Avance | 'sinSesion' | undefined> {
  const token = tokenDelCurso();
  const { estado, aceptada, datos } = await intentar(DIRECCION, {
    cabeceras: cabecerasDelCurso(token),
    leer: (respuesta) => respuesta,
  });
  // Somebody else has signed in meanwhile, in another tab.
  if (tokenDelCurso() !== token) return pedirProgreso();
  if (estado === 401 || estado === 403) {
    olvidarSesion();
    return 'sinSesion';
  }
  const { success, user, progreso } = datos;
  if (!aceptada || !success || !esObjeto(progreso)) return undefined;
  if (!esObjeto(user)) return { progreso };
  guardarParticipante(user);
  return { user, progreso };
}

export interface Reporte {
  modulo: number;
  score: number;
  respuestasDetalle?: { idOriginal: string; pregunta: string; respuestaTexto: string }[];
}

export interface Respaldo {
  ok: boolean;
  /** 0 where nobody answered. */
  status: number;
  data: Registro | null;
  /** Reason of a failure, in words for the person. */
  message?: string;
}

const SE_NEGO = 'No se pudo respaldar tu acreditación en el servidor.';
const NO_CONTESTO =
  'Error temporal de conexión al guardar tu avance en la nube. Tu resultado aprobatorio está resguardado localmente.';

/** Has a passed module credited. Never fails: a refusal and a lost network are results too. */
export async function reportarModulo(reporte: Reporte, token = tokenDelCurso()): Promise<Respaldo> {
  try {
    const { aceptada, estado, mensaje, datos } = await intentar(DIRECCION, {
      cuerpo: reporte,
      cabeceras: cabecerasDelCurso(token),
      aunqueSeCierre: true,
      leer: (respuesta) => respuesta,
    });
    const ok = aceptada && Boolean(datos.success);
    return { ok, status: estado, data: datos, ...(!ok && { message: mensaje || SE_NEGO }) };
  } catch (error) {
    const status = (error instanceof SinRespuesta && error.estado) || 0;
    console.error(`[EvaluacionEngine] Error de red al sincronizar módulo ${reporte.modulo}:`, error);
    return { ok: false, status, data: null, message: status ? SE_NEGO : NO_CONTESTO };
  }
}
