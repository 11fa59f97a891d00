import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { comoMuchoCada } from '../../runtime/como-mucho-cada';
import { escucharEventos } from '../../runtime/eventos';
import type { Eventos } from '../../runtime/tipos/eventos';
import { recargarMesa } from './recarga';

const LARGO = 5000;
const BREVE = 4000;

function decirSalida({ nombreAlumno, materia, aula, grupo }: Partial<Eventos['alerta_salida_temporal']>) {
  mostrarNotificacion(`Salida a sanitario: ${nombreAlumno || 'Alumno'}`, 'warning', {
    texto: `${materia || 'Clase'} · Aula: ${aula || 'N/A'}${grupo ? ` · Grupo: ${grupo}` : ''}`,
    dura: LARGO,
  });
}

function decirReingreso({ nombreAlumno, minutosAusente, excedioLimiteAusencia }: Partial<Eventos['reingreso_alumno']>) {
  const minutos = minutosAusente ?? 0;
  mostrarNotificacion(`Reingreso al aula: ${nombreAlumno || 'Alumno'}`, excedioLimiteAusencia ? 'error' : 'success', {
    texto: excedioLimiteAusencia
      ? `⚠️ Excedió tiempo límite (${minutos} min)`
      : `Ausencia: ${minutos} min · Asistencia intacta`,
    dura: BREVE,
  });
}

function decirInicio({ materia, nombreProfesor }: Partial<Eventos['clase_activada']>) {
  mostrarNotificacion(`Clase iniciada: ${materia || 'Materia'}`, 'info', {
    texto: `Prof. ${nombreProfesor ?? ''} ha iniciado el pase de lista`,
    dura: BREVE,
  });
}

/** Tells what happens in class, and reloads the desk every few seconds while things happen. */
export function seguirLasClases(): void {
  const recargar = comoMuchoCada(recargarMesa);
  const yDecir =
    <Datos>(decir: (datos: Datos) => void) =>
    (datos: Datos | undefined) => {
      recargar();
      if (datos) decir(datos);
    };
  escucharEventos({
    alerta_salida_temporal: yDecir(decirSalida),
    reingreso_alumno: yDecir(decirReingreso),
    clase_activada: yDecir(decirInicio),
    clase_cerrada: recargar,
    alerta_docente_retardo: recargar,
    asistencia_guardada: recargar,
    asistencia_actualizada: recargar,
    asistencia_updated: recargar,
    refresh_dashboard: recargar,
  });
}
