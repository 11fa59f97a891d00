// The system's log, and how well its attendance records are kept.
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, siNo, texto, unoDe } from '../../../runtime/registro';

const leerAlerta = (crudo: Registro) => ({
  evento: texto(crudo, 'TipoEvento'),
  severidad: texto(crudo, 'Severidad') || 'Warning',
  usuario: texto(crudo, 'Usuario') || 'Desconocido',
  recurso: texto(crudo, 'Recurso', 'Accion'),
  momento: texto(crudo, 'FechaHora'),
});

export const pedirAlertasDeSeguridad = () =>
  pedir('/api/dashboard/alertas-seguridad', { leer: ({ data }) => listaDe(data, leerAlerta) });

const leerTipo = (crudo: Registro) => ({
  nombre: texto(crudo, 'TipoEvento') || 'Desconocido',
  total: numero(crudo, 'TotalEventos') ?? 0,
  exitosos: numero(crudo, 'Exitosos') ?? 0,
  fallidos: numero(crudo, 'Fallidos') ?? 0,
  usuarios: numero(crudo, 'UsuariosUnicos') ?? 0,
});

export type TipoDeSuceso = ReturnType<typeof leerTipo>;

/** Asks for the events of the last 24 hours, by kind. */
export const pedirResumenDeSeguridad = () =>
  pedir('/api/dashboard/resumen-seguridad', { leer: ({ data }) => listaDe(data, leerTipo) });

const leerAccion = (crudo: Registro) => ({
  accion: texto(crudo, 'TipoEvento', 'Accion') || 'Evento',
  usuario: texto(crudo, 'Usuario'),
  momento: texto(crudo, 'FechaHora'),
  exitosa: siNo(crudo, 'Exitoso'),
});

export type AccionAuditada = ReturnType<typeof leerAccion>;

/** Asks for the latest actions, the newest first. */
export const pedirAuditoria = () =>
  pedir('/api/dashboard/auditoria-reciente', { leer: ({ data }) => listaDe(data, leerAccion) });

const leerSalud = (crudo: Registro) => ({
  registros: numero(crudo, 'TotalRegistrosAsistencia') ?? 0,
  alumnos: numero(crudo, 'TotalAlumnosConAsistencia') ?? 0,
  verificados: texto(crudo, 'FechaHoraVerificacion'),
  /** Records without a mark. Those below lack a date, a student, or a class. */
  sinAsistencia: numero(crudo, 'RegistrosAsistenciaNula') ?? 0,
  sinFecha: numero(crudo, 'RegistrosFechaNula') ?? 0,
  sinAlumno: numero(crudo, 'RegistrosAlumnoNulo') ?? 0,
  sinHorario: numero(crudo, 'RegistrosHorarioNulo') ?? 0,
});

export type SaludDeDatos = ReturnType<typeof leerSalud>;

/** Asks how the records are kept. Gives nothing where nobody has looked yet. */
export const pedirSaludDeDatos = () =>
  pedir('/api/dashboard/salud-datos', { leer: ({ data }) => (data ? unoDe(data, leerSalud) : undefined) });
