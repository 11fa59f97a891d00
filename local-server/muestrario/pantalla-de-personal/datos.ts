import type { Datos } from '../../../src/runtime/formulario/campos';
import { conFiltros, exigir } from '../../../src/runtime/peticiones/pedir';
import { idDe, type Registro, texto } from '../../../src/runtime/registro';

export interface Alumno {
  control: string;
  nombre: string;
  curp: string;
  /** Codes of the class, and what people call it. */
  grado: string;
  grupo: string;
  turno: string;
  clase: string;
  nombreTurno: string;
  domicilio: string;
  correo: string;
  telefono: string;
  tutor: string;
  saldo: number;
  estado: string;
}

export interface Resumen {
  total: number;
  activos: number;
  huerfanos: number;
}

const RAIZ = '/api/muestrario/alumnos';

const leerAlumno = (uno: Registro): Alumno => ({
  control: idDe(uno.Nro_de_Control),
  nombre: texto(uno, 'Nombre_Completo'),
  curp: texto(uno, 'CURP'),
  grado: idDe(uno.Id_Grado),
  grupo: idDe(uno.Id_Grupo),
  turno: idDe(uno.Id_Turno),
  clase: [texto(uno, 'Grado'), texto(uno, 'Grupo')].filter(Boolean).join(' - '),
  nombreTurno: texto(uno, 'Turno'),
  domicilio: texto(uno, 'Domicilio'),
  correo: texto(uno, 'Correo'),
  telefono: texto(uno, 'Telefono'),
  tutor: texto(uno, 'Tutor'),
  saldo: Number(uno.Saldo ?? 0),
  estado: texto(uno, 'Estado'),
});

export async function pedirAlumnos(filtros: Datos): Promise<Alumno[]> {
  const ruta = conFiltros(RAIZ, filtros);
  const { data } = await exigir<{ data?: Registro[] }>('GET', ruta, 'Error al cargar los alumnos consultados.');
  return (data ?? []).map(leerAlumno);
}

export async function pedirResumen(): Promise<Resumen> {
  const { data } = await exigir<{ data?: Resumen }>('GET', `${RAIZ}/resumen`, 'No se pudo cargar el resumen.');
  return { total: data?.total ?? 0, activos: data?.activos ?? 0, huerfanos: data?.huerfanos ?? 0 };
}

/** A new student has no record yet. Gives what the server says then. */
export async function guardarAlumno(datos: Datos, acta: string | undefined, alumno?: Alumno): Promise<string> {
  const cuerpo = {
    Nro_de_Control: datos.control,
    Nombre_Completo: datos.nombre?.toUpperCase(),
    CURP: datos.curp,
    Id_Grado: datos.grado,
    Id_Grupo: datos.grupo,
    Id_Turno: datos.turno,
    Domicilio: datos.domicilio,
    Correo: datos.correo,
    Telefono: datos.telefono,
    Acta: acta,
  };
  const [metodo, ruta] = alumno ? (['PUT', `${RAIZ}/${alumno.control}`] as const) : (['POST', RAIZ] as const);
  const { message = '' } = await exigir(metodo, ruta, 'No se pudo guardar el registro del alumno.', cuerpo);
  return message;
}

export const darDeBaja = (controles: string[]) =>
  exigir('POST', `${RAIZ}/baja`, 'No fue posible completar la baja.', { controles });
