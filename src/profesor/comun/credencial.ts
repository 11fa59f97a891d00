// Whom an id stands for that was heard, touched or scanned.
import type { CredencialLeida } from '../../runtime/tipos/credencial';
import { primero, type Registro } from '../offline/registro';

const CAMPOS = {
  id: ['Id_Alumnado', 'id_alumnado', 'id'],
  control: ['Nro_de_Control', 'nro_control', 'Matricula', 'matricula', 'nroControl'],
  curp: ['CURP', 'curp', 'Curp'],
};
type Identidad = keyof typeof CAMPOS;

const soloLetrasYDigitos = (id: unknown) =>
  String(id ?? '')
    .toLowerCase()
    .replace(/[^a-z\d]/g, '');

/**
 * The student of a list whom the id names. Each kind of id is looked for in the whole list before the next one, since
 * one student's control number can be another's internal id. Phones may write `TQ_` or `TW_` before an id.
 */
export function buscarAlumno<Alumno extends Registro>(
  alumnos: Alumno[],
  id: unknown,
  identidades: Identidad[],
): Alumno | undefined {
  const completo = soloLetrasYDigitos(id);
  for (const buscado of [completo, completo.replace(/^t[qw]/, '')])
    for (const identidad of buscado ? identidades : []) {
      const hallado = alumnos.find((alumno) => soloLetrasYDigitos(primero(alumno, ...CAMPOS[identidad])) === buscado);
      if (hallado) return hallado;
    }
  return undefined;
}

/** The student whom a scanned credential names. Credentials carry the internal id, printed codes the control number. */
export function alumnoDeCredencial<Alumno extends Registro>(
  alumnos: Alumno[],
  { alumnoId, curp, raw }: CredencialLeida,
): Alumno | undefined {
  const esImpreso = typeof raw === 'string';
  const porId = buscarAlumno(alumnos, alumnoId, esImpreso ? ['control', 'id', 'curp'] : ['id', 'control', 'curp']);
  return porId ?? buscarAlumno(alumnos, curp, ['curp']);
}
