import { FalloConSalida } from '../../../runtime/avisos/fallo';
import { type Alumno as AlumnoEnClase, leerAlumno as leer } from '../../../runtime/datos/alumno';
import { descargar } from '../../../runtime/descargas';
import { hoy } from '../../../runtime/formato/fecha';
import { apellidosPrimero, partirNombre } from '../../../runtime/formato/nombre-segun-curp';
import { sonLasMismasPalabras } from '../../../runtime/formato/palabras';
import { type PersonaEscrita, puedenSerUno } from '../../../runtime/formato/pueden-ser-uno';
import type { Datos } from '../../../runtime/formulario/campos';
import type { Opcion } from '../../../runtime/formulario/opciones';
import type { Cabeceras } from '../../../runtime/peticiones/cabeceras';
import { PeticionRechazada, SinRespuesta } from '../../../runtime/peticiones/contestacion';
import { pedir } from '../../../runtime/peticiones/pedir';
import {
  esRegistro,
  idDe,
  listaDe,
  numero,
  type Registro,
  registroDe,
  siNo,
  texto,
  unoDe,
} from '../../../runtime/registro';
import { entrarDeNuevo } from '../../../runtime/sesion/entrar-de-nuevo';
import { guardarUnaVez } from '../../../runtime/una-vez/crear';
import { tieneLoEscrito } from '../../../runtime/una-vez/lo-escrito';

export type Alumno = Pick<AlumnoEnClase, 'id' | 'control' | 'nombre'>;

/** Puts a name together as lists and forms have it: "DE LA CRUZ PÉREZ ANA MARÍA". */
const nombrePorPartes = (crudo: Registro): string =>
  ['ApPat', 'ApMat', 'Nombre']
    .map((parte) => texto(crudo, parte))
    .filter(Boolean)
    .join(' ');

/** Reads who a student is. Old records have the name in parts only. */
function leerQuien(crudo: Registro): Alumno {
  const { id, control, nombre } = leer(crudo);
  return { id: id || control, control, nombre: nombre || nombrePorPartes(crudo) };
}

function leerAlumno(crudo: Registro): Alumno {
  const { id, control, nombre } = leerQuien(crudo);
  if (!id) throw new Error('Expediente del alumno no encontrado en el servidor');
  return { id, control: control || id, nombre: nombre || 'Alumno sin nombre' };
}

const enMayusculas = (escrito = '') => escrito.toUpperCase();

/** Tells whether somebody is no longer at school. Only who gives him a class by name brings him back. */
export const dejoLaEscuela = ({ estado }: Pick<Expediente, 'estado'>): boolean =>
  ['inactivo', 'eliminado'].includes(estado.toLowerCase());

export const esHuerfano = ({ estado }: Pick<Expediente, 'estado'>): boolean => estado.toLowerCase() === 'huerfano';

const opcion = (id: unknown, nombre: string): Opcion => ({ id: idDe(id), nombre: nombre || idDe(id) });

/**
 * Gives the name as forms have it. Servers that never part a corrected name anew still have the old one in its parts.
 */
function leerNombreDeLista(crudo: Registro): string {
  const [partes, { nombre }] = [nombrePorPartes(crudo), leerQuien(crudo)];
  return sonLasMismasPalabras(partes, nombre) ? enMayusculas(partes) : nombre;
}

const leerExpediente = (crudo: Registro) => ({
  ...leerQuien(crudo),
  /** As the form asks for it: surnames first, in capitals. */
  nombreDeLista: leerNombreDeLista(crudo),
  ApPaterno: enMayusculas(texto(crudo, 'ApPat')),
  ApMaterno: enMayusculas(texto(crudo, 'ApMat')),
  Nombre: enMayusculas(texto(crudo, 'Nombre')),
  curp: texto(crudo, 'CURP'),
  sexo: texto(crudo, 'Sexo'),
  domicilio: texto(crudo, 'Domicilio'),
  grado: opcion(crudo.Id_Grado, texto(crudo, 'NomGrado', 'Grado')),
  grupo: opcion(crudo.Id_Grupo, texto(crudo, 'Grupo', 'Nombre_Grupo')),
  turno: opcion(crudo.Id_Turno, texto(crudo, 'Turno')),
  estado: texto(crudo, 'Estado_Alu'),
  /** Has come for the school year that begins: last year's class goes without him. */
  nuevoIngreso: siNo(crudo, 'Nuevo_Ingreso'),
  idTutor: idDe(crudo.Id_Tutor),
  tutorNombre: texto(crudo, 'Tutor_Nombre', 'NombreTutor'),
  tutorApPaterno: texto(crudo, 'Tutor_ApPaterno'),
  tutorApMaterno: texto(crudo, 'Tutor_ApMaterno'),
  tutorCurp: texto(crudo, 'Tutor_CURP'),
  tutorEmail: texto(crudo, 'CorreoTutor'),
  tutorTelefono: texto(crudo, 'TelefonoTutor'),
  /** Amount that he owes. Only staff who see to money are told. */
  debe: texto(crudo, 'Saldo_Pendiente', 'saldo'),
});

/** A student's whole record, the main guardian included. */
export type Expediente = ReturnType<typeof leerExpediente>;

/** Asks for all students that the filters find, or for the first `limit` of them. */
export async function pedirExpedientes(
  { grado, grupo, turno, estado, buscar }: Datos,
  limit?: number,
): Promise<Expediente[]> {
  try {
    return await pedir('/api/alumnos', {
      filtros: { grado, grupo, turno, estado, buscar, limit },
      plazo: 60_000,
      leer: ({ data }) => listaDe(data, leerExpediente),
      siSeNiega: 'Error al cargar los alumnos consultados.',
      siNadieContesta: 'Error de red al consultar los registros.',
    });
  } catch (error) {
    if (!(error instanceof PeticionRechazada) || ![401, 403].includes(error.estado)) throw error;
    throw new FalloConSalida('Sesión expirada o no autorizada.', {
      texto: 'Iniciar sesión nuevamente',
      href: entrarDeNuevo(),
    });
  }
}

/** Asks for a student's record. His control number may be another one's id: then his own id finds him. */
export async function pedirExpediente({ id, control }: Pick<Alumno, 'id' | 'control'>): Promise<Expediente> {
  const pedirCon = (clave: string) =>
    pedir(`/api/alumnos/${encodeURIComponent(clave)}`, {
      leer: ({ data }) => unoDe(data, leerExpediente),
      siNadieContesta: 'Error de red al obtener los datos del alumno.',
    });
  const expediente = await pedirCon(control || id);
  return expediente.id === id ? expediente : pedirCon(id);
}

/** Longest e-mail address that the server keeps in the student's own record. */
const LARGO_DEL_CORREO = 50;

const nombreDelTutor = ({ tutorNombre, tutorApPaterno, tutorApMaterno }: Datos | Expediente): string =>
  [tutorNombre, tutorApPaterno, tutorApMaterno].filter(Boolean).join(' ');

const tutorEscrito = (datos: Datos | Expediente): PersonaEscrita => ({
  nombre: nombreDelTutor(datos),
  apellidos: `${datos.tutorApPaterno ?? ''} ${datos.tutorApMaterno ?? ''}`,
  curp: datos.tutorCurp,
  email: datos.tutorEmail,
  telefono: datos.tutorTelefono,
});

/**
 * Parts the name in a student's form, and puts the surnames first. The parts that are known stay while the name does.
 */
function partirElNombre(datos: Datos, antes?: Expediente): Datos {
  const { nombreDeLista, curp = '' } = datos;
  const partes = partirNombre({ nombre: enMayusculas(nombreDeLista), curp, partes: antes });
  return partes ? { ...datos, ...partes, nombreDeLista: apellidosPrimero(partes) } : datos;
}

/** Writes a student's form as the server takes it. A guardian of whom only the surnames are known gets no account. */
function escribirExpediente(datos: Datos, antes?: Expediente) {
  const { tutorNombre = '', tutorApPaterno, tutorApMaterno, tutorEmail = '', tutorTelefono = '', tutorCurp } = datos;
  const crearTutor = [tutorNombre, tutorEmail, tutorTelefono, tutorCurp].some(Boolean);
  const correo = tutorEmail.toLowerCase();
  return {
    Id_Alumnado: antes?.id ?? '',
    Nro_de_Control: datos.control,
    Nombre_Completo: enMayusculas(datos.nombreDeLista),
    ApPaterno: datos.ApPaterno,
    ApMaterno: datos.ApMaterno,
    Nombre: datos.Nombre,
    Sexo: datos.sexo,
    Domicilio: enMayusculas(datos.domicilio),
    curp: enMayusculas(datos.curp),
    idTurno: datos.turno,
    Id_Grado: datos.grado,
    Id_Grupo: datos.grupo,
    Foto: null,
    Tutor_Nombre: enMayusculas(tutorNombre),
    Tutor_ApPaterno: enMayusculas(tutorApPaterno),
    Tutor_ApMaterno: enMayusculas(tutorApMaterno),
    Tutor_CURP: enMayusculas(tutorCurp),
    Tutor_Email: correo,
    Tutor_Telefono: tutorTelefono,
    crearTutor,
    // Whoever else is written in the guardian's place has a record of his own.
    idTutor: antes && puedenSerUno(tutorEscrito(antes), tutorEscrito(datos)) ? antes.idTutor : '',
    Telefono: tutorTelefono,
    NomTutor: crearTutor ? enMayusculas(nombreDelTutor(datos)) : '',
    MailTutor: correo.slice(0, LARGO_DEL_CORREO),
  };
}

const guardar = (datos: Datos, antes?: Expediente): Promise<string> =>
  pedir(antes ? `/api/alumnos/${encodeURIComponent(antes.id)}` : '/api/alumnos', {
    metodo: antes ? 'PUT' : 'POST',
    cuerpo: escribirExpediente(datos, antes),
    siSeNiega: 'No se pudo guardar el registro del alumno.',
    siNadieContesta: 'Error de red al guardar el alumno.',
  });

/** Saves a student, a new one where there was none before, and gives the server's message. */
export function guardarExpediente(escritos: Datos, antes?: Expediente): Promise<string> {
  const datos = partirElNombre(escritos, antes);
  return guardarUnaVez(antes?.id, {
    que: ['alumno', datos.control],
    antes: [],
    iguales: async () =>
      (await pedirExpedientes({ buscar: datos.control ?? '', estado: 'Activo' })).filter(
        ({ control, curp, nombreDeLista, sexo, domicilio, grado, grupo, turno }) =>
          tieneLoEscrito({ control, curp, nombreDeLista, sexo, domicilio, grado, grupo, turno }, datos),
      ),
    hacer: async (id) =>
      guardar(datos, antes ?? (id ? await pedirExpediente({ id, control: datos.control ?? '' }) : undefined)),
  });
}

/** Takes a student off the lists. The record stays, in the state "Eliminado". */
export const eliminarAlumno = ({ control }: Alumno) =>
  pedir(`/api/alumnos/${encodeURIComponent(control)}`, {
    metodo: 'DELETE',
    siNadieContesta: 'Ocurrió un error de red al intentar eliminar el alumno.',
  });

/** Gives a student who was left without a class a new one. */
export const reasignarHuerfano = ({ control }: Pick<Alumno, 'control'>, { grado, grupo, turno }: Datos) =>
  pedir('/api/alumnos/reasignar-huerfano', {
    cuerpo: { idAlumnado: control, idGrado: grado, idGrupo: grupo, idTurno: turno },
    siSeNiega: 'Error al reasignar el alumno huérfano.',
    siNadieContesta: 'No se pudo comunicar con el servidor para reasignar el alumno.',
  });

/** Time for a change of many students: the server goes through each record. */
const PLAZO_DE_LOTE = 180_000;

/** Codes of a class; one without a value is no condition. */
export type ClaseElegida = Partial<Record<'grado' | 'grupo' | 'turno', string>>;

/** Names the codes as the server takes them. An empty one is no filter. */
const enClase = ({ grado, grupo, turno }: ClaseElegida, cual = '') => ({
  [`idGrado${cual}`]: grado || undefined,
  [`idGrupo${cual}`]: grupo || undefined,
  [`idTurno${cual}`]: turno || undefined,
});

const marcados = (alumnos: readonly Alumno[]) =>
  alumnos.length ? { idsSeleccionados: alumnos.map(({ control }) => control) } : {};

/** Moves these students into another class, or, where nobody is named, all of a class. */
export const promoverAlumnos = (alumnos: readonly Alumno[], origen: ClaseElegida, destino: ClaseElegida) =>
  pedir('/api/alumnos/lote/promover', {
    cuerpo: { ...enClase(destino, 'Destino'), ...(alumnos.length ? marcados(alumnos) : enClase(origen, 'Origen')) },
    plazo: PLAZO_DE_LOTE,
    siSeNiega: 'No fue posible completar la promoción.',
    siNadieContesta: 'Error de red al procesar la promoción.',
  });

type TipoDeBaja = 'baja' | 'eliminar' | 'inactivar';

/** Removes these students, all of a class, or those of them who are in it. Their records stay. */
export const darDeBaja = (tipoAccion: TipoDeBaja, alumnos: readonly Alumno[], clase: ClaseElegida = {}) =>
  pedir('/api/alumnos/lote/eliminar', {
    cuerpo: { ...enClase(clase), tipoAccion, ...marcados(alumnos) },
    plazo: PLAZO_DE_LOTE,
    siSeNiega: 'No fue posible completar la baja.',
    siNadieContesta: 'Error de red al procesar la baja por lote.',
  });

/** Has the server write the register as a workbook, and saves it. */
export const descargarPadron = (filtros: Datos) =>
  descargar({
    direccion: '/api/alumnos/exportar/excel',
    filtros,
    archivo: `Reporte_Alumnos_TESMOR_${hoy().replaceAll('-', '')}.xlsx`,
    siSeNiega: '',
  }).catch((error: PeticionRechazada | SinRespuesta) => {
    const callo = error instanceof SinRespuesta || !error.message;
    throw callo && error.estado ? new Error(`Error en servidor HTTP ${error.estado}`) : error;
  });

const leerResumen = (crudo: Registro) => ({
  total: numero(crudo, 'total'),
  activos: numero(crudo, 'activos'),
  inactivos: numero(crudo, 'inactivos'),
  grados: numero(crudo, 'grados'),
  huerfanos: numero(crudo, 'huerfanos'),
});

/** Number of the school's students, in all and by state. */
export type ResumenDelPadron = Partial<ReturnType<typeof leerResumen>>;

export const pedirResumenDelPadron = (): Promise<ResumenDelPadron> =>
  pedir('/api/alumnos/resumen', { leer: ({ data }) => leerResumen(registroDe(data)) });

/** Asks for the student with this internal id or control number. */
export const pedirAlumno = (clave: string, cabeceras?: Cabeceras) =>
  pedir(`/api/alumnos/${encodeURIComponent(clave)}`, {
    cabeceras,
    leer: (respuesta) => leerAlumno(esRegistro(respuesta.data) ? respuesta.data : respuesta),
  });

const buscarCon = (leer: (crudo: Registro) => Alumno) => (termino: string) =>
  pedir('/api/alumnos/buscar', { filtros: { termino }, leer: ({ data }) => listaDe(data, leer) });

/** Asks for students whose name or control number holds this text. The id stands for a number that is missing. */
export const buscarAlumnos = buscarCon(leerAlumno);

/** Does so where people must know who has no control number. */
export const buscarAlumnosTalCual = buscarCon(leerQuien);

const SUGERENCIAS = '8';

/** Asks for the first students of the register whose name, control number or CURP holds this text. */
export const buscarEnElPadron = (busqueda: string) =>
  pedir('/api/alumnos', {
    filtros: { busqueda, limite: SUGERENCIAS },
    leer: ({ data }) => listaDe(data, leerAlumno),
  });

const leerParaCobrar = (crudo: Registro) => ({ ...leer(crudo), estado: texto(crudo, 'Estado_Alu') });

/** A student who can be charged, also one who has left: he may still owe something. */
export type AlumnoParaCobrar = ReturnType<typeof leerParaCobrar>;

/**
 * Asks for the first students with this name or number who can be charged. Who has no id is left out: money is never
 * booked under a control number. One more comes than a search shows, which tells that there are others.
 */
export const buscarAlumnosParaCobrar = (buscar: string) =>
  pedir('/api/alumnos', {
    filtros: { buscar, limit: 11 },
    leer: ({ data }) => listaDe(data, leerParaCobrar).filter(({ id }) => id),
  });

/** Asks for the student with this internal id. Gives nobody where it is only somebody's control number. */
export const pedirAlumnoParaCobrar = (id: string) =>
  pedir(`/api/alumnos/${encodeURIComponent(id)}`, {
    leer: ({ data }) => [unoDe(data, leerParaCobrar)].find((alumno) => alumno.id === id),
  });
