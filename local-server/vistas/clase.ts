import type { Alumno, Clase } from '../modelo/tipos';
import type { Tienda } from '../tienda/tienda';

/** Names a class as people do, in its parts. */
export const nombresDeClase = (tienda: Tienda, { Id_Grado, Id_Grupo, Id_Turno }: Pick<Alumno, keyof Clase>) => ({
  NomGrado: tienda.grados.get(Id_Grado ?? '')?.NomGrado ?? '',
  Grupo: tienda.grupos.get(Id_Grupo ?? '')?.Grupo ?? '',
  Turno: tienda.turnos.get(Id_Turno ?? '')?.Turno ?? '',
});

/** Writes `Tercer Semestre "A" — Matutino`, and nothing for who has no class. */
export const claseCompleta = ({ NomGrado, Grupo, Turno }: ReturnType<typeof nombresDeClase>) =>
  Grupo ? `${NomGrado} "${Grupo}" — ${Turno}` : '';
