/*
 * Passes a student's call from the classroom on to the teacher of the lesson, both as a live event
 * and as an archived notice. Two checks come first and throw a `Rechazo`: one for calls that come
 * too early, one for calls too soon after the last. The time of a call is stored in
 * `tienda.llamados` only after both have passed, so a refused call doesn't lengthen the wait.
 */
import { escribirGrado } from '../../../src/runtime/formato/grado';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno } from '../../modelo/tipos';
import { Rechazo } from '../../respuestas';
import { archivarAviso } from '../avisos/avisos';
import type { Tienda } from '../tienda';
import { estadoActivacion, ventana } from './activacion';

const ESPERA = 60_000;

/** Calls the teacher for students who wait in the room, at most once a minute for each lesson, and once he can open it. */
export function avisarDocente(tienda: Tienda, horario: HorarioClase, alumno: Alumno) {
  // For a lesson at 08:00, a call at 07:49 is refused and one at 07:50 goes through, the same time
  // that the message takes from `ventana`.
  if (estadoActivacion(tienda, horario, tienda.reloj.hoy()).motivo_bloqueo === 'ANTICIPADO')
    throw new Rechazo(
      'CONFLICTO',
      `Podrás avisar desde las ${ventana(horario)[0]}, cuando el docente pueda iniciar la clase.`,
    );
  const ahora = tienda.reloj.ahora().getTime();
  // Whole seconds left, rounded up: 15.2 seconds after the last call, 44.8 remain and 45 is
  // reported. A lesson without a call counts from 0, which gives a negative number and lets the
  // call pass.
  const faltan = Math.ceil(((tienda.llamados.get(horario.Id_Horario_Clase) ?? 0) + ESPERA - ahora) / 1000);
  if (faltan > 0)
    throw new Rechazo(
      'ESPERA',
      'Un alumno ya envió un aviso recientemente. Por favor espera a que el docente active la clase.',
      { cooldown: true, segundosRestantes: faltan },
    );
  // Kept by lesson and not by student, so one student's call makes classmates wait too.
  tienda.llamados.set(horario.Id_Horario_Clase, ahora);

  const { Id_Profesor, Id_Materia, Id_Grado, Id_Grupo } = tienda.asignacionDe(horario);
  const materia = tienda.materiaDe(Id_Materia);
  tienda.eventos.enviar(
    'aviso_alumnos_en_aula',
    {
      idProfesor: Id_Profesor,
      materia,
      aula: horario.Aula,
      grupo: `${escribirGrado(Id_Grado)} ${Id_Grupo}`,
      nombreAlumno: alumno.Nombre_Completo,
      idHorarioClase: horario.Id_Horario_Clase,
    },
    { escuela: tienda.escuela.id, profesores: [Id_Profesor] },
  );
  archivarAviso(
    tienda,
    { portal: 'profesor', destinatario: Id_Profesor },
    {
      Tipo: 'ALUMNOS_EN_AULA',
      Titulo: 'Alumnos esperando en el aula',
      Mensaje: `${alumno.Nombre_Completo} avisa que el grupo ${escribirGrado(Id_Grado)} ${Id_Grupo} espera ${materia} en ${horario.Aula}.`,
      Prioridad: 'high',
      Origen_Rol: 'ALUMNO',
      Url: `/profesor/pase-lista.html?idHorarioClase=${horario.Id_Horario_Clase}`,
      Id_Alumnado: alumno.Id_Alumnado,
    },
  );
}
