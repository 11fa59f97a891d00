// Finds students and opens their access, for the page on which they register.
import { type Registro, siNo, texto } from '../../../runtime/registro';
import { pedir } from '../pedir';
import { buscarEnLista } from './busqueda';

export interface Contacto {
  email: string;
  telefono: string;
}

const leerAlumno = (crudo: Registro) => ({
  id: texto(crudo, 'idAlumnado'),
  /** The number by which the school knows the student. */
  control: texto(crudo, 'nroControl', ...(crudo.curp ? ['idAlumnado'] : [])),
  nombre: texto(crudo, 'nombreCompleto'),
  curp: texto(crudo, 'curp'),
  grado: texto(crudo, 'grado'),
  grupo: texto(crudo, 'grupo'),
  turno: texto(crudo, 'turno'),
  yaRegistrado: siNo(crudo, 'yaRegistrado'),
  /** Proves that the student was found by the CURP. */
  token: texto(crudo, 'token'),
});

/** A student of the school's lists. */
export type Alumno = ReturnType<typeof leerAlumno>;

export const buscarAlumnos = (query: string): Promise<Alumno[]> =>
  buscarEnLista('/api/auth-alumno/buscar-alumno', { query }, leerAlumno);

/** Opens the student's access. */
export const crearCuenta = ({ id, token }: Alumno, contacto: Contacto) =>
  pedir('/api/auth-alumno/register-simple', {
    cuerpo: { idAlumnado: id, ...contacto, token },
    siSeNiega: 'Ocurrió un error al registrar.',
  });
