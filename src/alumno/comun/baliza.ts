// Names a student by Bluetooth and NFC. Teachers' phones look for exactly these forms.
import { INSTITUCION_PREDETERMINADA } from '../../runtime/ajustes';
import type { PeticionDeAnuncio } from '../../runtime/plataforma/telefono';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import type { ContactoNfc } from '../../runtime/tipos/credencial';

const SERVICIO = '0000tq01-0000-1000-8000-00805f9b34fb';
const EMPRESA = 0x5457;
const MARCA = [0x54, 0x57];
const CABEN = 22;

/** Gives the id by which teachers' phones know the student: the first candidate that holds something. */
export const identidadDeBaliza = (...candidatos: unknown[]): string =>
  candidatos
    .map((candidato) =>
      String(candidato ?? '')
        .trim()
        .toUpperCase(),
    )
    .find((identidad) => identidad && identidad !== '—') ?? '';

export const anuncioDe = (identidad: string): PeticionDeAnuncio => ({
  name: `TQ_${identidad}`,
  serviceUuids: [SERVICIO],
  manufacturerData: {
    [EMPRESA]: [
      ...MARCA,
      ...identidad
        .slice(0, CABEN)
        .split('')
        .map((letra) => letra.charCodeAt(0) & 0xff),
    ],
  },
});

/** A student and a class as the dashboard hands them over. */
export interface AlumnoPresente {
  nroControl?: string;
  matricula?: string;
  id?: string | number;
  alumnoId?: string | number;
  Id_Alumnado?: string | number;
  fullName?: string;
  nombre?: string;
  curp?: string;
}

export interface ClasePresente {
  Id_Horario_Clase?: string | number;
  idHorarioClase?: string | number;
}

export const idDeClase = ({ Id_Horario_Clase, idHorarioClase }: ClasePresente) =>
  Id_Horario_Clase || idHorarioClase || '';

const comoTexto = (valor: unknown) => String(valor ?? '').trim();
const conocido = (valor?: string) => (valor?.trim() === '—' ? '' : valor);

/** Gives what the phone tells a teacher's phone that touches it. The student must have been verified before. */
export function contactoDe(alumno: AlumnoPresente, clase: ClasePresente): ContactoNfc {
  const id = comoTexto(alumno.alumnoId || alumno.id || alumno.Id_Alumnado);
  const matricula = comoTexto(conocido(alumno.matricula) || conocido(alumno.nroControl) || id);
  const nombre = comoTexto(alumno.fullName || alumno.nombre || 'Alumno');
  const tenantId = comoTexto(leerLocal(CLAVE.institucion) || INSTITUCION_PREDETERMINADA);
  return {
    alumnoId: id,
    id,
    matricula,
    m: matricula,
    nombre,
    n: nombre,
    curp: alumno.curp || '',
    idClase: comoTexto(idDeClase(clase)),
    tenantId,
    t: tenantId,
    timestamp: Date.now(),
    bio: true,
    bioVerified: true,
    biometricVerified: true,
  };
}
