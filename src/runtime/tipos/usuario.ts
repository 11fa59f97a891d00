export type RolPortal = 'admin' | 'profesor' | 'alumno' | 'tutor';

/** Doors of the sign-in: staff enter as `personal`. */
export type ModoAcceso = 'personal' | 'profesor' | 'alumno' | 'tutor';

/** The signed-in account as the server spells it; older answers use the later names. */
export interface UsuarioCrudo {
  id?: string | number;
  fullName?: string;
  nombre?: string;
  Nombre_Completo?: string;
  nombreCompleto?: string;
  role?: string;
  rol?: string;
  roleId?: string | number;
  idRol?: string | number;
  Id_ROL?: string | number;
  tipo?: string;
  alumnoId?: string | number;
  alumnoNombre?: string;
  userId?: string | number;
  Id_Alumnado?: string | number;
  matricula?: string;
  nroControl?: string;
  Nro_de_Control?: string;
  grado?: string;
  grupo?: string;
  turno?: string;
  Grado?: string;
  Grupo?: string;
  Turno?: string;
  Id_Grado?: string;
  Id_Grupo?: string;
  Id_Turno?: string;
  escuela?: string;
  nombrePlantel?: string;
  plantel?: string;
}
