// Tells which guardian data mean. Forms, lists and first accesses name the same people again and again.
import { type PersonaEscrita, puedenSerUno, seLlamanIgual } from '../../../src/runtime/formato/pueden-ser-uno';
import { leerTelefono } from '../../../src/runtime/formato/telefono';
import { nombreDeTutor, type Tutor } from '../../modelo/tipos';
import { Rechazo } from '../../respuestas';
import type { Tienda } from '../tienda';

export type DatosTutor = Omit<Tutor, 'Id' | 'Activo'>;

const enEscrito = (tutor: DatosTutor): PersonaEscrita => ({
  nombre: nombreDeTutor(tutor),
  apellidos: `${tutor.ApPaterno} ${tutor.ApMaterno}`,
  curp: tutor.CURP,
  email: tutor.Email,
  telefono: tutor.Telefono,
});

/** Tells whether nothing speaks against these data being the same guardian's. */
export const sonUno = (uno: DatosTutor, otro: DatosTutor): boolean => puedenSerUno(enEscrito(uno), enEscrito(otro));

/** Tells whether two records are one person's: whoever opens an account by herself may be on record beside another child. */
export const esLaMismaPersona = (uno: Tutor, otro: Tutor): boolean =>
  uno === otro || (uno.Telefono !== '' && uno.Telefono === otro.Telefono && sonUno(uno, otro));

type Clave = 'CURP' | 'Email' | 'Telefono';

/** Finds who has this CURP, e-mail or telephone. Families share the last two, and lists give many the same e-mail. */
function quienesTienen(tienda: Tienda, campo: Clave, datos: DatosTutor): Tutor[] {
  const leer = (uno: DatosTutor) =>
    campo === 'Telefono' ? leerTelefono(uno.Telefono) : uno[campo].trim().toLowerCase();
  const valor = leer(datos);
  return valor ? [...tienda.tutores.values()].filter((uno) => leer(uno) === valor) : [];
}

/**
 * Finds who of them is the person whom the data name. A corrected surname doesn't matter where the CURP is hers, or
 * where she is `mostrado`, whom a form has shown: lists give many mothers one e-mail or telephone.
 */
const quienesSon = (tienda: Tienda, campo: Clave, datos: DatosTutor, mostrado?: Tutor): Tutor[] =>
  quienesTienen(tienda, campo, datos).filter((uno) =>
    campo === 'CURP' || uno === mostrado ? sonUno(uno, datos) : seLlamanIgual(enEscrito(uno), enEscrito(datos)),
  );

/**
 * Finds the guardian whom these data name: who has the same CURP, e-mail or telephone, and may be that person. Of
 * several, `mostrado` is preferred.
 */
export function tutorConocido(
  tienda: Tienda,
  datos: DatosTutor,
  mostrado?: Tutor,
  esPosible = (_: Tutor): boolean => true,
): Tutor | undefined {
  for (const campo of ['CURP', 'Email', 'Telefono'] as const) {
    const posibles = quienesSon(tienda, campo, datos, mostrado).filter(esPosible);
    if (posibles[0]) return posibles.find((uno) => uno === mostrado) ?? posibles[0];
  }
  return undefined;
}

const PROPIAS = { CURP: 'La CURP', Email: 'El correo' } as const;

/** Lists which of these data are somebody else's, who signs in with them. */
const loAjeno = (tienda: Tienda, datos: DatosTutor, mostrado?: Tutor) =>
  (['CURP', 'Email'] as const).flatMap((campo) => {
    const [dueno] = quienesTienen(tienda, campo, datos);
    return dueno && !quienesSon(tienda, campo, datos, mostrado).length ? [{ campo, dueno }] : [];
  });

/** Leaves out what is somebody else's. */
export const sinLoAjeno = (tienda: Tienda, datos: DatosTutor): DatosTutor => ({
  ...datos,
  ...Object.fromEntries(loAjeno(tienda, datos).map(({ campo }) => [campo, ''])),
});

/** Refuses a guardian who is written with somebody else's CURP or e-mail. */
export function exigirLoSuyo(tienda: Tienda, datos: DatosTutor, mostrado?: Tutor): void {
  const [ajeno] = loAjeno(tienda, datos, mostrado);
  if (!ajeno) return;
  const { campo, dueno } = ajeno;
  throw new Rechazo('CONFLICTO', `${PROPIAS[campo]} ${datos[campo]} es de ${nombreDeTutor(dueno)}.`, {
    details: ['Si es la misma persona, corrige sus datos en Tutores.'],
  });
}

/** Tells whether an account has somebody else's e-mail, or is there already: parents may share a telephone. */
const chocan = (datos: DatosTutor, otro: Tutor): boolean =>
  (datos.Email !== '' && datos.Email.toLowerCase() === otro.Email.toLowerCase()) ||
  (datos.Telefono !== '' && leerTelefono(datos.Telefono) === leerTelefono(otro.Telefono) && sonUno(datos, otro));

/** Finds the other account with which a new or corrected one would clash. What two share already may stay so. */
export const conQuienChoca = (tienda: Tienda, datos: DatosTutor, propio?: Tutor): Tutor | undefined =>
  [...tienda.tutores.values()].find(
    (otro) => otro !== propio && otro.Activo && chocan(datos, otro) && !(propio && chocan(propio, otro)),
  );
