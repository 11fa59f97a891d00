import type { Datos } from '../../../runtime/formulario/campos';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { pedir } from '../../../runtime/peticiones/pedir';
import { cantidad, idDe, listaDe, type Registro, registroDe, texto, unoDe } from '../../../runtime/registro';
import { guardarUnaVez } from '../../../runtime/una-vez/crear';
import { tieneLoEscrito } from '../../../runtime/una-vez/lo-escrito';
import { alCargar } from './leer';

export const estaActivo = ({ estado }: Profesor): boolean => estado === 'ACTIVO';
export const estaDeBaja = ({ estado }: Pick<Profesor, 'estado'>): boolean => estado === 'INACTIVO';

const RAIZ = '/api/profesores';

const HORAS_POR_MATERIA = 5;

const leerProfesor = (crudo: Registro) => ({
  id: idDe(crudo.Id_Profesor),
  nombre: texto(crudo, 'Nombre_Completo') || `${texto(crudo, 'Nombre')} ${texto(crudo, 'Apellido_Paterno')}`.trim(),
  numero: texto(crudo, 'Nro_Empleado'),
  telefono: texto(crudo, 'Telefono'),
  correo: texto(crudo, 'Correo', 'Email'),
  curp: texto(crudo, 'CURP', 'curp'),
  rfc: texto(crudo, 'RFC', 'rfc'),
  /** "ACTIVO", "INACTIVO" */
  estado: texto(crudo, 'Estado_Prof') || 'ACTIVO',
  /** Number of subjects that he gives now. */
  materias: cantidad(crudo, 'ClasesAsignadas', 'Total_Materias'),
  /** Hours a week. */
  horas: cantidad(crudo, 'Horas_Semana') || HORAS_POR_MATERIA * cantidad(crudo, 'ClasesAsignadas'),
});

/** Teacher of the school, also one who has left. What the server leaves out is empty. */
export type Profesor = ReturnType<typeof leerProfesor>;

export const pedirProfesores = () => alCargar(pedir(RAIZ, { leer: ({ data }) => listaDe(data, leerProfesor) }));

export const pedirProfesoresDelHorario = () =>
  pedir('/api/horarios-clases/profesores', { leer: ({ data }) => listaDe(data, leerProfesor) });

const direccionDe = (id: string) => `${RAIZ}/${encodeURIComponent(id)}`;

export const pedirProfesor = (id: string) =>
  pedir(direccionDe(id), {
    leer: ({ data }) => unoDe(data, leerProfesor),
    siSeNiega: 'No se encontró la información del docente',
  });

const guardar = (datos: Datos, id?: string): Promise<string> =>
  pedir(id ? direccionDe(id) : RAIZ, {
    metodo: id ? 'PUT' : 'POST',
    cuerpo: {
      Nombre_Completo: datos.nombre,
      Nro_Empleado: datos.numero,
      Telefono: datos.telefono,
      Correo: datos.correo || null,
      CURP: datos.curp?.toUpperCase() || null,
      RFC: datos.rfc?.toUpperCase() || null,
      ...(id && { Estado_Prof: datos.estado || 'ACTIVO' }),
    },
    leer: ({ data, id: nuevo }) => id ?? idDe(registroDe(data).Id_Profesor ?? nuevo),
    siSeNiega: id ? 'No se pudo actualizar el profesor' : 'No se pudo crear el profesor',
  });

/** Saves a teacher, and gives his id. A new one has none yet, and is active. */
export const guardarProfesor = (datos: Datos, id?: string): Promise<string> =>
  guardarUnaVez(id, {
    que: ['profesor', datos.numero],
    antes: [],
    iguales: async () => (await pedirProfesores()).filter((uno) => tieneLoEscrito(uno, datos)),
    hacer: (suyo) => guardar(datos, suyo),
  });

/** Has a teacher leave. Gives why he can't, where that is because he still has classes. */
export async function darDeBajaProfesor(id: string): Promise<string | undefined> {
  try {
    await pedir(direccionDe(id), { metodo: 'DELETE' });
  } catch (error) {
    if (!(error instanceof PeticionRechazada)) throw error;
    if (error.respuesta.code === 'HAS_CLASSES')
      return error.message || 'El profesor tiene clases o asignaciones activas.';
    throw new Error(error.message || 'No se pudo dar de baja al docente');
  }
  return undefined;
}

export const reactivarProfesor = (id: string) =>
  pedir(`${direccionDe(id)}/reactivar`, { metodo: 'PUT', siSeNiega: 'No se pudo reactivar al docente' });
