// What the page asks of the server.
import { pedir } from '../comun/pedir';

/** A student of the school's lists. */
export interface Alumno {
  id: string;
  /** Number by which the school knows the student. */
  control: string;
  nombre: string;
  /** Comes only with students who have no access yet: it is their first password. */
  curp: string;
  grado: string;
  grupo: string;
  turno: string;
  yaRegistrado: boolean;
  /** Says that the student was found by this search. */
  token: string;
}

export interface Contacto {
  email: string;
  telefono: string;
}

type Crudo = Record<string, unknown>;

const texto = (valor: unknown): string => (valor == null ? '' : String(valor));

const leerAlumno = (crudo: Crudo): Alumno => ({
  id: texto(crudo.idAlumnado),
  control: texto(crudo.nroControl ?? crudo.idAlumnado),
  nombre: texto(crudo.nombreCompleto),
  curp: texto(crudo.curp),
  grado: texto(crudo.grado),
  grupo: texto(crudo.grupo),
  turno: texto(crudo.turno),
  yaRegistrado: crudo.yaRegistrado === true,
  token: texto(crudo.token),
});

const enviar = <Campos>(ruta: string, cuerpo: object) => pedir<Campos>(`/api/auth-alumno/${ruta}`, cuerpo);

/** Fails when the server gives no answer, or can't search now: that says nothing of the student. */
export async function buscarAlumnos(query: string): Promise<Alumno[]> {
  const { estado, datos } = await enviar<{ alumnos: Crudo[] }>('buscar-alumno', { query });
  if (estado >= 500 || estado === 429) throw new Error(datos.message);
  return datos.success && Array.isArray(datos.alumnos) ? datos.alumnos.map(leerAlumno) : [];
}

/** Opens the student's access. Gives the server's reason when it refuses. */
export async function crearCuenta({ id, token }: Alumno, contacto: Contacto): Promise<string | undefined> {
  const { datos } = await enviar('register-simple', { idAlumnado: id, ...contacto, token });
  return datos.success ? undefined : datos.message || 'Ocurrió un error al registrar.';
}
