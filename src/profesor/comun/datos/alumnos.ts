import { formatearFechaInput } from '../../../runtime/formato/fecha';
import { idDe, listaDe, primero, type Registro } from '../../../runtime/registro';
import type { EstadoAsistencia } from '../../../runtime/tipos/asistencia';

export type Alumno = Readonly<{
  id: string;
  nombre: string;
  nombres: string;
  apellidoPaterno: string;
  apellidoMaterno: string;
  numeroDeLista?: string | number;
  /** The day on which the server gave the list that he stands in, written `2026-10-16`. */
  listaDel: string;
  /** The mark that the server has. An unsaved one of this device counts in its place. */
  estado: EstadoAsistencia | null;
  curp: string;
  control: string;
  foto: string | null;
  /** Out of the room on a pass. */
  enSalidaTemporal: boolean;
  minutosFuera: number;
  estadoPrevio: EstadoAsistencia | null;
  estatusPlantel: string | null;
  horaAccesoPlantel: string | null;
  alertaEvasion: boolean;
  faltasRestantes: number;
  enRiesgo: boolean;
  faltasConsecutivas: number;
  nivelRiesgo: string;
  /** The student as the device and the radar keep him, with the server's field names. */
  enCopia: Registro;
}>;

/** Gives a field's value, zero and null too; `otro` only where the field is missing. */
const valorO = (alumno: Registro, campo: string, otro: number) => (campo in alumno ? alumno[campo] : otro);

/**
 * Gives a student the field names under which copies and the radar look for him: some values stand there several times.
 */
function conSusNombres(alumno: Registro) {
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
    lista_del: texto('lista_del') || formatearFechaInput(Number(alumno._cachedAt) || Date.now()),
    Numero_Lista: leer('numero_lista', 'Numero_Lista') as string | number | undefined,
    Estado_Asistencia:
      (leer('estado_actual', 'estado_asistencia', 'Estado_Asistencia') as EstadoAsistencia | undefined) ?? null,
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
    estado_previo_banio: (leer('estado_previo_banio', 'estado_previo') as EstadoAsistencia | undefined) ?? null,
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

function leerAlumno(crudo: Registro): Alumno {
  const enCopia = conSusNombres(crudo);
  return {
    id: enCopia.Id_Alumnado,
    nombre: enCopia.Nombre_Completo,
    nombres: enCopia.Nombre,
    apellidoPaterno: enCopia.Apellido_Paterno,
    apellidoMaterno: enCopia.Apellido_Materno,
    numeroDeLista: enCopia.Numero_Lista,
    listaDel: enCopia.lista_del,
    estado: enCopia.Estado_Asistencia,
    curp: enCopia.Curp,
    control: enCopia.Matricula,
    foto: enCopia.Foto,
    enSalidaTemporal: enCopia.en_salida_temporal,
    minutosFuera: enCopia.minutos_en_banio,
    estadoPrevio: enCopia.estado_previo_banio,
    estatusPlantel: enCopia.estatus_plantel,
    horaAccesoPlantel: enCopia.hora_acceso_plantel,
    alertaEvasion: enCopia.alerta_evasion,
    faltasRestantes: enCopia.faltas_restantes_sep80,
    enRiesgo: enCopia.riesgo_sep80,
    faltasConsecutivas: enCopia.faltas_consecutivas,
    nivelRiesgo: enCopia.nivel_riesgo_ews,
    enCopia,
  };
}

/** Gives a student for the device's copy or for the radar, with the mark that he has by now. */
export const copiarAlumno = ({ enCopia, estado, enSalidaTemporal }: Alumno): Registro => ({
  ...enCopia,
  Estado_Asistencia: estado,
  en_salida_temporal: enSalidaTemporal,
});

/** Reads the students of a list, of the server or of the device's copy, each once. */
export const leerAlumnos = (alumnos: Registro[]): Alumno[] => [
  ...new Map(listaDe(alumnos, leerAlumno).map((alumno) => [alumno.id, alumno])).values(),
];

const numeroDe = ({ numeroDeLista }: Alumno) => Number(numeroDeLista) || 0;

/** Sorts students as the school's paper list does. Those without a number keep their order. */
export const porNumeroDeLista = (alumnos: readonly Alumno[]): Alumno[] =>
  [...alumnos].sort((uno, otro) => numeroDe(uno) - numeroDe(otro));
