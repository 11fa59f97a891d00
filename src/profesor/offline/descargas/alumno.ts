import { esRegistro, primero, type Registro } from '../../../runtime/registro';

const presente = (valor: unknown, siFalta: unknown) => (valor === undefined ? siFalta : valor);

/** A student of a class list under the names that the teachers' screens read. */
export function comoAlumnoDeLista(fila: Registro): Registro {
  const dato = (...nombres: string[]) => primero(fila, ...nombres);
  return {
    Id_Alumnado: dato('id_alumnado', 'Id_Alumnado'),
    Nombre_Completo: dato('nombre_completo', 'Nombre_Completo'),
    Numero_Lista: dato('numero_lista', 'Numero_Lista'),
    Estado_Asistencia: dato('estado_actual', 'estado_asistencia', 'Estado_Asistencia') ?? null,
    Curp: dato('curp', 'Curp') ?? '',
    Matricula: dato('matricula', 'Matricula', 'nro_control', 'Id_Alumnado'),
    Foto: dato('foto', 'Foto') ?? null,
    en_salida_temporal: Boolean(fila.en_salida_temporal) || fila.Estado_Asistencia === 'EN_PAUSA',
    hora_salida_temporal: dato('hora_salida_temporal', 'Hora_Salida_Temporal') ?? null,
    minutos_en_banio: Number(dato('minutos_en_banio', 'Minutos_En_Banio') ?? 0),
    estado_previo_banio: dato('estado_previo_banio', 'estado_previo') ?? null,
    estatus_plantel: dato('estatus_plantel', 'Estatus_Plantel') ?? null,
    hora_acceso_plantel: dato('hora_acceso_plantel', 'Hora_Acceso_Plantel') ?? null,
    alerta_evasion: Boolean(dato('alerta_evasion', 'Alerta_Evasion')),
    minutos_desde_entrada: dato('minutos_desde_entrada', 'Minutos_Desde_Entrada') ?? 0,
    total_faltas_materia: dato('total_faltas_materia') ?? 0,
    porcentaje_asistencia: presente(fila.porcentaje_asistencia, 100),
    faltas_restantes_sep80: presente(fila.faltas_restantes_sep80, 10),
    riesgo_sep80: Boolean(dato('riesgo_sep80', 'Riesgo_Sep80')),
    nivel_riesgo_ews: dato('nivel_riesgo_ews', 'Nivel_Riesgo_EWS') ?? 'BAJO',
    ews_score: dato('ews_score', 'EWS_Score') ?? 0,
  };
}

/** The rows of a class list, wherever the answer has them; nothing when it has none at all. */
export function filasDeLista(respuesta: Registro): Registro[] | undefined {
  const { alumnos, data } = respuesta;
  return [alumnos, esRegistro(data) && data.alumnos, data].find((filas): filas is Registro[] => Array.isArray(filas));
}
