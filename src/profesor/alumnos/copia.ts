// The device's copy of the teacher's groups and students. Where this page was never opened with a network, they are
// taken from the downloaded week, with its timetable and rosters.
import { idDe, numero, primero, type Registro } from '../../runtime/registro';
import { idDeClase } from '../comun/datos/clases';
import { type Grupo, siHay } from '../comun/datos/grupos';
import { idDeAlumno } from '../comun/datos/id-de-alumno';
import { copias } from '../comun/dispositivo';

/** Gives the group of a class as the list of groups has it, but without its number of students. */
const grupoDe = (clase: Registro): Registro => ({
  Id_Grado: primero(clase, 'Id_Grado', 'id_grado', 'grado', 'Grado'),
  Id_Grupo: primero(clase, 'Id_Grupo', 'id_grupo', 'grupo', 'Grupo', 'nombre_grupo', 'Nombre_Grupo'),
  Nombre_Grupo: primero(clase, 'nombre_grupo', 'Nombre_Grupo', 'grupo', 'Grupo'),
  Grado: primero(clase, 'NomGrado', 'grado', 'Grado'),
  Turno: primero(clase, 'turno', 'Turno'),
  Nombre_Materia: primero(clase, 'nombre_materia', 'Nombre_Materia'),
});

const horario = async (): Promise<Registro[]> => siHay(await copias()?.obtenerHorario()) ?? [];

export const gruposGuardados = async (): Promise<Registro[] | null> =>
  siHay(await copias()?.obtenerGrupos()) ?? siHay((await horario()).map(grupoDe));

const numeroDeLista = (alumno: Registro) => numero(alumno, 'Numero_Lista', 'numero_lista') ?? 0;

async function alumnosDeSusClases({ idGrado, idGrupo }: Grupo): Promise<Registro[]> {
  const suyas = (await horario()).filter((clase) => {
    const grupo = grupoDe(clase);
    return idDe(grupo.Id_Grado) === idGrado && idDe(grupo.Id_Grupo) === idGrupo;
  });
  const listas = await Promise.all(suyas.map((clase) => copias()?.obtenerAlumnosClase(idDeClase(clase))));
  const alumnos = new Map(listas.flatMap((lista) => lista ?? []).map((alumno) => [idDeAlumno(alumno), alumno]));
  return [...alumnos.values()].sort((uno, otro) => numeroDeLista(uno) - numeroDeLista(otro));
}

/** Gives a group's students: its own copy, else the rosters of the teacher's classes in it. */
export const alumnosGuardados = async (grupo: Grupo, clave: string): Promise<Registro[] | null> =>
  siHay(await copias()?.obtenerAlumnosGrupo(clave)) ?? siHay(await alumnosDeSusClases(grupo));
