import { html } from 'lit-html';
import { abrirDialogo, type OpcionesDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { porId } from '../../runtime/elementos';
import { recargar } from '../../runtime/listas/cargar-en';
import {
  aprobarJustificacion,
  borrarJustificacion,
  type Justificacion,
  rechazarJustificacion,
} from '../comun/datos/justificaciones';
import { escribirDias } from './fechas';

interface Paso extends OpcionesDialogo {
  /** Fails with what is missing in the question. */
  revisar?: () => void;
  hacer: () => Promise<unknown>;
  /** Said when it is done. */
  hecho: string;
}

/** Asks, then has it done. A refusal is told in the question, and the list shows how the record stands now. */
async function preguntar({ revisar, hacer, hecho, ...pregunta }: Paso): Promise<void> {
  const { confirmado } = await abrirDialogo({
    cancelar: 'Cancelar',
    ...pregunta,
    async alConfirmar() {
      revisar?.();
      try {
        await hacer();
        mostrarNotificacion(hecho, 'success');
      } catch (error) {
        throw new Error(`Error: ${mensajeDe(error)}`);
      } finally {
        void recargar(porId('justificaciones'));
      }
    },
  });
  if (confirmado) prepararPanel('detalle').cerrar();
}

export const aprobar = (una: Justificacion) =>
  preguntar({
    icono: 'question',
    titulo: '¿Aprobar justificación?',
    texto: 'La inasistencia será marcada como justificada',
    confirmar: 'Aprobar',
    hacer: () => aprobarJustificacion(una),
    hecho: 'Justificación aprobada',
  });

const LUGAR_DEL_MOTIVO = 'motivo-rechazo';

const motivoEscrito = () => porId(LUGAR_DEL_MOTIVO, HTMLTextAreaElement).value.trim();

const campoDelMotivo = html`
  <textarea id=${LUGAR_DEL_MOTIVO} class="tesmor-input" rows="4" autofocus placeholder="Escribe el motivo del rechazo..."
    aria-label="Motivo del rechazo"></textarea>`;

export const rechazar = (una: Justificacion) =>
  preguntar({
    titulo: 'Motivo del rechazo',
    contenido: campoDelMotivo,
    confirmar: 'Rechazar',
    tono: 'peligro',
    revisar() {
      if (!motivoEscrito()) throw new Error('¡Debes especificar un motivo!');
    },
    hacer: () => rechazarJustificacion(una, motivoEscrito()),
    hecho: 'Justificación rechazada',
  });

export const eliminar = (una: Justificacion) =>
  preguntar({
    icono: 'warning',
    titulo: '¿Eliminar justificación?',
    texto: `La de ${una.alumno}, ${escribirDias(una)}. Esta acción no se puede deshacer`,
    confirmar: 'Sí, eliminar',
    tono: 'peligro',
    hacer: () => borrarJustificacion(una),
    hecho: 'Justificación eliminada',
  });
