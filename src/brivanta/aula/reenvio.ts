// Sends passed exams that the server lacks. They wait in the browser until the classroom opens.
import { estaAcreditado, type Progreso, reportarModulo } from '../comun/datos/progreso';
import { cuentaDe, type Participante } from '../comun/datos/sesion';
import { esAcreditable, marcarSincronizado, obtenerIntento } from '../comun/examen/intentos';
import { enviarPendientes } from '../comun/examen/pendientes';
import { detalleDeRespuestas } from '../comun/examen/preguntas';
import { MODULOS } from '../comun/modulos';

/**
 * Sends what waits for this participant, and notes in the record what the server says. Gives why it refused, if it did.
 */
export async function reenviar(user: Participante, progreso: Progreso, token: string): Promise<string> {
  const cuenta = cuentaDe(user);
  let motivo = '';
  await enviarPendientes(progreso, cuenta, async (modulo, { score }) => {
    const respuestasDetalle = detalleDeRespuestas(modulo, cuenta);
    const { ok, data, message = '' } = await reportarModulo({ modulo, score: Number(score), respuestasDetalle }, token);
    if (ok) marcarSincronizado(modulo, data?.folioCertificado, cuenta);
    else {
      motivo ||= message;
      console.warn(`[Brivanta Aula] No se pudo resincronizar el módulo ${modulo}:`, message);
    }
    return ok ? data : null;
  });
  return motivo;
}

/** Gives the modules that this participant has passed here and that the server has not credited. */
export const enEspera = (user: Participante, progreso: Progreso): number[] =>
  MODULOS.map(({ numero }) => numero).filter(
    (numero) => !estaAcreditado(progreso, numero) && esAcreditable(obtenerIntento(numero, cuentaDe(user))),
  );
