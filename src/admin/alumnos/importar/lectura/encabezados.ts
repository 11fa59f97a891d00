// Words with which schools head the columns of their lists.
import { normalizarTextoBusqueda } from '../../../../runtime/formato/busqueda';
import type { CampoDeLista } from '../../../comun/datos/importacion';

/**
 * Headings of each field, as `normalizarEncabezado` leaves them. "CURP del tutor" needs none of its own beside "CURP".
 */
const SINONIMOS: Partial<Record<CampoDeLista, string[]>> = {
  Nro_de_Control: [
    ...['control', 'matricula', 'cedula', 'codigo', 'id', 'clave', 'expediente'],
    ...['cuenta', 'cta', 'boleta', 'folio', 'matricula escolar', 'control escolar'],
  ],
  Nombre_Completo: [
    ...['nombre completo', 'nombre', 'alumno', 'alumnos', 'estudiante', 'estudiantes', 'alumnado'],
    ...['apellidos y nombres', 'nombre y apellidos'],
  ],
  ApPaterno: [
    ...['primer apellido', '1er apellido', '1 apellido', 'apellido 1', 'apellido paterno', 'apellido p', 'ap paterno'],
    ...['ap pat', 'a paterno', 'paterno'],
  ],
  ApMaterno: [
    ...['segundo apellido', '2do apellido', '2 apellido', 'apellido 2', 'apellido materno', 'apellido m', 'ap materno'],
    ...['ap mat', 'a materno', 'materno'],
  ],
  Nombre: ['nombres', 'nombre s', 'nombre de pila'],
  Apellidos_Juntos: ['apellidos', 'apellido s', 'apellido'],
  curp: ['curp', 'clave curp', 'c u r p', 'clave unica de registro de poblacion'],
  Sexo: ['sexo', 'genero', 'sex', 'biologico', 'h m'],
  Domicilio: [
    ...['domicilio', 'domicilio particular', 'domicilio calle y numero', 'direccion'],
    ...['calle', 'calle y numero', 'calle y no', 'calle y num', 'colonia'],
  ],
  Id_Grado: ['grado', 'gdo', 'semestre', 'ano'],
  Id_Grupo: ['grupo', 'gpo', 'seccion', 'grado y grupo', 'grado grupo', 'gdo y gpo', 'gdo gpo', 'grado y gpo'],
  idTurno: ['turno'],
  Carrera: ['carrera', 'especialidad'],
  Tutor_Nombre: ['tutor nombre', 'nombre tutor', 'nombre del tutor'],
  Parentesco: ['parentesco', 'relacion', 'tipo parentesco'],
  Tutor_ApPaterno: ['tutor appaterno', 'tutor paterno'],
  Tutor_ApMaterno: ['tutor apmaterno', 'tutor materno'],
  Tutor_CURP: ['tutor curp'],
  Tutor_Email: ['tutor email', 'correo electronico', 'email', 'e mail', 'correo'],
  Tutor_Telefono: [
    ...['tutor telefono', 'telefono de emergencia', 'tel emergencia', 'contacto emergencia'],
    ...['numero telefonico', 'no telefonico', 'num telefonico', 'numero de contacto'],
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

/** Telephones in schools' own words: "Tel. celular", "Teléfono(s)", "No. de celular (10 dígitos)", "Tel. de contacto". */
const TELEFONO =
  /^((n|no|num|numero) (de )?)?(tel|telefonos?|cel|celular|movil|whatsapp)( s)?( (de )?(contacto|cel|celular|movil|whatsapp))?( 1)?( a)?( 10 digitos)?$/;

/** Words before what is a number by itself: "No. de control", "N° matrícula". "No. de alumno" counts the lines. */
const NUMERO_DE = /^(no|n|num|numero|nro) (de )?/;

export const NOMBRES_DE_TUTOR: readonly CampoDeLista[] = ['NomTutor', 'Tutor_Nombre'];

export const esNombreDeTutor = (campo?: CampoDeLista): boolean => NOMBRES_DE_TUTOR.some((uno) => uno === campo);

export const esDeTutor = (campo = ''): boolean => /Tutor|Parentesco/.test(campo);

const PARIENTE = '(padres?|madres?|papa|mama|tutor(a|es)?|responsable)';

/** Headings that say nothing but who answers for the student: "Padre y/o tutor", "Madre de familia", "Tutor 1". */
const SOLO_TUTORES = new RegExp(
  `^(?=.*\\b${PARIENTE}\\b)( *\\b(${PARIENTE}|del?|la|los|el|o|y|u|familiar?|legal|[12])\\b)+ *$`,
);

/** Tells whether a heading says nothing but that these are a guardian's data: "DATOS DEL PADRE, MADRE O TUTOR". */
export const nombraBloqueDeTutor = (titulo: string): boolean =>
  SOLO_TUTORES.test(normalizarEncabezado(titulo).replace(/\b(datos|informacion|contacto|generales|nombre)\b/g, ''));

/** What a guardian's heading means: "CURP" is that one's own. */
const DEL_TUTOR: Partial<Record<CampoDeLista, CampoDeLista>> = {
  Nombre_Completo: 'NomTutor',
  Nombre: 'Tutor_Nombre',
  ApPaterno: 'Tutor_ApPaterno',
  ApMaterno: 'Tutor_ApMaterno',
  Apellidos_Juntos: 'Tutor_ApPaterno',
  curp: 'Tutor_CURP',
};

/**
 * Gives the field of the guardian that a heading means where it is a guardian's; none where only students have such.
 */
export const campoDelTutor = (campo: CampoDeLista): CampoDeLista | undefined =>
  DEL_TUTOR[campo] ?? (esDeTutor(campo) ? campo : undefined);

/** Ends of headings that say whose a column is: "Celular de la mamá", "Apellido paterno del alumno(a)". */
const DE_SU_TUTOR = new RegExp(`( del?| la| el| los| su)* ${PARIENTE}( .*)?$`);
const DE_SU_ALUMNO = /( del?| la| el| los| su)* (alumn[oa]s?|estudiantes?|hij[oa]s?)( o)?( as?| hija| alumna)?$/;

function campoDe(titulo: string): CampoDeLista | undefined {
  const escrito = titulo.replace(/(?<=tutor) a$/, ''); // "Tutor(a)"
  if (TELEFONO.test(escrito)) return 'Tutor_Telefono';
  if (SOLO_TUTORES.test(escrito)) return 'NomTutor';
  const sinNumero = CAMPO_POR_NOMBRE.get(escrito.replace(NUMERO_DE, ''));
  const campo = CAMPO_POR_NOMBRE.get(escrito) ?? (sinNumero === 'Nro_de_Control' ? sinNumero : undefined);
  if (campo) return campo;
  const deTutor = DE_SU_TUTOR.test(escrito);
  const sinDueno = escrito.replace(deTutor ? DE_SU_TUTOR : DE_SU_ALUMNO, '');
  const suyo = sinDueno === escrito ? undefined : campoDe(sinDueno);
  if (deTutor) return suyo && campoDelTutor(suyo);
  const esContactoSuyo = esDeTutor(suyo) && suyo !== 'NomTutor'; // the register keeps none of the student's own
  return esContactoSuyo ? undefined : suyo;
}

/** Tells whose names stand under a heading in a school's own words: "Nombre y firma del padre", "Alumno inscrito". */
function quienDe(escrito: string): 'NomTutor' | 'Nombre_Completo' | undefined {
  if (!/^(alumn|estudiante)(?!.* del? \d)|nombre/.test(escrito)) return undefined; // "ALUMNOS DEL 1° A" heads a group
  if (/tutor|padre|madre/.test(escrito)) return 'NomTutor';
  return /alumn|estudiante|apellido|completo/.test(escrito) ? 'Nombre_Completo' : undefined;
}

/** Gives what a heading says by itself. */
export function leerEncabezado(texto: string) {
  const escrito = normalizarEncabezado(texto);
  const campo = campoDe(escrito);
  const esDeCasa = /^tel.* (casa|particular|fijo|domicilio)\b/.test(escrito);
  return {
    texto,
    escrito,
    campo: campo ?? (esDeCasa ? 'Tutor_Telefono' : quienDe(escrito)),
    /** Some of the words alone tell the field. */
    esDudoso: !campo,
    /** Guardian whom it names: "Celular mamá" is of "Nombre de la madre", and "Celular tutor 2" of "Tutor 2". */
    pariente: /madre|mama|padre|papa|tutor( 2)?|responsable/
      .exec(escrito)?.[0]
      .replace('mama', 'madre')
      .replace('papa', 'padre'),
    esDeEmergencia: escrito.includes('emergencia'),
    /** Telephone of a family, for who has no other. */
    esDeCasa,
    nombraAlAlumno: DE_SU_ALUMNO.test(` ${escrito}`),
  };
}
