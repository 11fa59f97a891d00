export type RolPortal = 'admin' | 'profesor' | 'alumno' | 'tutor';

/** Ways to sign in: staff enter as `personal`. */
export type ModoAcceso = 'personal' | 'profesor' | 'alumno' | 'tutor';
