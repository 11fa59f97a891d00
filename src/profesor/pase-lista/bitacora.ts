import { dejarSesion } from './dejar-clase';
import { buscarAlumno, state } from './estado';

/** Opens the behaviour log with a new entry for this student. */
export async function irABitacora(idAlumnado: string, nombre: string): Promise<void> {
  if (!(await dejarSesion())) return;
  const clase = state.claseSeleccionada;
  const grupo = clase?.grupo;
  location.href = `/profesor/bitacora.html?${new URLSearchParams({
    alumno: idAlumnado,
    nombre,
    matricula: buscarAlumno(idAlumnado)?.control ?? '',
    clase: `${clase?.materia ?? 'Clase activa'}${grupo ? ` (${grupo})` : ''}`,
    profesor: state.profesorNombre,
    autoOpen: '1',
  })}`;
}
