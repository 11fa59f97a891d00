// Most groups of a name are in one shift alone. Who is put there without a look at the shift would be on his own.
import { confirmar } from '../../runtime/avisos/confirmacion';
import { nombrarGrupoYTurno } from '../../runtime/formato/grado';
import type { Datos } from '../../runtime/formulario/campos';
import { type Expediente, pedirExpedientes } from '../comun/datos/alumnos';

/**
 * Names the group that there is, where nobody is in that of this shift. `delGrupo` are the students of both. Empty where
 * there is no doubt.
 */
export function dudaDeTurno(delGrupo: readonly Expediente[], idTurno: string): string {
  const [uno] = delGrupo;
  if (!uno || delGrupo.some(({ turno }) => turno.id === idTurno)) return '';
  const [grado, grupo, turno] = [uno.grado, uno.grupo, uno.turno].map(({ nombre }) => nombre);
  return `En ese turno nadie está en el grupo. El que hay es ${nombrarGrupoYTurno({ grado, grupo, turno })}: si es ese, elige el turno ${turno}.`;
}

const PARTES = ['grado', 'grupo', 'turno'] as const;

/** Asks before a student becomes the first of a class, where its group is in another shift. */
export async function aceptaElTurno(clase: Datos, alumno?: Expediente): Promise<boolean> {
  if (alumno && PARTES.every((parte) => alumno[parte].id === clase[parte])) return true;
  const { grado = '', grupo = '', turno = '' } = clase;
  const delGrupo = await pedirExpedientes({ grado, grupo, estado: 'Activo' }).catch((error) => {
    console.warn('[Tesmor] Grupo sin comprobar:', error);
    return [];
  });
  const duda = dudaDeTurno(
    delGrupo.filter(({ id }) => id !== alumno?.id),
    turno,
  );
  return (
    !duda ||
    confirmar({
      titulo: '¿Es el turno correcto?',
      texto: duda,
      confirmar: 'Sí, guardar así',
      cancelar: 'Cambiar el turno',
      enfocaCancelar: true,
    })
  );
}
