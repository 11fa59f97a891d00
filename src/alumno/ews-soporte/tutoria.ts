import { html } from 'lit-html';
import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { conMotivo } from '../../runtime/controles';
import { porId } from '../../runtime/elementos';
import { avisoDe } from '../../runtime/pendientes/aviso';
import type { Desenlace } from '../../runtime/pendientes/cola';
import { solicitarTutoria } from '../comun/datos/tutoria';
import { guardarPropio, leerPropio } from '../comun/datos-propios';

const AVISOS = {
  enviado: {
    titulo: '¡Solicitud Registrada!',
    texto: 'Un tutor u orientador del plantel se pondrá en contacto contigo pronto.',
  },
  'sin conexión': {
    icono: 'info',
    titulo: 'Guardada en el dispositivo',
    texto:
      'Estás en modo sin conexión. Tu solicitud de tutoría ha quedado guardada de forma segura y se enviará automáticamente en cuanto recuperes conexión.',
  },
  'sin respuesta': {
    icono: 'info',
    titulo: 'Guardada localmente',
    texto:
      'Hubo una interrupción en la red. Tu solicitud se guardó en el dispositivo y se enviará de forma automática al restablecerse la conexión.',
  },
} as const;

const escrito = () => porId('apoyo', HTMLTextAreaElement).value;

/** The dialog's question. Its text is kept on the device until it has been sent. */
const pregunta = () => html`
  <div class="tesmor-field text-start">
    <p class="mb-2">Describe brevemente qué materias o temas se te dificultan y en qué áreas te gustaría recibir apoyo:</p>
    <textarea id="apoyo" class="tesmor-input" rows="4" aria-label="Descripción de solicitud de tutoría"
      placeholder="Ej. Necesito apoyo en matemáticas del segundo bloque o asesoría financiera..."
      .value=${leerPropio('borrador_tutoria')} @input=${() => guardarPropio('borrador_tutoria', escrito())}></textarea>
  </div>`;

async function enviar(): Promise<Desenlace> {
  const motivo = escrito();
  if (!motivo.trim()) throw new Error('Escribe en qué necesitas apoyo.');
  try {
    const desenlace = await solicitarTutoria(motivo);
    guardarPropio('borrador_tutoria', '');
    return desenlace;
  } catch (error) {
    throw conMotivo('Error al procesar', error);
  }
}

/** Asks what the student needs help with, and tells the school. */
export const pedirTutoria = (alTerminar: () => unknown) =>
  preguntarYHacer<Desenlace>({
    icono: undefined,
    titulo: 'Solicitud de tutoría',
    contenido: pregunta(),
    conserva: true,
    confirmar: 'Enviar Solicitud',
    hacer: enviar,
    hecho: (desenlace) => avisoDe(AVISOS, desenlace),
    alTerminar,
  });
