// Words with which schools head the columns of their lists.
import { normalizarTextoBusqueda } from '../../../runtime/formato/busqueda';
import type { CampoDeLista } from '../../comun/datos/importacion';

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
  Domicilio: [
    ...['domicilio', 'domicilio particular', 'domicilio calle y numero', 'direccion'],
    ...['calle', 'calle y numero', 'calle y no', 'calle y num', 'colonia'],
  ],
  Id_Grado: ['grado', 'gdo', 'semestre', 'ano'],
  Id_Grupo: ['grupo', 'gpo', 'seccion', 'grado y grupo', 'grado grupo', 'gdo y gpo', 'gdo gpo'],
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

export function campoDe(celda: unknown): CampoDeLista | undefined {
  const escrito = normalizarEncabezado(celda);
  const sinNumero = CAMPO_POR_NOMBRE.get(escrito.replace(NUMERO_DE, ''));
  return CAMPO_POR_NOMBRE.get(escrito) ?? (sinNumero === 'Nro_de_Control' ? sinNumero : undefined);
}

/** Tells whose names stand under a heading in a school's own words: "Nombre del alumno(a)", "Nombre del padre o tutor". */
export function quienDe(celda: unknown): 'NomTutor' | 'Nombre_Completo' | undefined {
  const escrito = normalizarEncabezado(celda);
  if (!/^alumn|^estudiante|nombre/.test(escrito)) return undefined;
  if (/tutor|padre|madre/.test(escrito)) return 'NomTutor';
  return /alumn|estudiante|apellido|completo/.test(escrito) ? 'Nombre_Completo' : undefined;
}

export const NOMBRES_DE_TUTOR: readonly CampoDeLista[] = ['NomTutor', 'Tutor_Nombre'];

export const esDeTutor = (campo: CampoDeLista): boolean => /Tutor|Parentesco/.test(campo);
