import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { estaAbierto } from '../../runtime/elementos';
import { pedirCatalogo } from '../comun/catalogos';
import { type AsignacionDelHorario, pedirAsignacion } from '../comun/datos/asignaciones';
import type { OpcionDeCatalogo } from '../comun/datos/estructura';
import type { Materia } from '../comun/datos/materias';
import type { Propuesta } from './editor/cascada';
import { EDITOR, type Editor } from './editor/editor';
import { asignaciones, esperarOpciones, materias } from './opciones';

/** Link from an assignment. It names that, or a subject and a group. */
interface Enlace {
  asignacion: string;
  materia: string;
  grupo: string;
  /** Shift of an assignment that is over. The link doesn't name it, and there may be a group of this letter in each. */
  turno?: string;
}

/** Reads the page's link. Gives nothing where it names neither: then it only opens the page. */
function leerEnlace(consulta: string): Enlace | undefined {
  const valores = new URLSearchParams(consulta);
  const [asignacion, materia, grupo] = ['asignacion', 'materia', 'grupo'].map(
    (nombre) => valores.get(nombre)?.trim() ?? '',
  ) as [string, string, string];
  return asignacion || (materia && grupo) ? { asignacion, materia, grupo } : undefined;
}

interface Conocido {
  asignaciones: readonly AsignacionDelHorario[];
  materias: readonly Pick<Materia, 'id' | 'idGrado'>[];
  grupos: readonly OpcionDeCatalogo[];
}

/** Fills in a new class from the assignment; where there is none, from its subject and its group. */
export function propuestaDe({ asignacion, materia, grupo, turno }: Enlace, conocido: Conocido): Propuesta {
  const suya =
    conocido.asignaciones.find(({ id }) => id === asignacion) ??
    conocido.asignaciones.find(
      ({ idMateria, idGrupo, idTurno }) => idMateria === materia && idGrupo === grupo && (!turno || idTurno === turno),
    );
  const { idMateria, idGrupo } = suya ?? { idMateria: materia, idGrupo: grupo };
  return {
    idAsignacion: suya?.id,
    idMateria,
    idGrupo,
    idGrado: suya?.idGrado || conocido.materias.find(({ id }) => id === idMateria)?.idGrado,
    idTurno: suya?.idTurno || turno || conocido.grupos.find(({ id }) => id === idGrupo)?.idTurno,
  };
}

/** Finds the shift of an assignment that the timetable doesn't offer. */
async function turnoDe({ asignacion }: Enlace): Promise<string | undefined> {
  if (!asignacion || asignaciones.filas()?.some(({ id }) => id === asignacion)) return undefined;
  return pedirAsignacion(asignacion, 'La asignación ya no existe').then(
    ({ idTurno }) => idTurno,
    () => undefined,
  );
}

/** Opens the editor for the assignment that somebody comes from. */
export async function seguirEnlace({ programar }: Editor): Promise<void> {
  const enlace = leerEnlace(location.search);
  if (!enlace) return;
  const [grupos] = await Promise.all([pedirCatalogo('grupos').catch(() => []), esperarOpciones()]);
  const turno = await turnoDe(enlace);
  if (estaAbierto(EDITOR)) return; // somebody could not wait, and has opened it
  const propuesta = propuestaDe(
    { ...enlace, turno },
    {
      asignaciones: asignaciones.filas() ?? [],
      materias: materias.filas() ?? [],
      grupos,
    },
  );
  await programar(propuesta);
  if (propuesta.idMateria) mostrarNotificacion('Asignación precargada para programación de clase', 'info');
}
