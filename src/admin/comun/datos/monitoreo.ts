import { leerAlumno } from '../../../runtime/datos/alumno';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, registroDe, texto } from '../../../runtime/registro';

const RAIZ = '/api/monitoreo';

const leerAula = (cruda: Registro) => ({
  id: idDe(cruda.Id_Grupo),
  grado: texto(cruda, 'NomGrado', 'Grado'),
  grupo: texto(cruda, 'Grupo'),
  turno: texto(cruda, 'Turno'),
  idTurno: idDe(cruda.Id_Turno),
});

export type Aula = ReturnType<typeof leerAula>;

const leerOpciones = ({ turnos, grupos, periodos }: Registro) => ({
  turnos: listaDe(turnos, (uno) => ({ id: idDe(uno.Id_Turno), nombre: texto(uno, 'Turno') })),
  aulas: listaDe(grupos, leerAula),
  periodos: listaDe(periodos, (uno) => ({
    id: idDe(uno.Id_Periodo),
    nombre: texto(uno, 'Nombre') || `Parcial ${texto(uno, 'Numero_Periodo')}`,
  })),
});

export const pedirOpciones = () =>
  pedir(`${RAIZ}/filtros/opciones`, { leer: ({ data }) => leerOpciones(registroDe(data)) });

const leerClase = (cruda: Registro) => ({
  profesor: texto(cruda, 'Profesor'),
  materia: texto(cruda, 'Materia'),
  grado: texto(cruda, 'NomGrado'),
  grupo: texto(cruda, 'Grupo'),
  turno: texto(cruda, 'Turno'),
  salon: texto(cruda, 'Aula'),
  horaInicio: texto(cruda, 'Hora_Inicio'),
  horaFin: texto(cruda, 'Hora_Fin'),
  estado: texto(cruda, 'Estado_Clase'),
  minutosDeRetraso: numero(cruda, 'Minutos_Retraso') ?? 0,
  idProfesor: idDe(cruda.Id_Profesor),
  idHorarioClase: idDe(cruda.Id_Horario_Clase),
});

export type ClaseVigilada = ReturnType<typeof leerClase>;

const leerSemaforo = (cruda: Registro) => ({
  ...leerAula(cruda),
  /** Name that the server gives the classroom, where it does. */
  nombre: texto(cruda, 'Aula'),
  semaforo: texto(cruda, 'Semaforo'),
  alumnos: numero(cruda, 'Total_Alumnos') ?? 0,
  promedio: texto(cruda, 'Promedio_Formateado'),
  asistenciasHoy: numero(cruda, 'Asistencias_Hoy') ?? 0,
});

export type AulaEnSemaforo = ReturnType<typeof leerSemaforo>;

const leerAlumnoEnRiesgo = (crudo: Registro) => ({
  ...leerAlumno(crudo),
  faltas: numero(crudo, 'Inasistencias_Recientes') ?? 0,
  calificacion: numero(crudo, 'Calificacion_Reciente') ?? 0,
  nivel: texto(crudo, 'NivelRiesgo'),
  tutor: texto(crudo, 'NombreTutor'),
  telefono: texto(crudo, 'TelefonoTutor'),
});

export type AlumnoEnRiesgo = ReturnType<typeof leerAlumnoEnRiesgo>;

/** Reads a count; one that is missing is 0. A missing rate, though, is unknown. */
const cuenta = (registro: unknown, campo: string) => numero(registroDe(registro), campo) ?? 0;

function leerDirectivo(data: Registro) {
  const salud = registroDe(data.saludInstitucional);
  const docentes = registroDe(data.docentes);
  const academico = registroDe(data.academico);
  return {
    salud: { puntos: numero(salud, 'score'), estado: texto(salud, 'estado', 'nivel') },
    matricula: {
      total: cuenta(data.matricula, 'totalFiltrada'),
      matutino: cuenta(data.matricula, 'matutino'),
      vespertino: cuenta(data.matricula, 'vespertino'),
    },
    aulas: listaDe(data.gruposSemaforo, leerSemaforo),
    docentes: {
      cumplimiento: numero(docentes, 'cumplimientoPct'),
      enCurso: cuenta(docentes, 'clasesEnCurso'),
      pendientes: cuenta(docentes, 'clasesPendientesAhora'),
      noImpartidas: cuenta(docentes, 'clasesNoImpartidas'),
      clases: listaDe(docentes.clases, leerClase),
    },
    estudiantes: {
      asistencia: numero(registroDe(data.estudiantes), 'asistenciaPct'),
      presentes: cuenta(data.estudiantes, 'presentesClase'),
      retardos: cuenta(data.estudiantes, 'retardosClase'),
      accesos: cuenta(data.estudiantes, 'totalAccesosPuerta'),
      enPlantel: cuenta(data.estudiantes, 'alumnosEnPlantel'),
    },
    academico: {
      aprobacion: numero(academico, 'aprobacionPct'),
      promedio: texto(academico, 'promedioGeneral'),
      aprobadas: cuenta(academico, 'aprobadas'),
      reprobadas: cuenta(academico, 'reprobadas'),
    },
    alumnosEnRiesgo: listaDe(data.alumnosRiesgo, leerAlumnoEnRiesgo),
  };
}

const leerJefatura = ({ resumen, clases }: Registro) => ({
  total: cuenta(resumen, 'totalClases'),
  enCurso: cuenta(resumen, 'enCurso'),
  retrasos: cuenta(resumen, 'retrasos'),
  noImpartidas: cuenta(resumen, 'noImpartidas'),
  filas: listaDe(clases, leerClase),
});

const leerControlEscolar = ({ matricula, justificacionesPendientes, alumnosRiesgoExamen }: Registro) => ({
  alumnos: cuenta(matricula, 'Alumnos_Activos'),
  justificaciones: listaDe(justificacionesPendientes, (una) => una).length,
  filas: listaDe(alumnosRiesgoExamen, (crudo) => ({
    ...leerAlumno(crudo),
    asistidas: numero(crudo, 'Sesiones_Asistidas') ?? 0,
    sesiones: numero(crudo, 'Total_Sesiones_Registradas') ?? 0,
    porcentaje: numero(crudo, 'Porcentaje_Asistencia') ?? 0,
  })),
});

const leerFinanzas = ({ hoy, balance, cortesRecientes }: Registro) => ({
  ingresosDeHoy: cuenta(hoy, 'Total_Ingresado_Hoy'),
  recaudado: cuenta(balance, 'Monto_Cobrado'),
  vencido: cuenta(balance, 'Cartera_Vencida'),
  filas: listaDe(cortesRecientes, (crudo) => ({
    id: idDe(crudo.Id_Corte),
    caja: idDe(crudo.Id_Caja),
    cobrado: numero(crudo, 'Total_Cobrado') ?? 0,
    estatus: texto(crudo, 'Estatus') || 'CERRADO',
    fecha: texto(crudo, 'Fecha_Corte'),
  })),
});

const leerServicioSocial = ({ resumen, registrosRecientes }: Registro) => ({
  total: cuenta(resumen, 'Total_Alumnos'),
  enProceso: cuenta(resumen, 'Alumnos_En_Proceso'),
  porLiberar: cuenta(resumen, 'Listos_Para_Liberar'),
  liberados: cuenta(resumen, 'Alumnos_Liberados'),
  filas: listaDe(registrosRecientes, (crudo) => ({
    ...leerAlumno(crudo),
    dependencia: texto(crudo, 'Dependencia_Receptora'),
    horas: numero(crudo, 'Horas_Acreditadas') ?? 0,
    obligatorias: numero(crudo, 'Horas_Obligatorias') ?? 0,
    estatus: texto(crudo, 'Estatus_Liberacion'),
  })),
});

const leerApoyo = ({ resumen, ultimosAccesos }: Registro) => ({
  accesos: cuenta(resumen, 'Total_Accesos_Hoy'),
  enPlantel: cuenta(resumen, 'Alumnos_En_Plantel'),
  retardos: cuenta(resumen, 'Retardos_Puerta'),
  filas: listaDe(ultimosAccesos, (crudo) => ({
    ...leerAlumno(crudo),
    entrada: texto(crudo, 'Hora_Entrada'),
    salida: texto(crudo, 'Hora_Salida'),
    retraso: numero(crudo, 'Retrasos') ?? 0,
  })),
});

const LECTORES = {
  directivo: leerDirectivo,
  'jefe-docentes': leerJefatura,
  'control-escolar': leerControlEscolar,
  finanzas: leerFinanzas,
  'servicio-social': leerServicioSocial,
  apoyo: leerApoyo,
};

export type Vista = keyof typeof LECTORES;
export type Cifras<V extends Vista> = ReturnType<(typeof LECTORES)[V]>;
export type Monitoreo = { [V in Vista]: { vista: V; cifras: Cifras<V> } }[Vista];

const DE_ROL: Record<string, Vista> = {
  '2': 'control-escolar',
  '5': 'apoyo',
  '7': 'jefe-docentes',
  '8': 'finanzas',
  '9': 'servicio-social',
};

/** Gives the view of a role. One without a view of its own sees what the direction sees. */
export const vistaDe = (rol: string): Vista => DE_ROL[rol] ?? 'directivo';

export interface FiltrosDeMonitoreo {
  turno: string;
  idGrupo: string;
  idPeriodo: string;
  rango: string;
  /** Role whose view is asked for. */
  rolVista: string;
}

export const TODOS = 'TODOS';

/** Today's figures of the whole school. */
export const SIN_FILTRAR = { turno: TODOS, idGrupo: TODOS, idPeriodo: TODOS, rango: 'hoy' };

/** Asks for the day's figures. The server decides whose view it gives. */
export const pedirMonitoreo = (filtros: FiltrosDeMonitoreo, corte?: AbortSignal) =>
  pedir(`${RAIZ}/adaptativo`, {
    filtros: { ...filtros },
    corte,
    leer({ data, rolEfectivo }) {
      const vista = vistaDe(idDe(rolEfectivo) || filtros.rolVista);
      return { vista, cifras: LECTORES[vista](registroDe(data)) } as Monitoreo;
    },
  });

/** Tells all guardians of a class, which may take long. */
export const alertarTutores = (idGrupo: string, mensaje: string) =>
  pedir(`${RAIZ}/acciones/directiva`, {
    cuerpo: { tipoAccion: 'ALERTA_TUTORES', idGrupo, mensaje },
    plazo: 120_000,
    siSeNiega: 'No se pudo enviar la alerta.',
    siNadieContesta: 'Fallo de conexión al despachar la alerta masiva.',
  });

export const citarDocente = (idProfesor: string, mensaje: string) =>
  pedir(`${RAIZ}/acciones/directiva`, {
    cuerpo: { tipoAccion: 'CITATORIO_DOCENTE', idProfesor, mensaje },
    siSeNiega: 'No se pudo enviar el citatorio.',
    siNadieContesta: 'Fallo de conexión al enviar el citatorio.',
  });

/** Reminds a teacher of the roll of one class. */
export const recordarPaseDeLista = ({ idProfesor, idHorarioClase, materia, salon, horaInicio }: ClaseVigilada) =>
  pedir(`${RAIZ}/recordatorio-docente`, {
    cuerpo: { idProfesor, idHorarioClase, materia, aula: salon, horaInicio },
    siSeNiega: 'No se pudo despachar el recordatorio.',
    siNadieContesta: 'Error de red al despachar el recordatorio.',
  });
