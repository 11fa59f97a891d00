// Most groups of a name are in one shift alone. Who is put there without a look at the shift would be on his own.
import { aLoSumo } from '../../runtime/a-lo-sumo';
import { agrupar } from '../../runtime/agrupar';
import { elegirEntre } from '../../runtime/avisos/elegir-entre';
import { nombrarGrupoYTurno } from '../../runtime/formato/grado';
import { pluralizar } from '../../runtime/formato/texto';
import type { Datos } from '../../runtime/formulario/campos';
import { pedirCatalogo } from '../comun/catalogos';
import { type Expediente, pedirExpedientes } from '../comun/datos/alumnos';

const nombrar = ({ grado, grupo }: Expediente, turno: string) =>
  nombrarGrupoYTurno({ grado: grado.nombre, grupo: grupo.nombre, turno });

/** Lists who is in the other shifts of a group, where nobody is in this one. */
const enLosOtros = (delGrupo: readonly Expediente[], idTurno: string) =>
  delGrupo.some(({ turno }) => turno.id === idTurno)
    ? []
    : agrupar(delGrupo, ({ turno }) => turno.id).map(([, suyos]) => suyos);

/** Says of students who are on their way into a class that nobody is there, and which there is. Else it says nothing. */
export function advertenciaDeTurno(delGrupo: readonly Expediente[], idTurno: string): string {
  const [[uno] = []] = enLosOtros(delGrupo, idTurno);
  return uno
    ? `En ese turno nadie está en el grupo. El que hay es ${nombrar(uno, uno.turno.nombre)}: si es ese, elige su turno.`
    : '';
}

/** Time after which the form is saved as it is, where no answer tells who is in the group. */
const PACIENCIA_MS = 5000;

const PARTES = ['grado', 'grupo', 'turno'] as const;

/**
 * Gives the shift of the class that a student gets. Asks where he would be its first, and the group is in another one;
 * nothing when the person leaves the question.
 */
export async function confirmarTurno(clase: Datos, alumno?: Expediente): Promise<string | undefined> {
  const { grado = '', grupo = '', turno = '' } = clase;
  if (alumno && PARTES.every((parte) => alumno[parte].id === clase[parte])) return turno;
  try {
    const pedidos = Promise.all([pedirExpedientes({ grado, grupo, estado: 'Activo' }), pedirCatalogo('turnos')]);
    const [suyos, turnos] = (await aLoSumo(PACIENCIA_MS, pedidos)) ?? [[], []];
    const otros = enLosOtros(
      suyos.filter(({ id }) => id !== alumno?.id),
      turno,
    );
    const [[uno] = []] = otros;
    if (!uno) return turno;
    const elegido = turnos.find(({ id }) => id === turno)?.nombre ?? turno;
    return await elegirEntre({
      titulo: '¿En qué turno?',
      contenido: `En ${nombrar(uno, elegido)} no hay nadie.`,
      respuestas: [
        ...otros.map((ellos) => ({
          valor: ellos[0].turno.id,
          significa: nombrar(ellos[0], ellos[0].turno.nombre),
          resulta: `ya tiene ${pluralizar(ellos.length, 'alumno', 'alumnos')}`,
        })),
        { valor: turno, significa: nombrar(uno, elegido), resulta: 'será el primero del grupo' },
      ],
    });
  } catch (error) {
    console.warn('[Tesmor] Grupo sin comprobar:', error);
    return turno;
  }
}
