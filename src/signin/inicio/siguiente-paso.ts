import type { Contestacion } from '../../runtime/peticiones/pedir';
import { pideRegistro } from '../comun/primer-acceso-tutor';
import type { RespuestaAcceso } from '../comun/respuesta';
import type { Modo } from './textos-modos';

/** The next step that the server wants of somebody who signs in. */
export type Paso =
  | 'terminos'
  | 'codigo'
  | 'ya-activada'
  | 'activar-alumno'
  /** Sends a guardian to the page where they open their account. */
  | { registrarTutorDe: string }
  | 'dentro'
  | 'rechazo';

interface Intento {
  modo: Modo;
  identificador: string;
}

/** Reads the next step from an answer. It may ask for several, with any status: the first of them counts. */
export function siguientePaso({ aceptada, estado, datos }: Contestacion<RespuestaAcceso>, intento: Intento): Paso {
  const { modo, identificador } = intento;
  const { alumno, data } = datos;
  if (datos.requiresTermsAcceptance) return 'terminos';
  if (datos.requiresOtp) return 'codigo';
  if (datos.accountAlreadyActivated) return 'ya-activada';
  if (datos.requiresProfileCompletion && (modo === 'alumno' || data?.alumno)) return 'activar-alumno';
  if (datos.requiresTutorActivation || (modo === 'tutor' && alumno))
    return { registrarTutorDe: alumno?.curp || identificador };
  if (aceptada && datos.success) return 'dentro';
  return modo === 'tutor' && pideRegistro(estado, identificador)
    ? { registrarTutorDe: identificador.toUpperCase() }
    : 'rechazo';
}
