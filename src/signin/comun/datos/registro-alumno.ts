// Finds students and opens their access, for the page on which they register.
import { type Registro, siNo, texto } from '../../../runtime/registro';
import { pedir } from '../pedir';
import { buscarEnLista, type Hallado } from './busqueda';

/** A student of the school's lists. */
export interface Alumno extends Hallado {
  /** The number by which the school knows the student. */
  control: string;
  grado: string;
  grupo: string;
  turno: string;
  yaRegistrado: boolean;
  /** Proves that the student was found by the CURP. */
  token: string;
}

export interface Contacto {
  email: string;
  telefono: string;
}

const leerAlumno = (crudo: Registro): Alumno => ({
  id: texto(crudo, 'idAlumnado'),
  control: texto(crudo, 'nroControl', ...(crudo.curp ? ['idAlumnado'] : [])),
  nombre: texto(crudo, 'nombreCompleto'),
  curp: texto(crudo, 'curp'),
  grado: texto(crudo, 'grado'),
  grupo: texto(crudo, 'grupo'),
  turno: texto(crudo, 'turno'),
  yaRegistrado: siNo(crudo, 'yaRegistrado'),
  token: texto(crudo, 'token'),
});

export const buscarAlumnos = (query: string): Promise<Alumno[]> =>
  buscarEnLista('/api/auth-alumno/buscar-alumno', { query }, leerAlumno);

/** Opens the student's access. */
export const crearCuenta = ({ id, token }: Alumno, contacto: Contacto) =>
  pedir('/api/auth-alumno/register-simple', {
    cuerpo: { idAlumnado: id, ...contacto, token },
    siSeNiega: 'Ocurrió un error al registrar.',
  });
