import { buscarAlumno, state } from './estado';
import { dejarSesion } from './salida';

/** Opens the behaviour log with a new entry for this student. */
export async function irABitacora(idAlumnado: string, nombre: string): Promise<void> {
  if (!(await dejarSesion())) return;
  const clase = state.claseSeleccionada;
  const grupo = clase?.Nombre_Grupo;
  location.href = `/profesor/bitacora.html?${new URLSearchParams({
    alumno: idAlumnado,
    nombre,
    matricula: buscarAlumno(idAlumnado)?.Matricula ?? '',
    clase: `${clase?.Nombre_Materia ?? 'Clase activa'}${grupo ? ` (${grupo})` : ''}`,
    profesor: state.profesorNombre,
    autoOpen: '1',
  })}`;
}
