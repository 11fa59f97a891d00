// Taking a group and giving it up. Both tell whether it was done.
import { mostrarEspera } from '../../runtime/avisos/carga';
import { confirmar } from '../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion, type TipoNotificacion } from '../../runtime/avisos/notificacion';
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { dejarGrupo, type GrupoActivo, tomarGrupo } from '../comun/datos/tutorados';

export const nombreDe = ({ grado, grupo }: GrupoActivo) => `${grado} ${grupo}`.trim();
const nombreConTurno = (grupo: GrupoActivo) => `${nombreDe(grupo)} (${grupo.turno})`;

interface Tramite {
  titulo: string;
  detalle?: string;
  pedir: () => Promise<string>;
  /** What is said when the server did it and has no words of its own. */
  hecho: string;
  tipo: TipoNotificacion;
  siSeNiega: string;
  sinConexion: string;
}

/** Nobody presses anything else until the server has answered. */
async function tramitar({ titulo, detalle, pedir, hecho, tipo, siSeNiega, sinConexion }: Tramite): Promise<boolean> {
  const terminar = mostrarEspera(titulo, detalle);
  try {
    mostrarNotificacion((await pedir()) || hecho, tipo);
    return true;
  } catch (error) {
    if (error instanceof PeticionRechazada)
      void abrirDialogo({ icono: 'error', titulo: siSeNiega, texto: error.message });
    else mostrarNotificacion(sinConexion, 'error');
    return false;
  } finally {
    terminar();
  }
}

const confirmarReasignacion = (grupo: GrupoActivo) =>
  confirmar({
    titulo: 'Reasignar grupo tutorado',
    texto: `El grupo ${nombreConTurno(grupo)} se encuentra asignado actualmente al docente ${grupo.tutor || 'otro docente'}. ¿Deseas reasignarlo como tu grupo tutorado?`,
    confirmar: 'Sí, reasignar a mi cuenta',
  });

export async function tomar(grupo: GrupoActivo): Promise<boolean> {
  if (grupo.tieneTutor && !(await confirmarReasignacion(grupo))) return false;
  return tramitar({
    titulo: 'Asignando grupo escolar...',
    detalle: 'Registrando vinculación en el sistema',
    pedir: () => tomarGrupo(grupo, grupo.tieneTutor),
    hecho: `Grupo ${nombreConTurno(grupo)} asignado correctamente`,
    tipo: 'success',
    siSeNiega: 'No se pudo asignar el grupo',
    sinConexion: 'Error de comunicación con el servidor',
  });
}

export async function dejar(grupo: GrupoActivo): Promise<boolean> {
  const acepta = await confirmar({
    icono: 'question',
    titulo: 'Desvincular grupo tutorado',
    texto: `¿Estás seguro de desvincular el grupo ${nombreDe(grupo)} de tu panel de tutorías?`,
    confirmar: 'Sí, desvincular',
    tono: 'peligro',
  });
  if (!acepta) return false;
  return tramitar({
    titulo: 'Desvinculando grupo...',
    pedir: () => dejarGrupo(grupo),
    hecho: 'Grupo desvinculado de tus tutorías',
    tipo: 'info',
    siSeNiega: 'No se pudo desvincular el grupo',
    sinConexion: 'Error al contactar con el servidor',
  });
}
