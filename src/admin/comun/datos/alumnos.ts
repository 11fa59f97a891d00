import { FalloConSalida } from '../../../runtime/avisos/fallo';
import type { Datos } from '../../../runtime/formulario/campos';
import type { Opcion } from '../../../runtime/formulario/opciones';
import type { Cabeceras } from '../../../runtime/peticiones/cabeceras';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { pedir } from '../../../runtime/peticiones/pedir';
import { esRegistro, idDe, listaDe, numero, type Registro, registroDe, texto } from '../../../runtime/registro';

/** A student of the school's register. */
export interface Alumno {
  id: string;
  control: string;
  nombre: string;
}

function leerAlumno(crudo: Registro): Alumno {
  const id = texto(crudo, 'Id_Alumnado', 'id_alumnado', 'Nro_de_Control', 'nro_control');
  if (!id) throw new Error('Expediente del alumno no encontrado en el servidor');
  const porPartes = ['ApPat', 'ApMat', 'Nombre'].map((parte) => texto(crudo, parte));
  return {
    id,
    control: texto(crudo, 'Nro_de_Control', 'nro_control', 'Id_Alumnado', 'id_alumnado'),
    nombre:
      texto(crudo, 'Nombre_Completo', 'nombre_completo') || porPartes.filter(Boolean).join(' ') || 'Alumno sin nombre',
  };
}

/** All that the register says of a student, the main guardian included. */
export interface Expediente extends Alumno {
  curp: string;
  sexo: string;
  domicilio: string;
  grado: Opcion;
  grupo: Opcion;
  turno: Opcion;
  estado: string;
  idTutor: string;
  tutorNombre: string;
  tutorApPaterno: string;
  tutorApMaterno: string;
  tutorCurp: string;
  tutorEmail: string;
  tutorTelefono: string;
}

const opcion = (id: unknown, nombre: string): Opcion => ({ id: idDe(id), nombre: nombre || idDe(id) });

const leerExpediente = (crudo: Registro): Expediente => ({
  id: texto(crudo, 'Id_Alumnado', 'Nro_de_Control'),
  control: texto(crudo, 'Nro_de_Control'),
  nombre: texto(crudo, 'Nombre_Completo'),
  curp: texto(crudo, 'CURP'),
  sexo: texto(crudo, 'Sexo'),
  domicilio: texto(crudo, 'Domicilio'),
  grado: opcion(crudo.Id_Grado, texto(crudo, 'NomGrado', 'Grado')),
  grupo: opcion(crudo.Id_Grupo, texto(crudo, 'Grupo')),
  turno: opcion(crudo.Id_Turno, texto(crudo, 'Turno')),
  estado: texto(crudo, 'Estado_Alu'),
  idTutor: idDe(crudo.Id_Tutor),
  tutorNombre: texto(crudo, 'Tutor_Nombre', 'NombreTutor'),
  tutorApPaterno: texto(crudo, 'Tutor_ApPaterno'),
  tutorApMaterno: texto(crudo, 'Tutor_ApMaterno'),
  tutorCurp: texto(crudo, 'Tutor_CURP'),
  tutorEmail: texto(crudo, 'CorreoTutor'),
  tutorTelefono: texto(crudo, 'TelefonoTutor'),
});

/** A school may have more; the list says so then. */
export const TOPE_DEL_PADRON = 2000;

export async function pedirExpedientes(filtros: Datos): Promise<Expediente[]> {
  try {
    return await pedir('/api/alumnos', {
      filtros: { ...filtros, limit: TOPE_DEL_PADRON },
      plazo: 60_000,
      leer: ({ data }) => listaDe(data, leerExpediente),
      siSeNiega: 'Error al cargar los alumnos consultados.',
      siNadieContesta: 'Error de red al consultar los registros.',
    });
  } catch (error) {
    if (!(error instanceof PeticionRechazada) || ![401, 403].includes(error.estado)) throw error;
    throw new FalloConSalida('Sesión expirada o no autorizada.', {
      texto: 'Iniciar sesión nuevamente',
      href: '/login-desktop.html',
    });
  }
}

export const pedirExpediente = (control: string) =>
  pedir(`/api/alumnos/${encodeURIComponent(control)}`, {
    leer: ({ data }) => leerExpediente(registroDe(data)),
    siNadieContesta: 'Error de red al obtener los datos del alumno.',
  });

const leerResumen = (crudo: Registro) => ({
  total: numero(crudo, 'total'),
  activos: numero(crudo, 'activos'),
  inactivos: numero(crudo, 'inactivos'),
  grados: numero(crudo, 'grados'),
  huerfanos: numero(crudo, 'huerfanos'),
});

/** How many students the school has, in each state. */
export type ResumenDelPadron = Partial<ReturnType<typeof leerResumen>>;

export const pedirResumenDelPadron = (): Promise<ResumenDelPadron> =>
  pedir('/api/alumnos/resumen', { leer: ({ data }) => leerResumen(registroDe(data)) });

/** The student with this internal id or control number. */
export const pedirAlumno = (clave: string, cabeceras?: Cabeceras) =>
  pedir(`/api/alumnos/${encodeURIComponent(clave)}`, {
    cabeceras,
    leer: (respuesta) => leerAlumno(esRegistro(respuesta.data) ? respuesta.data : respuesta),
  });

/** Students whose name or control number holds this text. */
export const buscarAlumnos = (termino: string) =>
  pedir('/api/alumnos/buscar', { filtros: { termino }, leer: ({ data }) => listaDe(data, leerAlumno) });

const SUGERENCIAS = '8';

/** The first students of the register whose name, control number or CURP holds this text. */
export const buscarEnElPadron = (busqueda: string) =>
  pedir('/api/alumnos', {
    filtros: { busqueda, limite: SUGERENCIAS },
    leer: ({ data }) => listaDe(data, leerAlumno),
  });
