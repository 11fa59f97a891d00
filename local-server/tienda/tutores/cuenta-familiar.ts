// The family's account: whose it is when somebody who knows a child's CURP opens it, or adds a child to it.
import { llevaElApellido } from '../../../src/runtime/formato/pueden-ser-uno';
import { esTelefono, leerTelefono } from '../../../src/runtime/formato/telefono';
import { cuentasFamiliares, type DeTutor } from '../../acceso/cuentas';
import { type Alumno, type Cuenta, nombreDeTutor, type Tutor } from '../../modelo/tipos';
import { Rechazo } from '../../respuestas';
import { ponerContrasena } from '../personas/cuentas';
import { enPartes, escribioMenos, nombrarTutor } from '../personas/nombre-de-lista';
import type { Tienda } from '../tienda';
import { seAbrioCon } from './dos-telefonos';
import { registrarTutor, unirTutores } from './padron';
import { parecenHermanos, soloLaOficinaVincula, vincular } from './por-quien-responde';
import { sonUno } from './quien-es';

/** What somebody says of himself who opens a family account. */
export interface Presentacion {
  nombre: string;
  telefono: string;
  correo: string;
  /** He says that he isn't the main guardian, though both have one name. */
  esOtraPersona?: boolean;
  /** Where it is empty, the child's CURP is the password. */
  contrasena?: string;
}

const presentarse = ({ nombre, telefono, correo }: Presentacion, hijo?: Alumno) => ({
  ...nombrarTutor(enPartes(nombre, hijo)),
  CURP: '',
  Email: correo,
  Telefono: telefono,
});

/**
 * Tells whether somebody with another telephone has only that surname of a guardian which the child doesn't have: Rosa
 * Díaz may be the mother of Rosa Núñez Díaz.
 */
function tieneSoloElOtro({ nombre, telefono }: Presentacion, tutor: Tutor, hijo: Alumno): boolean {
  const delHijo = `${hijo.Apellido_Paterno} ${hijo.Apellido_Materno}`;
  return (
    telefono !== tutor.Telefono &&
    llevaElApellido(delHijo, tutor.ApPaterno) &&
    llevaElApellido(nombre, tutor.ApMaterno) &&
    !llevaElApellido(nombre, tutor.ApPaterno)
  );
}

/** Finds the account of the child's guardian who has this name. Whoever has another one is nobody of them. */
const cuentaDeQuien = (tienda: Tienda, alumno: Alumno, quien: Presentacion): DeTutor | undefined =>
  cuentasFamiliares(tienda, alumno)
    .slice(quien.esOtraPersona ? 1 : 0)
    .find(({ persona }) => sonUno(persona, presentarse(quien)) && !tieneSoloElOtro(quien, persona, alumno));

/**
 * Finds the account in use to which somebody adds a child, with its name: the one that is open, or one whose telephone
 * or e-mail he gives. The latter has the child, a brother or a sister: anybody may have opened it in a mother's name,
 * with her telephone.
 */
const cuentaEnUso = (tienda: Tienda, alumno: Alumno, quien: Presentacion, abierta?: Cuenta): DeTutor | undefined =>
  [...[quien.telefono, quien.correo].flatMap((usuario) => tienda.cuentasDe(usuario, 'tutor')), abierta]
    .filter((una) => una?.portal === 'tutor')
    .filter((una) => una.activada && sonUno(una.persona, presentarse(quien)))
    .find((una) => una === abierta || tienda.hijosDe(una.persona.Id).some((suyo) => parecenHermanos(suyo, alumno)));

/**
 * Adds a child to the account of a guardian who knows its CURP, with all that the school has of him in a record apart.
 */
function agregarHijo(tienda: Tienda, { persona: tutor }: DeTutor, alumno: Alumno, aparte?: DeTutor): void {
  if (aparte) unirTutores(tienda, aparte.persona, tutor);
  else vincular(tienda, tutor, alumno, { porSuTutor: true });
}

/**
 * Opens the account of the guardian on record, or else a new one, with this child alone. Another telephone than the
 * office's only names the account: whoever knows the child's CURP gets here.
 */
function activarTutor(tienda: Tienda, alumno: Alumno, quien: Presentacion): DeTutor {
  const { Email, Telefono, CURP: _, ...nombre } = presentarse(quien, alumno);
  const registrada = cuentaDeQuien(tienda, alumno, quien);
  const tutor = registrada?.persona ?? registrarTutor(tienda, presentarse(quien, alumno));
  if (!registrada) vincular(tienda, tutor, alumno);
  const cuenta = registrada ?? (tienda.cuentaPorId(`tutor-${tutor.Id}`) as DeTutor);
  if (!escribioMenos(quien.nombre, nombreDeTutor(tutor))) Object.assign(tutor, nombre);
  const esSuyo = esTelefono(leerTelefono(tutor.Telefono)) && tutor.Telefono !== alumno.Telefono_Alu;
  Object.assign(tutor, { Telefono: esSuyo ? tutor.Telefono : Telefono, Email: Email || tutor.Email });
  cuenta.usuario = Telefono;
  ponerContrasena(cuenta, quien.contrasena || alumno.CURP);
  return cuenta;
}

/**
 * Refuses a telephone or an e-mail with which somebody signs in. If it is the same person, the child is added in that
 * account, under the name that it has.
 */
function exigirContactoLibre(
  tienda: Tienda,
  alumno: Alumno,
  { telefono, correo }: Presentacion,
  abierta?: Cuenta,
): void {
  const familia = cuentasFamiliares(tienda, alumno);
  for (const [contacto, siNo] of [
    [telefono, 'pide ayuda en la escuela'],
    [correo, 'deja vacío el correo'],
  ] as const) {
    const duena = (tienda.cuentasDe(contacto, 'tutor') as DeTutor[]).find((una) => seAbrioCon(una, contacto));
    if (!duena) continue;
    const siSi =
      duena === abierta
        ? 'escribe tu nombre como está en ella'
        : `entra en ella y agrega a ${alumno.Nombre} en Preferencias`;
    throw new Rechazo(
      'CONFLICTO',
      contacto === telefono && familia.includes(duena)
        ? `Ya tienes cuenta. Entra con tu teléfono. Si ${telefono} es de alguien más de tu familia, escribe otro.`
        : `${contacto} ya pertenece a otra cuenta. Si es la tuya, ${siSi}. Si no, ${siNo}.`,
    );
  }
}

/**
 * Opens the account of whoever knows the child's CURP. Who has one already gets the child into it: he signs in with the
 * password that it has.
 */
export function abrirCuentaFamiliar(
  tienda: Tienda,
  alumno: Alumno,
  quien: Presentacion,
  abierta?: Cuenta,
): { cuenta: DeTutor; yaLaTenia: boolean } {
  const [suya, enUso] = [cuentaDeQuien(tienda, alumno, quien), cuentaEnUso(tienda, alumno, quien, abierta)];
  if (enUso && cuentasFamiliares(tienda, alumno).includes(enUso)) return { cuenta: enUso, yaLaTenia: true };
  const persona = enUso?.persona ?? presentarse(quien);
  if (suya?.activada || soloLaOficinaVincula(tienda, alumno, persona, quien.esOtraPersona))
    throw new Rechazo(
      'CONFLICTO',
      `Para ver a ${alumno.Nombre}, pide ayuda en la escuela. Si ya tienes cuenta, entra con el teléfono con el que se activó.`,
    );
  if (enUso) {
    agregarHijo(tienda, enUso, alumno, suya);
    return { cuenta: enUso, yaLaTenia: true };
  }
  exigirContactoLibre(tienda, alumno, quien, abierta);
  return { cuenta: activarTutor(tienda, alumno, quien), yaLaTenia: false };
}
