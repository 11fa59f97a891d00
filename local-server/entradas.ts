import type { Portal } from './modelo/tipos';

interface Entrada {
  nombre: string;
  /** Second label of the host: with one for each portal, all four can be signed in side by side. */
  anfitrion: string;
  pagina: string;
}

export const ENTRADAS: Record<Portal, Entrada> = {
  personal: { nombre: 'Staff', anfitrion: 'personal', pagina: '/' },
  profesor: { nombre: 'Teachers', anfitrion: 'docente', pagina: '/profesor/login.html' },
  alumno: { nombre: 'Students', anfitrion: 'alumno', pagina: '/alumnos/login.html' },
  tutor: { nombre: 'Guardians', anfitrion: 'tutor', pagina: '/tutor/login.html' },
};
