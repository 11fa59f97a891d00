// Who teaches at the school, and what to whom.
import type { Asignacion } from '../../modelo/horarios';
import type { Profesor } from '../../modelo/tipos';
import { Rechazo } from '../../respuestas';
import type { Tienda } from '../tienda';
import { abrirCuenta, enPartes } from './cuentas';

export type DatosProfesor = Pick<Profesor, 'Nombre_Completo' | 'Nro_Empleado' | 'Telefono' | 'Correo' | 'CURP' | 'RFC'>;

function exigirUnico(tienda: Tienda, { Nro_Empleado, CURP }: DatosProfesor, propio?: Profesor) {
  const otro = [...tienda.profesores.values()].find(
    (uno) => uno !== propio && (uno.Nro_Empleado === Nro_Empleado || (CURP && uno.CURP === CURP)),
  );
  if (!otro) return;
  const que = otro.Nro_Empleado === Nro_Empleado ? `El número de empleado ${Nro_Empleado}` : `La CURP ${CURP}`;
  throw new Rechazo('CONFLICTO', `${que} es de ${otro.Nombre_Completo}.`);
}

/** A teacher signs in with e-mail, telephone, CURP or employee number. */
export function registrarProfesor(tienda: Tienda, datos: DatosProfesor): Profesor {
  exigirUnico(tienda, datos);
  const { Nombre, ApPaterno } = enPartes(datos.Nombre_Completo);
  const profesor: Profesor = {
    ...datos,
    Id_Profesor: `P${tienda.nuevoId()}`,
    Nombre,
    Apellido_Paterno: ApPaterno,
    Estado_Prof: 'Activo',
    sexo: '',
    fecha_nacimiento: '',
    domicilio: '',
  };
  tienda.profesores.set(profesor.Id_Profesor, profesor);
  tienda.enVivo.add(profesor.Id_Profesor);
  abrirCuenta(tienda, { portal: 'profesor', persona: profesor }, profesor.Id_Profesor, { usuario: datos.Nro_Empleado });
  return profesor;
}

export function corregirProfesor(tienda: Tienda, profesor: Profesor, datos: DatosProfesor): void {
  exigirUnico(tienda, datos, profesor);
  Object.assign(profesor, datos);
}

/** Nobody leaves a class without a teacher. Who has left can't sign in. */
export function darDeBaja(tienda: Tienda, profesor: Profesor): void {
  const activas = tienda.asignacionesDe(profesor.Id_Profesor).length;
  if (activas)
    throw new Rechazo(
      'CONFLICTO',
      `${profesor.Nombre_Completo} tiene ${activas} asignaciones activas. Desactívalas o dáselas a otro docente.`,
      { code: 'HAS_CLASSES' },
    );
  profesor.Estado_Prof = 'Inactivo';
}

const CARGA = ['Id_Profesor', 'Id_Materia', 'Id_Grado', 'Id_Turno', 'Periodo_Escolar'] as const;

type Carga = Pick<Asignacion, (typeof CARGA)[number]>;
export type DatosAsignacion = Carga & Pick<Asignacion, 'Horas_Semana' | 'Activo' | 'Observaciones'>;

/** What the teacher gives of this subject in the shift and the cycle, one record for each group. */
const deLaMismaCarga = (tienda: Tienda, carga: Carga) =>
  [...tienda.asignaciones.values()].filter((una) => CARGA.every((campo) => una[campo] === carga[campo]));

/** Its lessons rest from today on. */
export function terminar(tienda: Tienda, asignacion: Asignacion): void {
  if (!asignacion.Activo) return;
  Object.assign(asignacion, { Activo: false, Estado_Asignacion: 'Inactiva', Termino: tienda.reloj.hoy() });
}

/** Whoever takes a class over goes on with what it is graded for. */
function entregarActividades(tienda: Tienda, anterior: Asignacion, Id_Profesor: string) {
  const deLaClase = ['Id_Profesor', 'Id_Materia', 'Id_Grado', 'Id_Grupo'] as const;
  for (const actividad of tienda.actividades.values())
    if (deLaClase.every((campo) => actividad[campo] === anterior[campo])) actividad.Id_Profesor = Id_Profesor;
}

function guardar(tienda: Tienda, datos: DatosAsignacion, Id_Grupo: string, anterior?: Asignacion) {
  if (anterior) entregarActividades(tienda, anterior, datos.Id_Profesor);
  const Id_Asignacion = anterior?.Id_Asignacion ?? `A${tienda.nuevoId()}`;
  const asignacion: Asignacion = Object.assign(anterior ?? {}, datos, {
    Id_Asignacion,
    Id_Grupo,
    Activo: true,
    Estado_Asignacion: 'Activa' as const,
    Termino: undefined,
  });
  tienda.asignaciones.set(Id_Asignacion, asignacion);
  if (!datos.Activo) terminar(tienda, asignacion);
}

/** Gives a subject to groups. One that has it already keeps its record, with what is new in it. */
export function asignar(
  tienda: Tienda,
  datos: DatosAsignacion,
  grupos: readonly string[],
  anteriores: readonly Asignacion[] = [],
): void {
  const conocidas = [...deLaMismaCarga(tienda, datos), ...anteriores];
  const siguen = grupos.map((grupo) => conocidas.find(({ Id_Grupo }) => Id_Grupo === grupo));
  for (const una of anteriores) if (!siguen.includes(una)) terminar(tienda, una);
  grupos.forEach((grupo, lugar) => {
    guardar(tienda, datos, grupo, siguen[lugar]);
  });
}

/** What the teacher gives of the subject, in that shift and cycle, becomes exactly this. The same subject stays in its grade. */
export function reasignar(
  tienda: Tienda,
  asignacion: Asignacion,
  datos: DatosAsignacion,
  grupos: readonly string[],
): void {
  const { Id_Materia, Id_Grado } = asignacion;
  const anteriores = deLaMismaCarga(tienda, asignacion).filter((una) => una.Activo || una === asignacion);
  asignar(tienda, datos.Id_Materia === Id_Materia ? { ...datos, Id_Grado } : datos, grupos, anteriores);
}
