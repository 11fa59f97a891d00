import { agrupar } from '../../../runtime/agrupar';
import { elegirEntre } from '../../../runtime/avisos/elegir-entre';
import { enumerar } from '../../../runtime/formato/texto';
import type { Asignacion, Carga } from '../../comun/datos/asignaciones';
import { asignaciones, conId, materias } from '../listas';
import { gradoDe } from './consecuencias';

/**
 * Finds who gives a load to these groups in another shift, where the chosen one has no class of that name: who stands in
 * for a colleague takes over groups of both at once.
 */
function enOtroTurno({ idMateria, idTurno, ciclo }: Carga, grupos: readonly string[]): Asignacion[] {
  const grado = conId(materias.filas(), idMateria)?.idGrado;
  const deEllos = (asignaciones.filas() ?? []).filter(
    (una) => una.activa && grupos.includes(una.idGrupo) && gradoDe(una) === grado,
  );
  return deEllos.filter(
    (una) =>
      una.idMateria === idMateria &&
      una.ciclo === ciclo &&
      !deEllos.some((otra) => otra.idGrupo === una.idGrupo && otra.idTurno === idTurno),
  );
}

/**
 * Parts a load by the shifts of its groups, the chosen one first, and asks where a group isn't in that one. Gives
 * nothing where the person leaves everything as it is.
 */
export async function partirPorTurno(carga: Carga, anterior?: Asignacion): Promise<Carga[] | undefined> {
  const deOtro = enOtroTurno(
    carga,
    carga.grupos.filter((grupo) => grupo !== anterior?.idGrupo),
  );
  if (!carga.activa || !deOtro.length) return [carga];
  const nombrar = (comoSeLlama: (una: Asignacion) => string) => enumerar([...new Set(deOtro.map(comoSeLlama))]);
  const esNuevo = await elegirEntre({
    titulo: `¿De qué turno es ${nombrar(({ grupo }) => grupo)}?`,
    contenido: 'En el turno que elegiste aún no tiene clases.',
    respuestas: [
      { valor: false, significa: nombrar(({ grupo, turno }) => `${grupo} ${turno}`), resulta: 'ya tiene clases' },
      { valor: true, significa: 'Del turno elegido', resulta: 'es un grupo nuevo, sin horario' },
    ],
  });
  if (esNuevo === undefined) return undefined;
  if (esNuevo) return [carga];
  const esDeOtro = (grupo: string) => deOtro.some(({ idGrupo }) => idGrupo === grupo);
  return [
    { ...carga, grupos: carga.grupos.filter((grupo) => !esDeOtro(grupo)) },
    ...agrupar(deOtro, ({ idTurno }) => idTurno).map(([idTurno, suyas]) => ({
      ...carga,
      idTurno,
      grupos: [...new Set(suyas.map(({ idGrupo }) => idGrupo))],
    })),
  ].filter(({ grupos }) => grupos.length);
}
