// For which students a guardian answers, and who may change that.
import { llevaElApellido } from '../../../src/runtime/formato/pueden-ser-uno';
import type { Alumno, Tutor } from '../../modelo/tipos';
import { Rechazo } from '../../respuestas';
import type { Apellidos } from '../personas/nombre-de-lista';
import { registrosDeTema } from '../temas';
import type { Tienda } from '../tienda';
import { usaSuCuenta } from './dos-telefonos';
import { type DatosTutor, esLaMismaPersona, sonUno } from './quien-es';

interface Lazo {
  parentesco?: string;
  principal?: boolean;
  porSuTutor?: boolean;
}

/** Makes somebody answer for a student, once. A student has one main guardian. */
export function vincular(
  tienda: Tienda,
  tutor: Tutor,
  alumno: Alumno,
  { parentesco = 'Tutor', principal, porSuTutor }: Lazo = {},
): void {
  const suyos = tienda.vinculos.filter(({ Id_Alumnado }) => Id_Alumnado === alumno.Id_Alumnado);
  if (suyos.some(({ Id_Tutor }) => Id_Tutor === tutor.Id))
    throw new Rechazo('CONFLICTO', `${alumno.Nombre_Completo} ya está vinculado con este tutor.`);
  const EsPrincipal = principal ?? suyos.length === 0;
  if (EsPrincipal) for (const otro of suyos) otro.EsPrincipal = false;
  tienda.vinculos.push({
    Id_Tutor: tutor.Id,
    Id_Alumnado: alumno.Id_Alumnado,
    Parentesco: parentesco,
    EsPrincipal,
    PorSuTutor: porSuTutor,
  });
}

/** Unties a guardian and a student. The next guardian takes the main one's place. */
export function desvincular(tienda: Tienda, tutor: Tutor, idAlumnado: number): void {
  const lazo = tienda.vinculos.find((uno) => uno.Id_Tutor === tutor.Id && uno.Id_Alumnado === idAlumnado);
  if (!lazo) return;
  tienda.vinculos.splice(tienda.vinculos.indexOf(lazo), 1);
  const siguiente = tienda.vinculos.find((uno) => uno.Id_Alumnado === idAlumnado);
  if (siguiente && lazo.EsPrincipal) siguiente.EsPrincipal = true;
}

/**
 * Gives a student's former main guardian where a form or a list has somebody else in his place, or nobody, and he can
 * still see the student: a court may want him out, or a list had him beside a stranger's child.
 */
export function anteriorQueAunVe(
  tienda: Tienda,
  { Id_Alumnado }: Alumno,
  anterior: Tutor | undefined,
  puesto: Tutor | undefined,
): Tutor | undefined {
  const aunVe = anterior !== puesto && anterior?.Activo && tienda.tutoresDe(Id_Alumnado).includes(anterior);
  return aunVe ? anterior : undefined;
}

const apellidosDe = ({ Apellido_Paterno, Apellido_Materno }: Apellidos) => `${Apellido_Paterno} ${Apellido_Materno}`;

/** Tells whether two students have the same surnames. Some have one alone. */
export const parecenHermanos = (uno: Apellidos, otro: Apellidos): boolean =>
  llevaElApellido(apellidosDe(uno), apellidosDe(otro)) && llevaElApellido(apellidosDe(otro), apellidosDe(uno));

/** Tells whether a student has a guardian's first surname, as children have their mother's and their father's. */
export const tieneSuApellido = (alumno: Apellidos, { ApPaterno }: Tutor): boolean =>
  llevaElApellido(apellidosDe(alumno), ApPaterno);

/** Tells whether somebody has a student's surname as his first one, or answers for him, a brother or a sister. */
export const pareceDeSuFamilia = (tienda: Tienda, tutor: Tutor, alumno: Apellidos): boolean =>
  tieneSuApellido(alumno, tutor) || tienda.hijosDe(tutor.Id).some((suyo) => parecenHermanos(suyo, alumno));

/**
 * Lists the children of other families than a student's for whom somebody answers. The school may have her twice: beside
 * a stranger's child, as a list did, and in the account that she has opened with her own.
 */
export const hijosDeOtraFamilia = (tienda: Tienda, tutor: Tutor, alumno: Alumno): Alumno[] =>
  [...tienda.tutores.values()]
    .filter((uno) => esLaMismaPersona(uno, tutor))
    .flatMap(({ Id }) => tienda.hijosDe(Id))
    .filter((suyo) => !parecenHermanos(suyo, alumno));

/** Guardians whom the office has untied, by student. */
const retirados = registrosDeTema('tutores retirados', () => new Map<number, DatosTutor[]>());

/** Unties a guardian whom only the office may tie again. */
export function retirarTutor(tienda: Tienda, tutor: Tutor, { Id_Alumnado }: Alumno): void {
  desvincular(tienda, tutor, Id_Alumnado);
  retirados(tienda).set(Id_Alumnado, [...(retirados(tienda).get(Id_Alumnado) ?? []), tutor]);
}

/**
 * Tells whether the office alone has somebody else answer for a student: once the main guardian uses her account, and
 * whom it has untied. Of two with one name it may have kept the other, unless he says that he isn't the main one.
 */
export function soloLaOficinaVincula(
  tienda: Tienda,
  { Id_Alumnado }: Alumno,
  quien: DatosTutor,
  noEsElPrincipal = false,
): boolean {
  const suyos = tienda.tutoresDe(Id_Alumnado);
  const esDeSuyo = suyos.slice(noEsElPrincipal ? 1 : 0).some((uno) => sonUno(uno, quien));
  return (
    suyos.slice(0, 1).some((principal) => usaSuCuenta(tienda, principal)) ||
    (retirados(tienda).get(Id_Alumnado) ?? []).some((uno) => uno === quien || (!esDeSuyo && sonUno(uno, quien)))
  );
}
