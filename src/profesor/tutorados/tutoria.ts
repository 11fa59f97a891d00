// Takes a group for the teacher, or gives it up. Both tell whether that was done.
import { mostrarEspera } from '../../runtime/avisos/carga';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { nombrarGrupo } from '../../runtime/formato/grado';
import { dejarGrupo, type GrupoActivo, tomarGrupo } from '../comun/datos/tutorados';

const nombreConTurno = (grupo: GrupoActivo) => `${nombrarGrupo(grupo)} (${grupo.turno})`;

const toma = (grupo: GrupoActivo) => ({
  mientras: ['Asignando grupo escolar...', 'Registrando vinculación en el sistema'] as const,
  hacer: () => tomarGrupo(grupo, grupo.tieneTutor),
  siFalla: 'No se pudo asignar el grupo',
  /** Gives the notice after a success: the server's message, else our own. */
  hecho: (mensaje: string) => mensaje || `Grupo ${nombreConTurno(grupo)} asignado correctamente`,
});

const reasignar = (grupo: GrupoActivo) =>
  preguntarYHacer({
    titulo: 'Reasignar grupo tutorado',
    texto: `El grupo ${nombreConTurno(grupo)} se encuentra asignado actualmente al docente ${grupo.tutor || 'otro docente'}. ¿Deseas reasignarlo como tu grupo tutorado?`,
    confirmar: 'Sí, reasignar a mi cuenta',
    ...toma(grupo),
  });

/** Takes a group without a tutor. Until the server answers, the page can't be used. */
async function tomarLibre(grupo: GrupoActivo): Promise<boolean> {
  const { mientras, hacer, siFalla, hecho } = toma(grupo);
  const terminar = mostrarEspera(...mientras);
  try {
    mostrarNotificacion(hecho(await hacer()), 'success');
    return true;
  } catch (error) {
    void abrirDialogo({ icono: 'error', titulo: siFalla, texto: mensajeDe(error) });
    return false;
  } finally {
    terminar();
  }
}

export const tomar = (grupo: GrupoActivo) => (grupo.tieneTutor ? reasignar : tomarLibre)(grupo);

export const dejar = (grupo: GrupoActivo) =>
  preguntarYHacer({
    icono: 'question',
    titulo: 'Desvincular grupo tutorado',
    texto: `¿Estás seguro de desvincular el grupo ${nombrarGrupo(grupo)} de tu panel de tutorías?`,
    confirmar: 'Sí, desvincular',
    tono: 'peligro',
    mientras: ['Desvinculando grupo...'],
    hacer: () => dejarGrupo(grupo),
    siFalla: 'No se pudo desvincular el grupo',
    hecho: (mensaje) => ({ mensaje: mensaje || 'Grupo desvinculado de tus tutorías', tipo: 'info' }),
  });
