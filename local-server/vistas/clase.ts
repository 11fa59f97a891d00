import type { Alumno, Clase } from '../modelo/tipos';
import type { Tienda } from '../tienda/tienda';

type DeClase = Pick<Alumno, keyof Clase>;

/** Names a class as people do, in its parts. */
export const nombresDeClase = (tienda: Tienda, { Id_Grado, Id_Grupo, Id_Turno }: DeClase) => ({
  NomGrado: tienda.grados.get(Id_Grado ?? '')?.NomGrado ?? '',
  Grupo: tienda.grupos.get(Id_Grupo ?? '')?.Grupo ?? '',
  Turno: tienda.turnos.get(Id_Turno ?? '')?.Turno ?? '',
});

/** Names a group within its grade: `A`, or `A Vespertino` where these classes have that letter in another shift, too. */
export function nombreDeGrupo(tienda: Tienda, clase: DeClase, entre: readonly DeClase[]): string {
  const { Grupo, Turno } = nombresDeClase(tienda, clase);
  const seRepite = entre.some(
    (una) => una.Id_Grado === clase.Id_Grado && una.Id_Grupo === clase.Id_Grupo && una.Id_Turno !== clase.Id_Turno,
  );
  return seRepite ? `${Grupo} ${Turno}` : Grupo;
}

/** Writes `Tercer Semestre "A" — Matutino`, and nothing for who has no class. */
export const claseCompleta = ({ NomGrado, Grupo, Turno }: ReturnType<typeof nombresDeClase>) =>
  Grupo ? `${NomGrado} "${Grupo}" — ${Turno}` : '';
