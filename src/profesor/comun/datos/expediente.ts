import { leerAlumno } from '../../../runtime/datos/alumno';
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, registroDe, texto, unoDe } from '../../../runtime/registro';

const leerFicha = (cruda: Registro) => ({
  ...leerAlumno(cruda),
  foto: texto(cruda, 'Foto'),
  curp: texto(cruda, 'CURP'),
  nacimiento: texto(cruda, 'Fecha_Nacimiento'),
  domicilio: texto(cruda, 'Direccion'),
  tutor: texto(cruda, 'Tutor_Nombre'),
  telefonoDelTutor: texto(cruda, 'Tutor_Telefono'),
  correoDelTutor: texto(cruda, 'Tutor_Correo'),
});

const leerAsistencia = (cruda: Registro) => ({
  clases: numero(cruda, 'Clases_Transcurridas'),
  asistencias: numero(cruda, 'Asistencias'),
  retardos: numero(cruda, 'Retardos'),
  faltas: numero(cruda, 'Faltas_Injustificadas'),
  /** How often the student may still be absent and be graded. */
  faltasRestantes: numero(cruda, 'Faltas_Restantes_Sep80'),
  acreditacion: texto(cruda, 'Estatus_Acreditacion_Faltas'),
});

const leerCalificacion = (cruda: Registro) => ({
  materia: texto(cruda, 'Nombre_Materia'),
  idPeriodo: texto(cruda, 'Id_Periodo'),
  final: numero(cruda, 'Calificacion_Final'),
  estado: texto(cruda, 'Estado'),
});

const leerConducta = (cruda: Registro) => ({
  tipo: texto(cruda, 'Tipo'),
  severidad: texto(cruda, 'Severidad'),
  fecha: texto(cruda, 'Fecha'),
  descripcion: texto(cruda, 'Descripcion'),
});

const leerExpediente = (crudo: Registro) => ({
  ficha: leerFicha(registroDe(crudo.ficha_general)),
  asistencia: leerAsistencia(registroDe(crudo.asistencia_sep)),
  calificaciones: listaDe(crudo.calificaciones, leerCalificacion),
  riesgo: {
    puntos: numero(registroDe(crudo.ews_riesgo), 'EWS_Score') ?? 0,
    nivel: texto(registroDe(crudo.ews_riesgo), 'Nivel_Riesgo'),
  },
  conducta: listaDe(crudo.bitacora_conductual, leerConducta),
});

export type Expediente = ReturnType<typeof leerExpediente>;

/** Asks for all that the school knows of a student. With `idMateria` the attendance is that in this subject. */
export const pedirExpediente = (idAlumnado: string, idMateria?: string): Promise<Expediente> =>
  pedir(`/api/profesor-asistencia/expediente-360/${encodeURIComponent(idAlumnado)}`, {
    filtros: { id_materia: idMateria },
    leer: ({ data }) => unoDe(data, leerExpediente),
  });
