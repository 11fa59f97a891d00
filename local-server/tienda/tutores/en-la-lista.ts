// The guardian whom a row of a school's list names, and what the list changes of him.
import { leerCurp } from '../../../src/runtime/formato/curp';
import { esTelefono, leerTelefono } from '../../../src/runtime/formato/telefono';
import { type Alumno, nombreDeTutor, type Tutor } from '../../modelo/tipos';
import { type FilaDeLista, textoEn } from '../personas/fila-de-lista';
import { enPartes, leerNombreDeLista, nombrarTutor } from '../personas/nombre-de-lista';
import type { Tienda } from '../tienda';
import { conservaOtroTelefono, conservaSuTelefono, usaSuCuenta } from './dos-telefonos';
import { ponerTutorPrincipal } from './padron';
import { anteriorQueAunVe, parecenHermanos, soloLaOficinaVincula } from './por-quien-responde';
import { type DatosTutor, sonUno, tutorConocido } from './quien-es';

/** Gives the guardian of a row. Most lists have the whole name in one column. */
export function tutorDeFila(fila: FilaDeLista): DatosTutor {
  const en = (campo: string) => textoEn(fila, campo).toUpperCase();
  const hijo = leerNombreDeLista({ Nombre_Completo: en('Nombre_Completo'), CURP: en('curp') });
  const completo = en('Tutor_Nombre') ? {} : enPartes(en('NomTutor'), hijo);
  return {
    Nombre: en('Tutor_Nombre'),
    ApPaterno: en('Tutor_ApPaterno'),
    ApMaterno: en('Tutor_ApMaterno'),
    ...completo,
    CURP: leerCurp(en('Tutor_CURP')),
    Email: textoEn(fila, 'Tutor_Email').toLowerCase(),
    Telefono: leerTelefono(fila.Tutor_Telefono),
  };
}

/** Tells whether somebody has a name, and something to sign in with. Half a telephone number is nobody's. */
export const puedeTenerCuenta = ({ Nombre, CURP, Email, Telefono }: DatosTutor): boolean =>
  Boolean(Nombre && (CURP || Email || Telefono)) && (!Telefono || esTelefono(Telefono));

/**
 * Finds the guardian whom a row means. The student's own one is known by the name, too: then the telephone is new, or
 * an old one where an account has another.
 */
export function tutorEnLista(tienda: Tienda, escrito: DatosTutor, alumno?: Alumno): Tutor | undefined {
  const suyos = alumno && escrito.Nombre ? tienda.tutoresDe(alumno.Id_Alumnado) : [];
  const suyo = suyos.find((uno) => sonUno(uno, escrito));
  const conocido = tutorConocido(tienda, escrito, suyo) ?? suyo;
  const { Telefono } = escrito;
  if (!conocido || conocido !== suyo || !esTelefono(Telefono)) return conocido;
  return conservaSuTelefono(tienda, conocido, escrito) ? conocido : { ...conocido, Telefono };
}

/** Guardians whom the office may have to see to after an import. */
export interface PorVer {
  conOtroTelefono: Set<string>;
  sinVincular: Set<string>;
  /** Those in whose place the list has somebody else, by student. */
  aunVen: Map<Alumno, Tutor>;
}

/**
 * Names who can still see a stranger's child, beside whom an earlier list had put them: they have one of another family.
 * A mother in whose place the list has the father goes on seeing her own.
 */
export const extranosQueAunVen = (tienda: Tienda, { aunVen }: PorVer): string[] =>
  [...aunVen]
    .filter(([alumno, { Id }]) => tienda.hijosDe(Id).some((suyo) => !parecenHermanos(suyo, alumno)))
    .map(([alumno, tutor]) => `${nombreDeTutor(tutor)} (${alumno.Nombre_Completo})`);

/**
 * Sets a student's guardian, unless that is left to the office. One whom the school knows keeps his name, and his
 * telephone unless he is the student's already. Notes whom the office may have to see to.
 */
export function ponerTutorDeLista(tienda: Tienda, alumno: Alumno, fila: FilaDeLista, porVer: PorVer): void {
  const escrito = tutorDeFila(fila);
  const conocido = tutorEnLista(tienda, escrito, alumno);
  const tutor = conocido ?? (puedeTenerCuenta(escrito) && escrito);
  if (!tutor) return;
  const suyos = tienda.tutoresDe(alumno.Id_Alumnado);
  const [anterior] = suyos;
  const mostrado = suyos.find(({ Id }) => Id === conocido?.Id);
  if (!mostrado && soloLaOficinaVincula(tienda, alumno, tutor)) {
    const deQuien = anterior && usaSuCuenta(tienda, anterior) ? `, en la cuenta de ${nombreDeTutor(anterior)}` : '';
    porVer.sinVincular.add(`${nombreDeTutor(nombrarTutor(tutor))} (${alumno.Nombre_Completo}${deQuien})`);
    return;
  }
  const puesto = ponerTutorPrincipal(tienda, alumno, tutor, { parentesco: textoEn(fila, 'Parentesco'), mostrado });
  const aunVe = anteriorQueAunVe(tienda, alumno, anterior, puesto);
  if (aunVe) porVer.aunVen.set(alumno, aunVe);
  if (conocido && conservaOtroTelefono(tienda, conocido, escrito)) porVer.conOtroTelefono.add(nombreDeTutor(conocido));
}
