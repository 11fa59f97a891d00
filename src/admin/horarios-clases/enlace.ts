import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import type { AsignacionDelHorario } from '../comun/datos/asignaciones';
import type { Editor } from './editor/editor';
import { asignaciones, esperarOpciones, materias } from './opciones';

/** What an assignment's link asks for: the assignment, or a subject and a group. Other links only open the page. */
function leerEnlace(consulta: string): { asignacion: string; materia: string; grupo: string } | undefined {
  const valores = new URLSearchParams(consulta);
  const [asignacion, materia, grupo] = ['asignacion', 'materia', 'grupo'].map(
    (nombre) => valores.get(nombre)?.trim() ?? '',
  ) as [string, string, string];
  return asignacion || (materia && grupo) ? { asignacion, materia, grupo } : undefined;
}

const buscar = (
  todas: readonly AsignacionDelHorario[],
  { asignacion, materia, grupo }: NonNullable<ReturnType<typeof leerEnlace>>,
) =>
  todas.find(({ id }) => id === asignacion) ??
  todas.find(({ idMateria, idGrupo }) => idMateria === materia && idGrupo === grupo);

/** Opens the editor for the assignment that somebody comes from. */
export async function seguirEnlace({ programar }: Editor): Promise<void> {
  const enlace = leerEnlace(location.search);
  if (!enlace) return;
  await esperarOpciones();
  const suya = buscar(asignaciones.filas() ?? [], enlace);
  const { materia: idMateria, grupo: idGrupo } = enlace;
  const idGrado = materias.filas()?.find(({ id }) => id === idMateria)?.idGrado;
  await programar(suya ? { ...suya, idAsignacion: suya.id } : { idMateria, idGrupo, idGrado });
  if (suya) mostrarNotificacion('Asignación precargada para programación de clase', 'info');
}
