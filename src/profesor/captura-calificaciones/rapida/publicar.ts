// Saves the period's final grades and puts them into the report cards, or leaves them on the device for later.
import { html, type TemplateResult } from 'lit-html';
import { abrirDialogo, type OpcionesDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { conEspera } from '../../../runtime/controles';
import { boton, porId } from '../../../runtime/elementos';
import { idDelProfesor } from '../../../runtime/sesion/profesor-actual';
import { copias, sinConexion } from '../../comun/dispositivo';
import { guardarCopia, SIN_ELECCION } from '../clases/carga';
import { type ClaseCargada, claseCargada, esLaMisma, ponerClase } from '../clases/clase-cargada';
import { type CalificacionEnviada, type Captura, consolidarPeriodo, enviarCaptura } from '../datos';
import { dibujar } from '../dibujo';
import { leerCalificacion } from '../notas/calificacion';
import { type Borrador, borradorDe, escritoDe, mientrasSeGuarda, olvidar } from '../sin-guardar/borrador';
import {
  anotarAceptada,
  calificadosDe,
  conLoEnviado,
  encolar,
  leerCola,
  motivoDeEspera,
  tocaEsperar,
} from '../sin-guardar/pendientes';

/** One save: what was sent, of which class, and the draft as it was then. */
interface Guardado {
  clase: ClaseCargada;
  borrador: Borrador;
  captura: Captura;
}

/**
 * The grades to send. From a copy, and for the time without a network, only those that the teacher wrote: the others may
 * have been corrected on another device since.
 */
export function calificacionesPorEnviar(
  { alumnos }: Pick<ClaseCargada, 'alumnos'>,
  borrador: Borrador,
  { soloEscritas }: { soloEscritas: boolean },
): CalificacionEnviada[] {
  return alumnos.flatMap((alumno) => {
    const { calificacion, observaciones } = escritoDe(alumno, borrador);
    const calificacionFinal = leerCalificacion(calificacion);
    if (calificacionFinal === undefined || (soloEscritas && !(alumno.Id_Alumnado in borrador))) return [];
    const idAlumnado = alumno.Id_Alumnado;
    return { idAlumnado, calificacionFinal, criterios: [], observaciones: observaciones.trim() || null };
  });
}

function prepararGuardado(clase: ClaseCargada, soloEscritas: boolean): Guardado {
  const borrador = borradorDe(clase);
  const captura = {
    calificaciones: calificacionesPorEnviar(clase, borrador, { soloEscritas }),
    idPeriodo: Number(clase.idPeriodo),
    idMateria: clase.idMateria,
    idProfesor: idDelProfesor(),
    idGrupo: clase.idGrupo,
  };
  return { clase, borrador, captura };
}

/** What the save has taken of the draft. A remark waits for its grade; an emptied grade can't be withdrawn. */
const loQueQuedo = ({ borrador, captura }: Guardado): Borrador => {
  const enviados = new Set(captura.calificaciones.map(({ idAlumnado }) => idAlumnado));
  return Object.fromEntries(
    Object.entries(borrador).map(([id, apunte]) => [
      id,
      enviados.has(id) ? apunte : { calificacion: apunte.calificacion },
    ]),
  );
};

/** Shows a save as done: on the table, if the class is still there, and in the device's copy. */
function anotarGuardado(guardado: Guardado, enEspera: boolean): void {
  const { clase, captura } = guardado;
  const enTabla = claseCargada();
  const base = esLaMisma(enTabla, clase) && enTabla ? enTabla : clase;
  const alumnos = conLoEnviado(base.alumnos, clase, [{ tipo: 'PARCIAL', payload: captura }]);
  const nueva = { ...base, alumnos, enEspera };
  if (base === enTabla) ponerClase(nueva);
  guardarCopia(nueva);
  olvidar(clase, loQueQuedo(guardado));
  dibujar();
}

const cuenta = ({ captura }: Guardado) => html`<strong>${captura.calificaciones.length} calificaciones</strong>`;

const conDetalle = (texto: TemplateResult, detalle: string) =>
  html`<p>${texto}</p><p class="mt-3 text-sm text-ink-2">${detalle}</p>`;

const noSePublico = (texto: string): OpcionesDialogo => ({ icono: 'error', titulo: 'Error al publicar', texto });

const NO_HAY_NOTAS: OpcionesDialogo = {
  icono: 'warning',
  titulo: 'No hay notas para guardar',
  texto: 'Ingresa al menos una calificación antes de guardar.',
};

async function dejarEnDispositivo(clase: ClaseCargada): Promise<OpcionesDialogo> {
  const guardado = prepararGuardado(clase, true);
  if (!guardado.captura.calificaciones.length) return NO_HAY_NOTAS;
  if (
    !(await encolar(() =>
      copias()?.encolarCalificacionesParcial({ ...guardado.captura }, calificadosDe(clase, clase.periodo)),
    ))
  )
    return noSePublico('Ocurrió un fallo en la conexión con el servidor.');
  anotarGuardado(guardado, true);
  const motivo = motivoDeEspera(clase, await leerCola());
  if (motivo)
    return {
      icono: 'info',
      titulo: 'Guardado en tu dispositivo',
      contenido: conDetalle(
        html`${motivo}`,
        'Tus calificaciones se enviarán automáticamente en cuanto el plantel las acepte.',
      ),
      confirmar: 'Entendido',
    };
  return sinConexion()
    ? {
        icono: 'info',
        titulo: 'Guardado en modo offline',
        contenido: conDetalle(
          html`Se almacenaron ${cuenta(guardado)} localmente en este dispositivo.`,
          'Se subirán y consolidarán automáticamente en cuanto recuperes conexión a internet.',
        ),
        confirmar: 'Entendido',
      }
    : {
        icono: 'info',
        titulo: 'Guardado en cola offline',
        contenido: html`No se pudo conectar al servidor en este momento. Las ${cuenta(guardado)} se guardaron en la cola local y se sincronizarán automáticamente.`,
        confirmar: 'Entendido',
      };
}

/** Has the report cards take the grades that the server just got. What fails is tried again by the device. */
async function publicar(guardado: Guardado): Promise<OpcionesDialogo> {
  const { calificaciones: _, ...periodo } = guardado.captura;
  try {
    await consolidarPeriodo(periodo);
  } catch (error) {
    console.warn('[Calificaciones] Aviso consolidación:', error);
    const seguira = await encolar(() => copias()?.encolarConsolidacion(periodo));
    anotarGuardado(guardado, true);
    return {
      icono: 'info',
      titulo: 'Calificaciones guardadas, sin publicar',
      contenido: conDetalle(
        html`Se guardaron ${cuenta(guardado)}, pero aún no están en las boletas.`,
        seguira
          ? 'Se publicarán automáticamente en cuanto el servidor responda.'
          : 'Vuelve a pulsar "Guardar y publicar en boletas" en unos minutos.',
      ),
      confirmar: 'Entendido',
    };
  }
  window.TesmorBridge?.haptic('success');
  anotarGuardado(guardado, false);
  return {
    icono: 'success',
    titulo: 'Calificaciones publicadas',
    contenido: conDetalle(
      html`Se guardaron y publicaron exitosamente ${cuenta(guardado)}.`,
      'Ya son visibles para los alumnos en su portal y para los tutores.',
    ),
  };
}

/** Gives what the teacher is told about it. */
async function guardar(clase: ClaseCargada): Promise<OpcionesDialogo> {
  if (sinConexion()) return dejarEnDispositivo(clase);
  const guardado = prepararGuardado(clase, clase.deDispositivo);
  if (!guardado.captura.calificaciones.length) return NO_HAY_NOTAS;
  if (await tocaEsperar(guardado.captura)) return dejarEnDispositivo(clase);
  try {
    const { aceptada, mensaje } = await enviarCaptura(guardado.captura);
    if (!aceptada) return noSePublico(mensaje || 'Error al guardar notas');
  } catch (error) {
    console.warn('[Calificaciones] Error al guardar:', error);
    return dejarEnDispositivo(clase);
  }
  anotarAceptada({ tipo: 'PARCIAL', payload: guardado.captura });
  return publicar(guardado);
}

/** What is no grade is neither sent nor left out in silence. */
function hayIlegibles(clase: ClaseCargada): boolean {
  const escritas = clase.alumnos.map((alumno) => escritoDe(alumno, borradorDe(clase)).calificacion);
  if (!escritas.some((una) => una.trim() && leerCalificacion(una) === undefined)) return false;
  porId('tabla-rapida').querySelector<HTMLInputElement>('.campo-nota[aria-invalid="true"]')?.focus();
  mostrarNotificacion('Revisa las calificaciones marcadas', 'warning', {
    texto: 'Escribe un número de 0 a 10, o de 0 a 100.',
  });
  return true;
}

async function guardarYPublicar(): Promise<void> {
  const clase = claseCargada();
  if (!clase) return mostrarNotificacion(SIN_ELECCION, 'warning');
  if (hayIlegibles(clase)) return;
  const pulsado = boton('btn-guardar');
  let dicho: OpcionesDialogo | undefined;
  await conEspera(pulsado, 'Guardando y publicando...', async () => {
    dicho = await mientrasSeGuarda(clase, () => guardar(clase));
  });
  pulsado.focus({ preventScroll: true });
  if (dicho) await abrirDialogo(dicho);
}

export const prepararGuardar = (): void => porId('btn-guardar').addEventListener('click', guardarYPublicar);
