import { html } from 'lit-html';
import { type Gestion, preguntarYHacer } from '../../runtime/avisos/gestion';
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

interface Paso extends Omit<Gestion<unknown>, 'hacer'> {
  hacer: () => Promise<unknown>;
}

/** Asks, then has it done. The list shows how the record stands now, also after a refusal. */
const preguntar = ({ hacer, ...paso }: Paso) =>
  preguntarYHacer({
    ...paso,
    siFalla: 'Error',
    hacer: () => hacer().finally(() => void recargar(porId('justificaciones'))),
    alTerminar: () => prepararPanel('detalle').cerrar(),
  });

/** Names the justification in its question: the next row's buttons are near. */
const cual = (una: Justificacion) => `La de ${una.alumno}, ${escribirDias(una)}.`;

export const aprobar = (una: Justificacion) =>
  preguntar({
    icono: 'question',
    titulo: '¿Aprobar justificación?',
    texto: `${cual(una)} La inasistencia será marcada como justificada`,
    confirmar: 'Aprobar',
    hacer: () => aprobarJustificacion(una),
    hecho: 'Justificación aprobada',
  });

const LUGAR_DEL_MOTIVO = 'motivo-rechazo';

function leerMotivo(): string {
  const motivo = porId(LUGAR_DEL_MOTIVO, HTMLTextAreaElement).value.trim();
  if (!motivo) throw new Error('¡Debes especificar un motivo!');
  return motivo;
}

const campoDelMotivo = (una: Justificacion) => html`
  <p class="mb-3">${cual(una)}</p>
  <textarea id=${LUGAR_DEL_MOTIVO} class="tesmor-input" rows="4" placeholder="Escribe el motivo del rechazo..."
    aria-label="Motivo del rechazo"></textarea>`;

export const rechazar = (una: Justificacion) =>
  preguntar({
    icono: undefined,
    titulo: 'Motivo del rechazo',
    contenido: campoDelMotivo(una),
    confirmar: 'Rechazar',
    tono: 'peligro',
    hacer: () => rechazarJustificacion(una, leerMotivo()),
    hecho: 'Justificación rechazada',
  });

export const eliminar = (una: Justificacion) =>
  preguntar({
    titulo: '¿Eliminar justificación?',
    texto: `${cual(una)} Esta acción no se puede deshacer`,
    confirmar: 'Sí, eliminar',
    tono: 'peligro',
    hacer: () => borrarJustificacion(una),
    hecho: 'Justificación eliminada',
  });
