// Finds the student whose id a radar, a phone or a scanner has read.

import { primero, type Registro } from '../../runtime/registro';
import type { CredencialLeida } from '../../runtime/tipos/credencial';

const CAMPOS = {
  id: ['Id_Alumnado', 'id_alumnado', 'id'],
  control: ['Nro_de_Control', 'nro_control', 'Matricula', 'matricula', 'nroControl', 'control'],
  curp: ['CURP', 'curp', 'Curp'],
};
type Identidad = keyof typeof CAMPOS;

/** Gives the ways to write an id, the most likely first. */
type Formas = (id: unknown) => string[];

export const talComoEsta: Formas = (id) => [
  String(id ?? '')
    .trim()
    .toLowerCase(),
];

/** Leaves out what phones may write into an id: separators, and `TQ_` or `TW_` before it. */
const deTelefono: Formas = (id) => {
  const completo = String(id ?? '')
    .toLowerCase()
    .replace(/[^a-z\d]/g, '');
  return [completo, completo.replace(/^t[qw]/, '')];
};

/**
 * Finds the student whom an id names. Each kind of id is looked for in the whole list before the next kind, since one
 * student's control number can be another's internal id.
 */
export function buscarAlumno<Alumno extends object>(
  alumnos: readonly Alumno[],
  id: unknown,
  identidades: Identidad[],
  formas = deTelefono,
): Alumno | undefined {
  for (const buscado of formas(id))
    for (const identidad of buscado ? identidades : []) {
      const hallado = alumnos.find(
        (alumno) => formas(primero(alumno as Registro, ...CAMPOS[identidad]))[0] === buscado,
      );
      if (hallado) return hallado;
    }
  return undefined;
}

/** Finds the student whom a credential names: phones have the internal id, printed codes the control number. */
export function alumnoDeCredencial<Alumno extends object>(
  alumnos: readonly Alumno[],
  { alumnoId, curp, raw }: CredencialLeida,
  formas?: Formas,
): Alumno | undefined {
  const esImpreso = typeof raw === 'string';
  const identidades: Identidad[] = esImpreso ? ['control', 'id', 'curp'] : ['id', 'control', 'curp'];
  return buscarAlumno(alumnos, alumnoId, identidades, formas) ?? buscarAlumno(alumnos, curp, ['curp'], formas);
}
