import type { Alumno, Clase } from '../modelo/tipos';
import type { Tienda } from '../tienda/tienda';

/** Names a class as people do, in its parts. */
export const nombresDeClase = (tienda: Tienda, { Id_Grado, Id_Grupo, Id_Turno }: Pick<Alumno, keyof Clase>) => ({
  NomGrado: tienda.grados.get(Id_Grado ?? '')?.NomGrado ?? '',
  Grupo: tienda.grupos.get(Id_Grupo ?? '')?.Grupo ?? '',
  Turno: tienda.turnos.get(Id_Turno ?? '')?.Turno ?? '',
});

/** Names a group within its grade: `A`, or `A Vespertino` where another shift has that letter, too. */
export function nombreDeGrupo(tienda: Tienda, clase: Pick<Alumno, keyof Clase>): string {
  const { Grupo, Turno } = nombresDeClase(tienda, clase);
  const seRepite = [...tienda.alumnos.values()].some(
    (uno) => uno.Id_Grado === clase.Id_Grado && uno.Id_Grupo === clase.Id_Grupo && uno.Id_Turno !== clase.Id_Turno,
  );
  return seRepite ? `${Grupo} ${Turno}` : Grupo;
}

/** Writes `Tercer Semestre "A" — Matutino`, and nothing for who has no class. */
export const claseCompleta = ({ NomGrado, Grupo, Turno }: ReturnType<typeof nombresDeClase>) =>
  Grupo ? `${NomGrado} "${Grupo}" — ${Turno}` : '';
