// Finds out what becomes of a class where it is promoted to: it may join others, or be alone in its shift.
import { agrupar } from '../../../runtime/agrupar';
import { nombrarGrupoYTurno } from '../../../runtime/formato/grado';
import { enumerar, pluralizar } from '../../../runtime/formato/texto';
import type { ClaseElegida, Expediente } from '../../comun/datos/alumnos';
import { advertenciaDeTurno } from '../otro-turno';
import { advertir, SUELTOS, yaEstanEn } from './alcance';

/** Warns where two classes would become one: a school that promotes them all begins with who leaves the last grade. */
const seJuntan = (yaEstan: number) =>
  advertir(
    `Ahí ya hay ${pluralizar(yaEstan, 'alumno', 'alumnos')}, y quedarán juntos. Si también cambian de grado, promuévelos antes; si egresan, dalos de baja antes.`,
  );

/** Names the classes of which one would be left: who has left group or shift open means several. */
function gruposQueSeUnen(quienes: readonly Expediente[], turno?: string): string[] {
  const nombrarSuyo = ({ grado, grupo, turno: suyo }: Expediente) =>
    nombrarGrupoYTurno({ grado: grado.nombre, grupo: grupo.nombre, turno: suyo.nombre });
  const llegan = agrupar(quienes, (uno) => turno || uno.turno.id).map(([, suyos]) => suyos);
  return llegan.map((suyos) => [...new Set(suyos.map(nombrarSuyo))]).find(({ length }) => length > 1) ?? [];
}

const quedaUno = (grupos: readonly string[]) =>
  advertir(`De ${enumerar(grupos)} queda un solo grupo. Si siguen aparte, promuévelos uno por uno.`);

/** Tells who goes up with his letter and his shift: there his class takes the place of one that has gone up before. */
const subeConSuGrupo =
  ({ grado, grupo, turno }: ClaseElegida) =>
  (uno: Expediente): boolean =>
    uno.grado.id !== grado && uno.grupo.id === grupo && (!turno || uno.turno.id === turno);

/** Gives the question's warnings and its main answer. Gives nothing where no answer tells who is there. */
export async function mirarDestino(destino: ClaseElegida, quienes: readonly Expediente[]) {
  const { grado, grupo, turno } = destino;
  const delGrupo = await yaEstanEn({ grado, grupo }, quienes);
  if (!delGrupo) return undefined;
  const turnos = turno ? [turno] : [...new Set(quienes.map((uno) => uno.turno.id))];
  const sonUnaClase = quienes.length > SUELTOS;
  const yaEstan = sonUnaClase ? delGrupo.filter((uno) => turnos.includes(uno.turno.id)).length : 0;
  const unidos = sonUnaClase ? gruposQueSeUnen(quienes, turno) : [];
  const duda = quienes.every(subeConSuGrupo(destino))
    ? ''
    : turnos.map((suyo) => advertenciaDeTurno(delGrupo, suyo)).find(Boolean);
  const seUnen = yaEstan > 0 || unidos.length > 0;
  const conQuienes = yaEstan ? ` con ${pluralizar(yaEstan, 'alumno', 'alumnos')}` : '';
  return {
    advertencias: [yaEstan ? seJuntan(yaEstan) : '', unidos.length ? quedaUno(unidos) : '', duda ? advertir(duda) : ''],
    seUnen,
    confirmar: seUnen ? `Sí, juntarlos${conQuienes}` : 'Sí, promover grupo',
  };
}
