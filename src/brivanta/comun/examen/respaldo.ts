// Brings passed exams to the server: only then do they count.
import { html } from 'lit-html';
import { icono } from '../../../runtime/icono';
import type { Registro } from '../../../runtime/registro';
import { estaAcreditado, type Progreso, type Respaldo, reportarModulo } from '../datos/progreso';
import { cuentaActual } from '../datos/sesion';
import { INICIO_DEL_CURSO, MODULOS } from '../modulos';
import { mostrarResultado, type Resultado } from './caja-de-resultado';
import { marcarSincronizado, obtenerIntento, seVaConLaPagina } from './intentos';
import { enviarPendientes } from './pendientes';
import { detalleDeRespuestas } from './preguntas';

export const marcarSincronizadoServidor = (
  modulo: number,
  { folioCertificado, folio }: Registro = {},
  cuenta?: string,
) => marcarSincronizado(modulo, folioCertificado || folio, cuenta);

/** Has a passed module credited to the account that passed it: while another one is signed in, or none, it waits. */
export async function registrarProgresoServidor(
  modulo: number,
  score: number,
  cuenta = cuentaActual(),
): Promise<Respaldo> {
  if (!cuenta || cuenta !== cuentaActual())
    return {
      ok: false,
      status: 401,
      data: null,
      message: `Tu sesión terminó. Inicia sesión de nuevo${cuenta && ` como ${cuenta}`} para respaldar tu resultado: está guardado en este navegador y se enviará al abrir tu aula.`,
    };
  const respaldo = await reportarModulo({
    modulo,
    score: Number(score),
    respuestasDetalle: detalleDeRespuestas(modulo, cuenta),
  });
  if (respaldo.ok) marcarSincronizadoServidor(modulo, respaldo.data ?? {}, cuenta);
  return respaldo;
}

interface PorRespaldar {
  resultBoxId: string;
  moduloId: number;
  score: number;
  message?: string;
  /** Status of the answer that refused it. */
  status?: number;
  /** The exam's account; by default that of whoever is signed in. */
  cuenta?: string;
  onSuccess?: (respuesta: Registro) => void;
}

const SIN_SESION = 401;

const PENDIENTE = 'Examen aprobado localmente, pendiente de respaldo en la nube';

/** Offers to send a passed exam again, as often as it takes. */
export function mostrarErrorSincronizacion(por: PorRespaldar): void {
  const { resultBoxId, moduloId, score, message = '', cuenta = cuentaActual(), onSuccess } = por;

  async function reintentar() {
    dibujar(motivo, true);
    const { ok, data, status, message: nuevo = '' } = await registrarProgresoServidor(moduloId, score, cuenta);
    estado = status;
    if (!ok) {
      dibujar(nuevo);
      return;
    }
    mostrarResultado(resultBoxId, {
      tono: 'is-ok',
      dibujo: 'cloud_done',
      titulo: PENDIENTE,
      texto: 'Respaldo completado correctamente en tu cuenta TESMOR.',
    });
    onSuccess?.(data ?? {});
  }

  const acciones = (enviando: boolean): Resultado['acciones'] => html`
    <button type="button" class="tesmor-btn btn-primary is-primary" ?disabled=${enviando} aria-busy=${String(enviando)} @click=${reintentar}>${icono('refresh')}${enviando ? 'Sincronizando...' : 'Reintentar respaldo ahora'}</button>
    ${cuenta === cuentaActual() && estado !== SIN_SESION ? '' : html`<a class="tesmor-btn" href=${INICIO_DEL_CURSO} target="_blank">Iniciar sesión</a>`}`;

  let motivo = '';
  let estado = por.status;
  function dibujar(nuevo: string, enviando = false): boolean {
    motivo = nuevo || 'No se pudo conectar con el servidor para respaldar tu calificación.';
    const soloAqui = seVaConLaPagina(moduloId, cuenta)
      ? ' Este navegador no tiene espacio para guardar tu resultado: deja abierta esta página hasta que se envíe.'
      : '';
    return mostrarResultado(resultBoxId, {
      tono: 'is-warn',
      dibujo: 'cloud_upload',
      titulo: PENDIENTE,
      texto: motivo + soloAqui,
      acciones: acciones(enviando),
    });
  }

  if (!dibujar(message)) alert(message || 'No se pudo respaldar tu acreditación en el servidor. Intenta de nuevo.');
}

/** Sends the passed exams that the server lacks, and notes in the record what it says. */
export async function sincronizarProgresosPendientes<Alguno extends Progreso | null | undefined>(
  progreso: Alguno,
): Promise<Alguno> {
  if (!progreso) return progreso;
  const cuenta = cuentaActual();
  await enviarPendientes(progreso, cuenta, async (modulo, { score }) => {
    const { ok, data } = await registrarProgresoServidor(modulo, Number(score), cuenta);
    return ok ? data : null;
  });
  for (const { numero } of MODULOS) {
    const intento = obtenerIntento(numero, cuenta);
    if (estaAcreditado(progreso, numero) && intento?.aprobado && !intento.sincronizadoServidor)
      marcarSincronizado(numero, progreso.FolioCertificado, cuenta);
  }
  return progreso;
}
