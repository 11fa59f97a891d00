// Finds out what the columns of a list hold. Schools head them in many ways, and put a cover above them.
import { normalizarTextoBusqueda } from '../../../runtime/formato/busqueda';
import type { CampoDeLista } from '../../comun/datos/importacion';

/** Rows of a sheet from the first one on, with their cells as they are stored. */
export type Celdas = readonly (readonly unknown[])[];

/** Field that each column holds, by the column's place. */
export type Columnas = ReadonlyMap<number, CampoDeLista>;

/** Headings of each field, as `normalizarEncabezado` leaves them. */
const SINONIMOS: Record<CampoDeLista, string[]> = {
  Nro_de_Control: [
    ...['control', 'matricula', 'cedula', 'codigo', 'id', 'id alumno', 'clave', 'clave alumno', 'expediente'],
    ...['cuenta', 'folio'],
  ],
  Nombre_Completo: [
    ...['nombre completo', 'nombre', 'alumno', 'alumnos', 'estudiante', 'estudiantes', 'nombre del alumno'],
    ...['nombre alumno', 'alumnado', 'apellidos y nombres', 'nombre y apellidos'],
  ],
  ApPaterno: ['primer apellido', 'apellido paterno', 'ap paterno', 'paterno'],
  ApMaterno: ['segundo apellido', 'apellido materno', 'ap materno', 'materno'],
  Nombre: ['nombres', 'nombre s', 'nombre de pila'],
  Apellidos_Juntos: ['apellidos'],
  curp: ['curp', 'clave curp', 'curp alumno', 'curp del alumno', 'c u r p'],
  Sexo: ['sexo', 'genero', 'sex', 'biologico', 'h m'],
  Domicilio: ['domicilio', 'direccion', 'calle', 'colonia'],
  Id_Grado: ['grado', 'semestre', 'ano'],
  Id_Grupo: ['grupo', 'seccion'],
  idTurno: ['turno'],
  Carrera: ['carrera', 'especialidad'],
  Tutor_Nombre: ['tutor nombre', 'nombre tutor', 'nombre del tutor'],
  NomTutor: [
    ...['tutor', 'padre o tutor', 'padre tutor', 'tutor legal', 'responsable', 'responsable legal', 'padre'],
    ...['nombre del padre', 'nombre padre', 'papa', 'madre', 'nombre de la madre', 'nombre madre', 'mama'],
  ],
  Parentesco: ['parentesco', 'relacion', 'tipo parentesco'],
  Tutor_ApPaterno: ['tutor appaterno', 'ap paterno tutor', 'apellido paterno tutor', 'tutor paterno'],
  Tutor_ApMaterno: ['tutor apmaterno', 'ap materno tutor', 'apellido materno tutor', 'tutor materno'],
  Tutor_CURP: ['tutor curp', 'curp tutor', 'curp del tutor'],
  Tutor_Email: [
    ...['tutor email', 'email tutor', 'email del tutor', 'correo tutor', 'correo del tutor'],
    ...['correo electronico tutor', 'correo electronico del tutor', 'correo electronico', 'email', 'correo'],
  ],
  Tutor_Telefono: [
    ...['tutor telefono', 'telefono tutor', 'telefono del tutor', 'tel tutor', 'tel del tutor', 'celular tutor'],
    ...['celular del tutor', 'cel tutor', 'whatsapp tutor', 'telefono de emergencia', 'tel emergencia'],
    ...['contacto emergencia', 'telefono celular', 'celular', 'telefono', 'tel'],
  ],
};

const CAMPO_POR_NOMBRE = new Map(
  (Object.entries(SINONIMOS) as [CampoDeLista, string[]][]).flatMap(([campo, sinonimos]) =>
    sinonimos.map((uno) => [uno, campo] as const),
  ),
);

/** Writes a heading without accents, case and signs: "No. de Matrícula" is "no de matricula". */
export const normalizarEncabezado = (valor: unknown): string =>
  normalizarTextoBusqueda(valor)
    .replace(/[^a-z\d]+/g, ' ')
    .trim();

/** Words before what is a number by itself: "No. de control", "N° matrícula". "No. de alumno" counts the lines. */
const NUMERO_DE = /^(no|n|num|numero|nro) (de )?/;

function campoDe(celda: unknown): CampoDeLista | undefined {
  const escrito = normalizarEncabezado(celda);
  const sinNumero = CAMPO_POR_NOMBRE.get(escrito.replace(NUMERO_DE, ''));
  return CAMPO_POR_NOMBRE.get(escrito) ?? (sinNumero === 'Nro_de_Control' ? sinNumero : undefined);
}

/** Tells whose names stand under a heading in a school's own words: "Nombre del alumno(a)", "Nombre del padre o tutor". */
function quienDe(celda: unknown): 'NomTutor' | 'Nombre_Completo' | undefined {
  const escrito = normalizarEncabezado(celda);
  if (!/^alumn|^estudiante|nombre/.test(escrito)) return undefined;
  if (/tutor|padre|madre/.test(escrito)) return 'NomTutor';
  return /alumn|estudiante|apellido|completo/.test(escrito) ? 'Nombre_Completo' : undefined;
}

/** Number of rows in which a heading may stand: further down nobody heads a list. */
const FILAS_CON_ENCABEZADO = 30;

/** Finds the row that names most columns, and counts how many it names. */
export function hallarEncabezado(filas: Celdas): { lugar: number; aciertos: number } {
  let mejor = { lugar: 0, aciertos: 0 };
  for (const [lugar, fila] of filas.slice(0, FILAS_CON_ENCABEZADO).entries()) {
    const aciertos = fila.filter((celda) => campoDe(celda) ?? quienDe(celda)).length;
    if (aciertos > mejor.aciertos) mejor = { lugar, aciertos };
  }
  return mejor;
}

const APELLIDOS: readonly CampoDeLista[] = ['ApPaterno', 'ApMaterno', 'Apellidos_Juntos'];

const nombraAlTutor = (celda: unknown) => /tutor|emergencia/.test(normalizarEncabezado(celda));

/** Tells whether a contact is the student's own, which the register doesn't keep: "Celular" beside "Teléfono del tutor". */
const esDelAlumno = (encabezado: readonly unknown[], celda: unknown): boolean => {
  const campo = campoDe(celda);
  return (
    (campo === 'Tutor_Telefono' || campo === 'Tutor_Email') &&
    !nombraAlTutor(celda) &&
    encabezado.some((otra) => campoDe(otra) === campo && nombraAlTutor(otra))
  );
};

const NOMBRES = {
  NomTutor: ['NomTutor', 'Tutor_Nombre'],
  Nombre_Completo: ['Nombre_Completo', 'Nombre', ...APELLIDOS],
} satisfies Partial<Record<CampoDeLista, CampoDeLista[]>>;

/** Reads the columns off their headings. Beside a column of surnames, "Nombre" holds the given names. */
export function columnasDe(encabezado: readonly unknown[]): Columnas {
  const campos = encabezado.map(campoDe);
  const columnas = new Map<number, CampoDeLista>();
  const hay = (buscados: readonly CampoDeLista[]) =>
    [...campos, ...columnas.values()].some((uno) => uno && buscados.includes(uno));
  const conApellidos = hay(APELLIDOS);
  for (const [lugar, celda] of encabezado.entries()) {
    const quien = quienDe(celda);
    const campo = campos[lugar] ?? (quien && !hay(NOMBRES[quien]) ? quien : undefined);
    if (!campo || esDelAlumno(encabezado, celda)) continue;
    const esDePila = conApellidos && normalizarEncabezado(celda) === 'nombre';
    columnas.set(lugar, esDePila ? 'Nombre' : campo);
  }
  return columnas;
}

/** Headings of the column that only counts a list's lines. */
const NUMERACION = /^(no|num|numero|n p|no de lista|num de lista|numero de lista)?$/;

/** Gives the headings of the columns that nobody reads, as they are written. */
export const columnasSinLeer = (encabezado: readonly unknown[], leidas: Columnas): string[] =>
  encabezado.flatMap((celda, lugar) =>
    leidas.has(lugar) || NUMERACION.test(normalizarEncabezado(celda)) ? [] : [String(celda).trim()],
  );
