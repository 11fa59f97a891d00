// The guardian whom a row of a school's list names, and what the list changes of him.
import { esCorreo } from '../../../src/runtime/formato/correo';
import { leerCurp } from '../../../src/runtime/formato/curp';
import { esTelefono, esTelefonoEntero, leerTelefonoDeLista } from '../../../src/runtime/formato/telefono';
import { type Alumno, nombreDeTutor, type Tutor } from '../../modelo/tipos';
import { type FilaDeLista, textoEn } from '../personas/fila-de-lista';
import { type Apellidos, enPartes, leerNombreDeLista, nombrarTutor } from '../personas/nombre-de-lista';
import { registrosDeTema } from '../temas';
import type { Tienda } from '../tienda';
import { conservaOtroTelefono, conservaSuTelefono, usaSuCuenta } from './dos-telefonos';
import { ponerTutorPrincipal } from './padron';
import {
  anteriorQueAunVe,
  desvincular,
  hijosDeOtraFamilia,
  pareceDeSuFamilia,
  soloLaOficinaVincula,
  tieneSuApellido,
} from './por-quien-responde';
import { type DatosTutor, sinLoAjeno, sonUno, tutorConocido } from './quien-es';

/** Gives the student's name in a row. */
export const hijoDeFila = (fila: FilaDeLista) =>
  leerNombreDeLista({
    Nombre_Completo: textoEn(fila, 'Nombre_Completo').toUpperCase(),
    CURP: textoEn(fila, 'curp').toUpperCase(),
  });

/** Gives the guardian of a row. Most lists have the whole name in one column. */
export function tutorDeFila(fila: FilaDeLista): DatosTutor {
  const en = (campo: string) => textoEn(fila, campo).toUpperCase();
  const completo = en('Tutor_Nombre') ? {} : enPartes(en('NomTutor'), hijoDeFila(fila));
  return {
    Nombre: en('Tutor_Nombre'),
    ApPaterno: en('Tutor_ApPaterno'),
    ApMaterno: en('Tutor_ApMaterno'),
    ...completo,
    CURP: leerCurp(en('Tutor_CURP')),
    Email: textoEn(fila, 'Tutor_Email').toLowerCase(),
    Telefono: leerTelefonoDeLista(fila.Tutor_Telefono),
  };
}

/** Tells whether somebody has a name, and something to sign in with. Half a telephone number is nobody's. */
export const puedeTenerCuenta = ({ Nombre, CURP, Email, Telefono }: DatosTutor): boolean =>
  Boolean(Nombre && (CURP || Email || Telefono)) && (!Telefono || esTelefonoEntero(Telefono));

/**
 * Finds the guardian whom a row means. The student's own one is known by the name, too: then the telephone is new, or
 * an old one where an account has another. Without a name it is somebody of the family: an earlier list may have given
 * a stranger this telephone.
 */
export function tutorEnLista(
  tienda: Tienda,
  escrito: DatosTutor,
  hijo: Apellidos & Partial<Pick<Alumno, 'Id_Alumnado'>>,
): Tutor | undefined {
  const suyos = hijo.Id_Alumnado && escrito.Nombre ? tienda.tutoresDe(hijo.Id_Alumnado) : [];
  const suyo = suyos.find((uno) => sonUno(uno, escrito));
  const enUso = suyo && usaSuCuenta(tienda, suyo) ? suyo : undefined;
  const esPosible = (uno: Tutor) => escrito.Nombre !== '' || pareceDeSuFamilia(tienda, uno, hijo);
  const conocido = enUso ?? tutorConocido(tienda, escrito, suyo, esPosible) ?? suyo;
  const { Telefono } = escrito;
  if (!conocido || conocido !== suyo || !esTelefono(Telefono)) return conocido;
  const seQueda = conservaSuTelefono(tienda, conocido, escrito) || noEsNovedad(tienda, conocido, 'Telefono', Telefono);
  return seQueda ? conocido : { ...conocido, Telefono };
}

/** Telephones and e-mails that the last list had, by guardian. */
const contactosDeAntes = registrosDeTema('contactos de listas', () => ({
  Telefono: new Map<number, string>(),
  Email: new Map<number, string>(),
}));

/** Tells whether the last list had the same of a guardian as this one. The office may have corrected it since. */
const noEsNovedad = (tienda: Tienda, tutor: Tutor, campo: 'Telefono' | 'Email', escrito: string): boolean =>
  tutor[campo] !== '' && escrito !== '' && escrito === contactosDeAntes(tienda)[campo].get(tutor.Id);

/** Tells whether a guardian keeps the e-mail that the school has of her, whatever a list has. */
export const conservaSuCorreo = (tienda: Tienda, tutor: Tutor, escrito: string): boolean =>
  usaSuCuenta(tienda, tutor) || noEsNovedad(tienda, tutor, 'Email', escrito);

/** Guardians whom the office may have to see to after an import. */
export interface PorVer {
  conOtroTelefono: Set<string>;
  sinVincular: Set<string>;
  /** Students beside whom the list has another main guardian than the school had, or nobody in a stranger's place. */
  relevos: Relevo[];
  /** The list's guardians, with the e-mail that it has of each: one child's row may lack it. */
  correos: Map<Tutor, string>;
}

interface Relevo {
  alumno: Alumno;
  /** Whom the list names, also where that one can't have an account. Without a name where it has nobody. */
  puesto: DatosTutor;
  /** Main guardian until then, who can still see the student. */
  anterior: Tutor | undefined;
}

type ConAnterior = Relevo & { anterior: Tutor };

const tieneAnterior = (relevo: Relevo): relevo is ConAnterior => relevo.anterior !== undefined;

const nombrarAnterior = ({ alumno, anterior }: ConAnterior): string =>
  `${nombreDeTutor(anterior)} (${alumno.Nombre_Completo})`;

/**
 * Unties whom an earlier list had put beside a stranger's child, since a column had slipped: this one puts each beside a
 * child of his own surname, most of them in the place of one another. In other lists that is a stepfather here and there,
 * who stays. So does whoever uses the account.
 */
export function desvincularCorridos(tienda: Tienda, { relevos }: PorVer): string[] {
  const corridos = relevos
    .filter(tieneAnterior)
    .filter(
      ({ alumno, anterior }) =>
        !usaSuCuenta(tienda, anterior) &&
        !tieneSuApellido(alumno, anterior) &&
        relevos.some(
          ({ alumno: otro, puesto }) => puesto.Nombre && sonUno(puesto, anterior) && tieneSuApellido(otro, anterior),
        ),
    );
  if (new Set(corridos.map(({ anterior }) => anterior)).size <= relevos.length / 2) return [];
  for (const { alumno, anterior } of corridos) desvincular(tienda, anterior, alumno.Id_Alumnado);
  return corridos.map(nombrarAnterior);
}

/**
 * Names who can still see a stranger's child, beside whom an earlier list had put them: they have one of another family.
 * A mother in whose place the list has the father goes on seeing her own.
 */
export const extranosQueAunVen = (tienda: Tienda, { relevos }: PorVer): string[] =>
  relevos
    .filter(tieneAnterior)
    .filter(
      ({ alumno, puesto, anterior }) =>
        puesto.Nombre &&
        tienda.tutoresDe(alumno.Id_Alumnado).includes(anterior) &&
        hijosDeOtraFamilia(tienda, anterior, alumno).length,
    )
    .map(nombrarAnterior);

/**
 * Sets a student's guardian, unless that is left to the office. One whom the school knows keeps his name, and his
 * telephone unless he is the student's already. Notes whom the office may have to see to.
 */
export function ponerTutorDeLista(tienda: Tienda, alumno: Alumno, fila: FilaDeLista, porVer: PorVer): void {
  const escrito = tutorDeFila(fila);
  const conocido = tutorEnLista(tienda, escrito, alumno);
  const tutor = conocido ?? (puedeTenerCuenta(escrito) && escrito);
  const suyos = tienda.tutoresDe(alumno.Id_Alumnado);
  const [anterior] = suyos;
  if (!tutor) {
    if (anterior?.Activo && !tieneSuApellido(alumno, anterior))
      porVer.relevos.push({ alumno, puesto: escrito, anterior });
    return;
  }
  const mostrado = suyos.find(({ Id }) => Id === conocido?.Id);
  if (!mostrado && soloLaOficinaVincula(tienda, alumno, tutor)) {
    const deQuien = anterior && usaSuCuenta(tienda, anterior) ? `, en la cuenta de ${nombreDeTutor(anterior)}` : '';
    porVer.sinVincular.add(`${nombreDeTutor(nombrarTutor(tutor))} (${alumno.Nombre_Completo}${deQuien})`);
    return;
  }
  // The same person's other record makes way. A stranger's mother may have a similar name, and lists give many one telephone.
  const puedeSerOtra = conocido && hijosDeOtraFamilia(tienda, conocido, alumno).length > 0;
  const esLaMisma = (uno: Tutor) =>
    puedeSerOtra ? nombreDeTutor(uno) === nombreDeTutor(conocido) : sonUno(uno, tutor);
  const puesto = ponerTutorPrincipal(tienda, alumno, tutor, {
    parentesco: textoEn(fila, 'Parentesco'),
    mostrado: mostrado ?? suyos.find(esLaMisma),
  });
  if (escrito.Telefono) contactosDeAntes(tienda).Telefono.set(puesto.Id, escrito.Telefono);
  porVer.correos.set(puesto, porVer.correos.get(puesto) || (esCorreo(escrito.Email) ? escrito.Email : ''));
  if (puesto !== anterior)
    porVer.relevos.push({ alumno, puesto, anterior: anteriorQueAunVe(tienda, alumno, anterior, puesto) });
  if (conocido && conservaOtroTelefono(tienda, conocido, escrito)) porVer.conOtroTelefono.add(nombreDeTutor(conocido));
}

/**
 * Gives the other guardians the list's e-mails: whoever reads a code there gets in. First they let go of those that it
 * has, which may be another's: in an earlier list the column may have slipped. So it may have in this one: names who has
 * now what was another's. Who can't take the list's keeps the old one.
 */
export function corregirCorreos(tienda: Tienda, { correos }: PorVer): string[] {
  const enLista = new Set(correos.values());
  const porCorregir = [...correos].filter(([tutor, Email]) => !conservaSuCorreo(tienda, tutor, Email));
  const antes = new Map(porCorregir.map(([tutor]) => [tutor, tutor.Email.toLowerCase()]));
  const eranDeAlguien = new Set(antes.values());
  for (const [tutor] of porCorregir) if (enLista.has(tutor.Email.toLowerCase())) tutor.Email = '';
  for (const [tutor, Email] of porCorregir) tutor.Email = sinLoAjeno(tienda, { ...tutor, Email }).Email || tutor.Email;
  for (const [tutor, Email] of correos) if (Email) contactosDeAntes(tienda).Email.set(tutor.Id, Email);
  return [...antes]
    .filter(([{ Email }, anterior]) => Email && Email !== anterior && eranDeAlguien.has(Email))
    .map(([tutor]) => nombreDeTutor(tutor));
}
