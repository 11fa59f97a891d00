import { agrupar } from '../../../../runtime/agrupar';
import { normalizarTextoBusqueda } from '../../../../runtime/formato/busqueda';
import { leerCurp } from '../../../../runtime/formato/curp';
import { sonLasMismasPalabras } from '../../../../runtime/formato/palabras';
import { seLlamanIgual } from '../../../../runtime/formato/pueden-ser-uno';
import { leerTelefonoDeLista } from '../../../../runtime/formato/telefono';
import type { Fila } from '../../../comun/datos/importacion';

/** Gives the letters of a CURP that brothers and sisters share: those of the surnames. */
const familiaDe = ({ datos: { curp = '' } }: Fila): string => `${curp[0]}${curp[2]}${curp.slice(13, 15)}`;

/** Gives the guardian's name as the list has it: whom the school knows by that telephone may be somebody else. */
const tutorEscrito = ({ datos: { NomTutor, Tutor_Nombre, Tutor_ApPaterno, Tutor_ApMaterno } }: Fila): string =>
  normalizarTextoBusqueda(NomTutor || [Tutor_Nombre, Tutor_ApPaterno, Tutor_ApMaterno].join(' '));

/** What a guardian is known by: in the list, and in the school's record. */
const CONTACTOS = [
  { campo: 'Tutor_Telefono', dato: 'telefono', nombre: 'el teléfono', leer: leerTelefonoDeLista },
  { campo: 'Tutor_Email', dato: 'email', nombre: 'el correo', leer: normalizarTextoBusqueda },
] as const;
const CLAVES = [...CONTACTOS, { campo: 'Tutor_CURP', dato: 'curp', leer: leerCurp }] as const;

/** Tells whether two rows name one guardian: in the same words, or in another way where no contact differs. */
function tienenElMismoTutor(una: Fila, otra: Fila): boolean {
  const [nombre, otro] = [tutorEscrito(una), tutorEscrito(otra)];
  const difiere = CONTACTOS.some(({ campo, leer }) => {
    const [suyo, ajeno] = [una, otra].map(({ datos }) => leer(datos[campo] ?? ''));
    return suyo && ajeno && suyo !== ajeno;
  });
  const escritoDeOtroModo = nombre && otro && !difiere && seLlamanIgual({ nombre }, { nombre: otro });
  return escritoDeOtroModo || sonLasMismasPalabras(nombre, otro);
}

const esDeOtraFamilia = (una: Fila, otra: Fila): boolean =>
  familiaDe(una) !== familiaDe(otra) && !tienenElMismoTutor(una, otra);

const NADIE = { nombre: '', apPaterno: '', apMaterno: '', nombreCompleto: '', telefono: '', email: '', curp: '' };

/** Gives whom the school knows by what is left, or else nobody. */
function quienQueda({ datos, tutor }: Fila): Fila['tutor'] {
  const quedan = CLAVES.filter(({ campo }) => datos[campo]);
  const esConocido = quedan.some(({ campo, dato, leer }) => leer(datos[campo] ?? '') === leer(tutor[dato]));
  return esConocido ? tutor : { ...tutor, ...NADIE, existe: false, esNuevo: quedan.length > 0 };
}

/**
 * Takes from the guardians a telephone or an e-mail that the list gives to several families: it is the school's,
 * "5555555555" or "sincorreo@gmail.com", and whoever is known by it would get somebody else's children.
 */
export function quitarContactosComunes(filas: readonly Fila[]): void {
  for (const { campo, dato, nombre, leer } of CONTACTOS)
    for (const [comun, suyas] of agrupar(filas, ({ datos }) => leer(datos[campo] ?? ''))) {
      if (!comun || !suyas.some((una) => esDeOtraFamilia(una, suyas[0]))) continue;
      for (const fila of suyas) {
        fila.datos[campo] = '';
        fila.contactosComunes.push(`${nombre} ${comun}`);
        fila.tutor = { ...quienQueda(fila), [dato]: '' };
      }
    }
}
