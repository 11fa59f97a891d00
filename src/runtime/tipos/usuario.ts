export type RolPortal = 'admin' | 'profesor' | 'alumno' | 'tutor';

/** Doors of the sign-in: staff enter as `personal`. */
export type ModoAcceso = 'personal' | 'profesor' | 'alumno' | 'tutor';
