// Requests of the screens of the school's money. They are as every screen's, and say by themselves what is wrong with
// the session, with permissions, or with too many requests.
import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import {
  DEMASIADAS_SOLICITUDES,
  mensajeDelServidor,
  PeticionRechazada,
  SinRespuesta,
} from '../../../../runtime/peticiones/contestacion';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { CLAVE } from '../../../../runtime/sesion/claves';
import { entradaDelEquipo } from '../../../../runtime/sesion/entrar-de-nuevo';
import { borrarLocal } from '../../../../runtime/sesion/local';

/** Time until the start page comes, so that the notice can be read. */
export const AL_INICIO_MS = 2000;

let alInicio: ReturnType<typeof setTimeout> | undefined;

/** Tells the person, where the status is one of those, and gives in few words what failed. */
export function avisarDe(estado: number, mensaje: string): string {
  if (estado === 401) {
    borrarLocal(CLAVE.tokenAnterior);
    mostrarNotificacion('Tu sesión ha expirado. Serás redirigido al login.', 'warning');
    clearTimeout(alInicio); // several requests may be refused at once
    alInicio = setTimeout(() => location.assign(entradaDelEquipo()), AL_INICIO_MS);
    return 'Sesión expirada';
  }
  if (estado === 403) {
    mostrarNotificacion('No tienes permisos para esta operación', 'error');
    return 'Permisos insuficientes';
  }
  if (estado === 429) {
    mostrarNotificacion(mensaje || DEMASIADAS_SOLICITUDES, 'warning');
    return mensaje || 'Rate limit excedido';
  }
  return '';
}

/** Takes an answer about too many requests for a refusal: it often comes in plain text. */
const comoRechazo = (error: unknown) =>
  error instanceof SinRespuesta && error.estado === 429 ? new PeticionRechazada('', error.estado) : error;

/** Adds these notices to a request that screens elsewhere make without them. */
export async function conAvisos<Dato>(pedido: Promise<Dato>): Promise<Dato> {
  try {
    return await pedido;
  } catch (fallo) {
    const error = comoRechazo(fallo);
    if (!(error instanceof PeticionRechazada)) throw error;
    const { estado, respuesta } = error;
    const dicho = avisarDe(estado, mensajeDelServidor(respuesta));
    throw dicho ? new PeticionRechazada(dicho, estado, respuesta) : error;
  }
}

export const pedirConAvisos: typeof pedir = (direccion, pedido) => conAvisos(pedir(direccion, pedido));
