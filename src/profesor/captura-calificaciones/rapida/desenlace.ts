// How saving a class's final grades has ended, and what the teacher reads of it.
import { html, type TemplateResult } from 'lit-html';
import type { OpcionesDialogo } from '../../../runtime/avisos/dialogo';
import type { Enlace } from '../../../runtime/avisos/fallo';
import type { TipoNotificacion } from '../../../runtime/avisos/notificacion';
import type { Captura } from './captura';
import { loQueNoCambia } from './sin-cambio';

export type Desenlace =
  | { como: 'publicadas' | 'sin-notas' | 'sin-red' | 'sin-respuesta'; captura: Captura }
  | { como: 'sin-publicar'; captura: Captura; seReintenta: boolean }
  | { como: 'espera-al-plantel'; captura: Captura; motivo: string }
  | { como: 'negadas'; motivo: string }
  | { como: 'sin-sesion'; salida: Enlace }
  /** Another device has graded the class since the page loaded it. */
  | { como: 'hay-otras' };

type Dicho = OpcionesDialogo & { icono: TipoNotificacion };

const conDetalle = (texto: TemplateResult, detalle: string, captura: Captura) =>
  html`<p>${texto}</p><p class="mt-3 text-sm text-ink-2">${detalle}</p>${loQueNoCambia(captura)}`;

const enElDispositivo = (titulo: string, contenido: TemplateResult): Dicho => ({
  icono: 'info',
  titulo,
  contenido,
  confirmar: 'Entendido',
});

/** Tells how a save in a period has ended. */
export function contar(desenlace: Desenlace, periodo: string): Dicho {
  const cuantas = ({ escritas }: Captura) =>
    html`<strong>${escritas.length} calificaciones</strong> de <strong>${periodo}</strong>`;
  switch (desenlace.como) {
    case 'publicadas':
      return {
        icono: 'success',
        titulo: 'Calificaciones publicadas',
        contenido: conDetalle(
          desenlace.captura.escritas.length
            ? html`Se guardaron y publicaron exitosamente ${cuantas(desenlace.captura)}.`
            : html`Las calificaciones guardadas del grupo en <strong>${periodo}</strong> están en las boletas.`,
          'Ya son visibles para los alumnos en su portal y para los tutores.',
          desenlace.captura,
        ),
      };
    case 'sin-publicar':
      return {
        icono: 'info',
        titulo: 'Calificaciones guardadas, sin publicar',
        contenido: conDetalle(
          desenlace.captura.escritas.length
            ? html`Se guardaron ${cuantas(desenlace.captura)}, pero aún no están en las boletas.`
            : html`Las calificaciones del grupo están guardadas, pero aún no se pudieron publicar.`,
          desenlace.seReintenta
            ? 'Se publicarán automáticamente en cuanto el servidor responda.'
            : 'Vuelve a pulsar "Guardar y publicar en boletas" en unos minutos.',
          desenlace.captura,
        ),
        confirmar: 'Entendido',
      };
    case 'sin-notas':
      return {
        icono: 'warning',
        titulo: 'No hay notas para guardar',
        contenido: html`<p>Ingresa al menos una calificación antes de guardar.</p>${loQueNoCambia(desenlace.captura)}`,
      };
    case 'espera-al-plantel':
      return enElDispositivo(
        'Guardado en tu dispositivo',
        conDetalle(
          html`${desenlace.motivo}`,
          'Tus calificaciones se enviarán automáticamente en cuanto el plantel las acepte.',
          desenlace.captura,
        ),
      );
    case 'sin-red':
      return enElDispositivo(
        'Guardado en modo offline',
        conDetalle(
          html`Se almacenaron ${cuantas(desenlace.captura)} localmente en este dispositivo.`,
          'Se subirán y consolidarán automáticamente en cuanto recuperes conexión a internet.',
          desenlace.captura,
        ),
      );
    case 'sin-respuesta':
      return enElDispositivo(
        'Guardado en cola offline',
        html`<p>No se pudo conectar al servidor en este momento. Las ${cuantas(desenlace.captura)} se guardaron en la cola local y se sincronizarán automáticamente.</p>${loQueNoCambia(desenlace.captura)}`,
      );
    case 'negadas':
      return { icono: 'error', titulo: 'Error al publicar', texto: desenlace.motivo };
    case 'sin-sesion':
      return { icono: 'warning', titulo: 'Tu sesión expiró' };
    case 'hay-otras':
      return {
        icono: 'warning',
        titulo: 'Se guardaron otras calificaciones',
        texto:
          'Se guardaron desde otro dispositivo. Vuelve a pulsar "Guardar y publicar en boletas" para elegir cuáles quedan.',
      };
  }
}
