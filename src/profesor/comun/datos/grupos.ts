// The groups that a teacher teaches, and who is in them. The device keeps both as the server sent them.
import { type Alumno, leerAlumno } from '../../../runtime/datos/alumno';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, sinNulos, texto, tieneFilas } from '../../../runtime/registro';
import { siHayNegativa } from './negativa';

/** One group with all that its teacher gives there: the server lists it once for each subject. */
export interface Grupo {
  /** Grade and group: the same letter comes back in every grade. */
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

/** An empty copy says less than a notice that nothing could be loaded. */
export const siHay = (copia: unknown): Registro[] | null => (tieneFilas(copia) ? copia : null);

/** A refusal means that the teacher has none. */
export const pedirGrupos = (): Promise<Registro[]> =>
  pedir('/api/profesor-asistencia/grupos', { leer: ({ data }) => listaDe(data, sinNulos) }).catch(
    siHayNegativa<Registro[]>([]),
  );

/** A student of a group's list. What the server does not tell is missing. */
export interface AlumnoDelGrupo extends Alumno {
  correo: string;
  telefono: string;
  curp: string;
  /** Attendance in one subject, in per cent. */
  porcentaje?: number;
  asistencias?: number;
  faltas?: number;
}

/** The facts of a student under all names that a list or the student's own record has for them. */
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
