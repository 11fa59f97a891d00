/*
 * Files a notice for a teacher about students with a run of missed lessons in a subject he
 * teaches. The runs come ready counted from resumenMateria; the loop over his current assignments
 * holds them against the threshold and against what tienda.avisos already has, so a second call on
 * the same day does not repeat a notice it finds there.
 */
import type { Profesor } from '../../modelo/tipos';
import { archivarAviso } from '../avisos/avisos';
import type { Tienda } from '../tienda';
import { resumenMateria } from './por-materia';

const SEGUIDAS = 3;

/** Tells a teacher of students who missed several lessons in a row: once a day for each student and subject. */
export function evaluarInasistencias(tienda: Tienda, { Id_Profesor }: Profesor): number {
  const hoy = tienda.reloj.hoy();
  const antes = tienda.avisos.length;
  for (const asignacion of tienda.asignacionesDeAhora(Id_Profesor)) {
    const materia = tienda.materiaDe(asignacion.Id_Materia);
    const resumenes = resumenMateria(tienda, asignacion);
    for (const alumno of tienda.alumnosDe(asignacion)) {
      const seguidas = resumenes.get(alumno.Id_Alumnado)?.seguidas ?? 0;
      // The notice carries no subject id, so the subject is recognised by its name inside Mensaje;
      // a wording without that name would let the same notice through on each call.
      const contado = tienda.avisos.some(
        (aviso) =>
          aviso.Tipo === 'INASISTENCIA_CONSECUTIVA' &&
          aviso.destinatario === Id_Profesor &&
          aviso.Id_Alumnado === alumno.Id_Alumnado &&
          aviso.Mensaje.includes(materia) &&
          aviso.FechaEnvio.startsWith(hoy),
      );
      if (seguidas < SEGUIDAS || contado) continue;
      archivarAviso(
        tienda,
        { portal: 'profesor', destinatario: Id_Profesor },
        {
          Tipo: 'INASISTENCIA_CONSECUTIVA',
          Titulo: 'Inasistencias consecutivas',
          Mensaje: `${alumno.Nombre_Completo} acumula ${seguidas} inasistencias seguidas en ${materia}.`,
          Prioridad: 'high',
          Url: `/profesor/alumnos.html?id=${alumno.Id_Alumnado}`,
          Id_Alumnado: alumno.Id_Alumnado,
        },
      );
    }
  }
  return tienda.avisos.length - antes;
}
