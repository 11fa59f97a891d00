import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { estaAbierto, porId } from '../../runtime/elementos';
import { pedirCatalogo } from '../comun/catalogos';
import type { AsignacionDelHorario } from '../comun/datos/asignaciones';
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

/** Finds who gives a subject to a group. An assignment that is over may have been for the group of that letter in another shift. */
function deLaMateria({ asignacion, materia, grupo }: Enlace, { asignaciones }: Conocido) {
  const suya = asignaciones.find(({ idMateria, idGrupo }) => idMateria === materia && idGrupo === grupo);
  const hayEnOtroTurno = asignaciones.some(
    ({ idGrado, idGrupo, idTurno }) => idGrupo === grupo && idGrado === suya?.idGrado && idTurno !== suya.idTurno,
  );
  return asignacion && hayEnOtroTurno ? undefined : suya;
}

/** Fills in a new class from the assignment; where there is none, from its subject and its group. */
export function propuestaDe(enlace: Enlace, conocido: Conocido): Propuesta {
  const { asignacion, materia, grupo } = enlace;
  const suya = conocido.asignaciones.find(({ id }) => id === asignacion) ?? deLaMateria(enlace, conocido);
  const { idMateria, idGrupo } = suya ?? { idMateria: materia, idGrupo: grupo };
  return {
    idAsignacion: suya?.id,
    idMateria,
    idGrupo,
    idGrado: suya?.idGrado || conocido.materias.find(({ id }) => id === idMateria)?.idGrado,
    idTurno: suya?.idTurno || conocido.grupos.find(({ id }) => id === idGrupo)?.idTurno,
  };
}

/** Lists the classes of the teacher whom the link names alone. What somebody has chosen meanwhile stays. */
async function filtrarPorProfesor(): Promise<void> {
  const profesor = new URLSearchParams(location.search).get('profesor');
  if (!profesor) return;
  await esperarOpciones();
  const filtro = porId('filtro-idProfesor', HTMLSelectElement);
  const suyo = [...filtro.options].find(({ value }) => value === profesor);
  if (!suyo || filtro.value) return;
  suyo.selected = true;
  filtro.dispatchEvent(new Event('change', { bubbles: true }));
}

/** Opens the editor for the assignment that somebody comes from, or lists the classes of a teacher. */
export async function seguirEnlace({ programar }: Editor): Promise<void> {
  const enlace = leerEnlace(location.search);
  if (!enlace) return filtrarPorProfesor();
  const [grupos] = await Promise.all([pedirCatalogo('grupos').catch(() => []), esperarOpciones()]);
  if (estaAbierto(EDITOR)) return; // somebody could not wait, and has opened it
  const propuesta = propuestaDe(enlace, {
    asignaciones: asignaciones.filas() ?? [],
    materias: materias.filas() ?? [],
    grupos,
  });
  await programar(propuesta);
  if (propuesta.idMateria) mostrarNotificacion('Asignación precargada para programación de clase', 'info');
}
