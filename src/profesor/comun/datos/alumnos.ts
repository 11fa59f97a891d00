import { idDe, listaDe, primero, type Registro } from '../../../runtime/registro';
import type { EstadoAsistencia } from '../../../runtime/tipos/asistencia';

/** A student on a class's list. Some values stand there under several names, which copies and the radar look for. */
export interface Alumno extends Registro {
  Id_Alumnado: string;
  Nombre_Completo: string;
  Nombre: string;
  Apellido_Paterno: string;
  Apellido_Materno: string;
  Numero_Lista?: string | number;
  /** The mark that the server has. An unsaved one of this device counts in its place. */
  Estado_Asistencia: EstadoAsistencia | null;
  Curp: string;
  Matricula: string;
  Foto: string | null;
  /** Out of the room on a pass. */
  en_salida_temporal: boolean;
  minutos_en_banio: number;
  estado_previo_banio: EstadoAsistencia | null;
  estatus_plantel: string | null;
  hora_acceso_plantel: string | null;
  alerta_evasion: boolean;
  faltas_restantes_sep80: number;
  riesgo_sep80: boolean;
  faltas_consecutivas: number;
  nivel_riesgo_ews: string;
}

/** Gives a field's value, zero and null too; `otro` only where the field is missing. */
const valorO = (alumno: Registro, campo: string, otro: number) => (campo in alumno ? alumno[campo] : otro);

function leerAlumno(alumno: Registro): Alumno {
  const leer = (...campos: string[]) => primero(alumno, ...campos);
  const texto = (...campos: string[]) => String(leer(...campos) ?? '');
  const id = idDe(leer('id_alumnado', 'Id_Alumnado'));
  const curp = texto('curp', 'Curp', 'CURP');
  const matricula = texto('matricula', 'Matricula', 'nro_control', 'Nro_de_Control') || id;
  return {
    Id_Alumnado: id,
    id_alumnado: id,
    Nombre_Completo: texto('nombre_completo', 'Nombre_Completo'),
    Nombre: texto('nombre', 'Nombre', 'nombre_alu', 'Nombre_Alu'),
    Apellido_Paterno: texto('apellido_paterno', 'Apellido_Paterno', 'ape_pat', 'Ape_Pat'),
    Apellido_Materno: texto('apellido_materno', 'Apellido_Materno', 'ape_mat', 'Ape_Mat'),
    Numero_Lista: leer('numero_lista', 'Numero_Lista') as string | number | undefined,
    Estado_Asistencia: (leer('estado_actual', 'estado_asistencia', 'Estado_Asistencia') as EstadoAsistencia) ?? null,
    Curp: curp,
    curp,
    CURP: curp,
    Matricula: matricula,
    matricula,
    Nro_de_Control: matricula,
    nro_control: matricula,
    nroControl: matricula,
    Foto: texto('foto', 'Foto') || null,
    en_salida_temporal: Boolean(alumno.en_salida_temporal) || alumno.Estado_Asistencia === 'EN_PAUSA',
    hora_salida_temporal: leer('hora_salida_temporal', 'Hora_Salida_Temporal') ?? null,
    minutos_en_banio: Number(leer('minutos_en_banio', 'Minutos_En_Banio')) || 0,
    estado_previo_banio: (leer('estado_previo_banio', 'estado_previo') as EstadoAsistencia) ?? null,
    estatus_plantel: texto('estatus_plantel', 'Estatus_Plantel') || null,
    hora_acceso_plantel: texto('hora_acceso_plantel', 'Hora_Acceso_Plantel') || null,
    alerta_evasion: Boolean(leer('alerta_evasion', 'Alerta_Evasion')),
    minutos_desde_entrada: leer('minutos_desde_entrada', 'Minutos_Desde_Entrada') ?? 0,
    total_faltas_materia: leer('total_faltas_materia') ?? 0,
    porcentaje_asistencia: valorO(alumno, 'porcentaje_asistencia', 100),
    faltas_restantes_sep80: valorO(alumno, 'faltas_restantes_sep80', 10) as number,
    riesgo_sep80: Boolean(leer('riesgo_sep80', 'Riesgo_Sep80')),
    faltas_consecutivas: Number(leer('faltas_consecutivas', 'faltasConsecutivas')) || 0,
    nivel_riesgo_ews: texto('nivel_riesgo_ews', 'Nivel_Riesgo_EWS') || 'BAJO',
    ews_score: leer('ews_score', 'EWS_Score') ?? 0,
  };
}

/** Reads the students of a list, of the server or of the device's copy, each once. */
export const leerAlumnos = (alumnos: Registro[]): Alumno[] => [
  ...new Map(listaDe(alumnos, leerAlumno).map((alumno) => [alumno.Id_Alumnado, alumno])).values(),
];

const numeroDe = ({ Numero_Lista }: Registro) => Number(Numero_Lista) || 0;

/** Sorts students as the school's paper list does. Those without a number keep their order. */
export const porNumeroDeLista = <Fila extends Registro>(alumnos: Fila[]): Fila[] =>
  alumnos.toSorted((uno, otro) => numeroDe(uno) - numeroDe(otro));
