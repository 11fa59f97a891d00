/*
 * Shapes the server's answer about a student into five parts that can be read without checking
 * whether they came. A part that is missing or of the wrong kind turns into an empty record or
 * list, so a null `calificaciones` gives [] and an absent `ews_riesgo` gives {}.
 */
import { esLista, esRegistro, type Registro } from '../../../runtime/registro';

/** What is missing reads as nothing: every field may be. */
type Datos<Campos extends string> = Partial<Record<Campos, string | number | null>>;

/**
 * The parts are there in each file read by `leerExpediente`, but their fields may be missing or
 * null, so whoever shows one needs a fallback.
 */
export interface Expediente {
  ficha: Datos<
    | 'Nombre_Completo'
    | 'Nro_de_Control'
    | 'Id_Alumnado'
    | 'Grupo'
    | 'Turno'
    | 'Foto'
    | 'CURP'
    | 'Fecha_Nacimiento'
    | 'Direccion'
    | 'Tutor_Nombre'
    | 'Tutor_Telefono'
    | 'Tutor_Correo'
  >;
  asistencia: Datos<
    | 'Clases_Transcurridas'
    | 'Asistencias'
    | 'Retardos'
    | 'Faltas_Injustificadas'
    | 'Faltas_Restantes_Sep80'
    | 'Estatus_Acreditacion_Faltas'
  >;
  calificaciones: Datos<'Nombre_Materia' | 'Id_Periodo' | 'Calificacion_Final' | 'Estado'>[];
  riesgo: Datos<'EWS_Score' | 'Nivel_Riesgo'>;
  conducta: Datos<'Tipo' | 'Severidad' | 'Fecha' | 'Descripcion'>[];
}

const parte = (valor: unknown) => (esRegistro(valor) ? valor : {});
const lista = (valor: unknown) => (esLista(valor) ? valor : []);

/** A student's file as the server sends it. */
export const leerExpediente = (crudo: Registro): Expediente => ({
  ficha: parte(crudo.ficha_general),
  asistencia: parte(crudo.asistencia_sep),
  calificaciones: lista(crudo.calificaciones),
  riesgo: parte(crudo.ews_riesgo),
  conducta: lista(crudo.bitacora_conductual),
});
