// Whom an id stands for that was heard, touched or scanned.

import { primero, type Registro } from '../../runtime/registro';
import type { CredencialLeida } from '../../runtime/tipos/credencial';

const CAMPOS = {
  id: ['Id_Alumnado', 'id_alumnado', 'id'],
  control: ['Nro_de_Control', 'nro_control', 'Matricula', 'matricula', 'nroControl'],
  curp: ['CURP', 'curp', 'Curp'],
};
type Identidad = keyof typeof CAMPOS;

/** The forms of an id in which it may be found, best first. */
type Formas = (id: unknown) => string[];

export const talComoEsta: Formas = (id) => [
  String(id ?? '')
    .trim()
    .toLowerCase(),
];

/** Phones may write separators into an id, and `TQ_` or `TW_` before it. */
const deTelefono: Formas = (id) => {
  const completo = String(id ?? '')
    .toLowerCase()
    .replace(/[^a-z\d]/g, '');
  return [completo, completo.replace(/^t[qw]/, '')];
};

/**
 * The student of a list whom the id names. Each kind of id is looked for in the whole list before the next one, since
 * one student's control number can be another's internal id.
 */
export function buscarAlumno<Alumno extends Registro>(
  alumnos: Alumno[],
  id: unknown,
  identidades: Identidad[],
  formas = deTelefono,
): Alumno | undefined {
  for (const buscado of formas(id))
    for (const identidad of buscado ? identidades : []) {
      const hallado = alumnos.find((alumno) => formas(primero(alumno, ...CAMPOS[identidad]))[0] === buscado);
      if (hallado) return hallado;
    }
  return undefined;
}

/** The student whom a scanned credential names. Credentials carry the internal id, printed codes the control number. */
export function alumnoDeCredencial<Alumno extends Registro>(
  alumnos: Alumno[],
  { alumnoId, curp, raw }: CredencialLeida,
  formas?: Formas,
): Alumno | undefined {
  const esImpreso = typeof raw === 'string';
  const identidades: Identidad[] = esImpreso ? ['control', 'id', 'curp'] : ['id', 'control', 'curp'];
  return buscarAlumno(alumnos, alumnoId, identidades, formas) ?? buscarAlumno(alumnos, curp, ['curp'], formas);
}
