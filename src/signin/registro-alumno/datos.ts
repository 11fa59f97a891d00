// What the page asks of the server. The interceptors add the school.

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

async function enviar(ruta: string, cuerpo: object) {
  const respuesta = await fetch(`/api/auth-alumno/${ruta}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(cuerpo),
  });
  return respuesta.json();
}

export async function buscarAlumnos(query: string): Promise<Alumno[]> {
  const { success, alumnos } = await enviar('buscar-alumno', { query });
  return success === true && Array.isArray(alumnos) ? alumnos.map(leerAlumno) : [];
}

/** Opens the student's access. Gives the server's reason when it refuses. */
export async function crearCuenta({ id, token }: Alumno, contacto: Contacto): Promise<string | undefined> {
  const { success, message } = await enviar('register-simple', { idAlumnado: id, ...contacto, token });
  return success === true ? undefined : message || 'Ocurrió un error al registrar.';
}
