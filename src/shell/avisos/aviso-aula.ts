import { html } from 'lit-html';
import { abrirDialogoEnSuTurno } from '../../runtime/avisos/dialogo';
import { sonar, type Tono } from '../../runtime/puente/tonos';
import { CLAVE } from '../../runtime/sesion/claves';
import { idSegunToken } from '../../runtime/sesion/profesor-actual';
import type { Eventos } from '../../runtime/tipos/eventos';

export type AvisoAula = Partial<Eventos['aviso_alumnos_en_aula']>;

export function esParaMi({ idProfesor }: AvisoAula): boolean {
  const propio = idSegunToken();
  return !propio || !idProfesor || propio === String(idProfesor).trim();
}

const TONO_DE_AULA: Tono = {
  onda: 'sine',
  pasos: [
    [0, 587.33],
    [0.12, 880],
  ],
  volumen: 0.2,
  duracion: 0.4,
};

function notificarFueraDeLaPagina({ materia, aula }: AvisoAula) {
  if (!document.hidden || !('Notification' in window) || Notification.permission !== 'granted') return;
  try {
    new Notification('Alumnos esperando en el aula', {
      body: `${materia || 'Tu clase'} en ${aula || 'el aula'}. Tienes 10 minutos de tolerancia para activarla.`,
      icon: '/img/icons/icon-192x192.png',
    });
  } catch (error) {
    console.warn('[layout-common] No se pudo mostrar la notificación:', error);
  }
}

const contenido = ({ materia, aula, grupo, nombreAlumno }: AvisoAula) => html`
  <p class="text-lg font-bold text-ink">${materia || 'Clase programada'}</p>
  <p>Aula: <strong>${aula || 'Asignada'}</strong> | Grupo: <strong>${grupo || 'Asignado'}</strong></p>
  <p class="tesmor-notice is-warn my-3 text-start">
    ${
      nombreAlumno
        ? html`<span><strong>${nombreAlumno}</strong> y sus compañeros han avisado que ya están presentes esperando la activación de la clase.</span>`
        : 'Los alumnos ya están presentes en el aula esperando la activación de la clase.'
    }
  </p>
  <p class="text-sm">Dispones de 10 minutos de gracia desde la hora oficial de inicio sin penalización de retardo.</p>`;

/** Classes whose call is on the screen, or waits there for its turn. */
const llamadas = new Set<AvisoAula['idHorarioClase']>();

/** Asks once for each class, however many of its students call. */
async function preguntar(aviso: AvisoAula): Promise<boolean> {
  const { idHorarioClase } = aviso;
  if (llamadas.has(idHorarioClase)) return false;
  llamadas.add(idHorarioClase);
  const { confirmado } = await abrirDialogoEnSuTurno({
    titulo: 'Alumnos esperando en el aula',
    icono: 'warning',
    contenido: contenido(aviso),
    confirmar: 'Activar clase ahora',
    iconoConfirmar: 'play_arrow',
    cancelar: 'Entendido',
  });
  llamadas.delete(idHorarioClase);
  return confirmado;
}

/** Calls the teacher, wherever they are, when students wait at the door. The class can be activated from here. */
export async function avisarAlumnosEnAula(aviso: AvisoAula): Promise<void> {
  void sonar(TONO_DE_AULA);
  window.TesmorBridge?.haptic?.('notification');
  notificarFueraDeLaPagina(aviso);
  if (!(await preguntar(aviso)) || !aviso.idHorarioClase) return;
  sessionStorage.setItem(CLAVE.porActivar, String(aviso.idHorarioClase));
  location.href = `/profesor/pase-lista.html?idHorarioClase=${encodeURIComponent(aviso.idHorarioClase)}`;
}
