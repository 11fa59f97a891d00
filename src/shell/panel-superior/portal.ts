export type Portal = 'profesor' | 'tutor' | 'alumno' | 'personal';

/** Whose page this is, as the theme and the session bar tell it. `/alumnos/` is the student's too. */
export function portalDe(ruta: string): Portal {
  const direccion = ruta.toLowerCase();
  return (['profesor', 'tutor', 'alumno'] as const).find((portal) => direccion.startsWith(`/${portal}`)) ?? 'personal';
}

export const ROL_DEL_PORTAL: Record<Portal, string> = {
  profesor: 'Profesor',
  tutor: 'Tutor',
  alumno: 'Alumno',
  personal: 'Administrador',
};
