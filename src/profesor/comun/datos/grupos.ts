// The groups that a teacher teaches, and their students. The device stores both as the server sends them.
import { type Alumno, leerAlumno } from '../../../runtime/datos/alumno';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, sinNulos, texto, tieneFilas } from '../../../runtime/registro';
import { siHayNegativa } from './negativa';

/** A group with all subjects that the teacher gives there. The server lists it once for each of them. */
export interface Grupo {
  /** Grade and group: each grade has groups with the same letters. */
  clave: string;
  idGrado: string;
  idGrupo: string;
  /** "Tercer Semestre - A" */
  nombre: string;
  turno: string;
  /** Missing where nobody has counted them. */
  alumnos?: number;
  materias: string[];
}

export function leerGrupos(filas: Registro[]): Grupo[] {
  const grupos = new Map<string, Grupo>();
  for (const fila of filas) {
    const [idGrado, idGrupo] = [idDe(fila.Id_Grado), idDe(fila.Id_Grupo)];
    const clave = `${idGrado}_${idGrupo}`;
    const grupo = grupos.get(clave) ?? {
      clave,
      idGrado,
      idGrupo,
      nombre: [texto(fila, 'Grado'), texto(fila, 'Nombre_Grupo') || 'Sin grupo'].filter(Boolean).join(' - '),
      turno: texto(fila, 'Turno'),
      alumnos: numero(fila, 'Total_Alumnos'),
      materias: [],
    };
    const materia = texto(fila, 'Nombre_Materia');
    if (materia && !grupo.materias.includes(materia)) grupo.materias.push(materia);
    grupos.set(clave, grupo);
  }
  return [...grupos.values()];
}

/** Gives a stored list, but no empty one: a notice that nothing could be loaded says more. */
export const siHay = (copia: unknown): Registro[] | null => (tieneFilas(copia) ? copia : null);

/** Asks for the teacher's groups. A refusal means that there are none. */
export const pedirGrupos = (): Promise<Registro[]> =>
  pedir('/api/profesor-asistencia/grupos', { leer: ({ data }) => listaDe(data, sinNulos) }).catch(
    siHayNegativa<Registro[]>([]),
  );

/** A student of a group. Fields that the server does not give are missing. */
export interface AlumnoDelGrupo extends Alumno {
  correo: string;
  telefono: string;
  curp: string;
  /** Attendance in one subject, in per cent. */
  porcentaje?: number;
  asistencias?: number;
  faltas?: number;
}

/** Reads a student's facts, under all names that lists and the student's own record have for them. */
export const leerDatosDeAlumno = (fila: Registro) => ({
  ...leerAlumno(fila),
  correo: texto(fila, 'Correo_Alu', 'correo'),
  telefono: texto(fila, 'Telefono_Alu', 'telefono'),
  curp: texto(fila, 'CURP_Alu', 'CURP', 'Curp', 'curp'),
});

export const leerAlumnoDelGrupo = (fila: Registro): AlumnoDelGrupo => ({
  ...leerDatosDeAlumno(fila),
  porcentaje: numero(fila, 'porcentaje_asistencia'),
  asistencias: numero(fila, 'asistencias'),
  faltas: numero(fila, 'total_faltas_materia'),
});

export const pedirAlumnosDelGrupo = ({ idGrado, idGrupo }: Grupo): Promise<Registro[]> =>
  pedir(`/api/profesor-asistencia/alumnos-grupo/${encodeURIComponent(idGrupo)}`, {
    filtros: { idGrado },
    leer: ({ data }) => listaDe(data, sinNulos),
    siSeNiega: 'Error al cargar',
  });
