import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, type Registro, registroDe, unoDe } from '../../../runtime/registro';

/** Fields of which each may be missing. */
type Datos<Campos extends string> = Partial<Record<Campos, string | number | null>>;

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

const esDato = (par: [string, unknown]): par is [string, string | number] =>
  typeof par[1] === 'string' || typeof par[1] === 'number';

const leerDatos = (crudo: unknown) => Object.fromEntries(Object.entries(registroDe(crudo)).filter(esDato));

const leerExpediente = (crudo: Registro): Expediente => ({
  ficha: leerDatos(crudo.ficha_general),
  asistencia: leerDatos(crudo.asistencia_sep),
  calificaciones: listaDe(crudo.calificaciones, leerDatos),
  riesgo: leerDatos(crudo.ews_riesgo),
  conducta: listaDe(crudo.bitacora_conductual, leerDatos),
});

/** Asks for all that the school knows of a student. With `idMateria` the attendance is that in this subject. */
export const pedirExpediente = (idAlumnado: string, idMateria?: string): Promise<Expediente> =>
  pedir(`/api/profesor-asistencia/expediente-360/${encodeURIComponent(idAlumnado)}`, {
    filtros: { id_materia: idMateria },
    leer: ({ data }) => unoDe(data, leerExpediente),
  });
