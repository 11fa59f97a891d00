import type { Credentials, SignUpRequest } from '../../data/api/account';

/** The registration form, as a newcomer fills it in. */
export interface Registration extends Credentials {
  nombre: string;
  /** The text as it was typed. */
  edad: string;
  ocupacion: string;
  sexo: string;
  avatarColor: string;
  metaMinutosDiarios: number;
  isAccepted: boolean;
}

export const OCCUPATIONS = [
  'Estudiante de secundaria',
  'Estudiante de bachillerato / preparatoria',
  'Estudiante universitario',
  'Docente / académico',
  'Profesionista independiente',
];

export const BADGE_COLOURS = ['#519BE9', '#D44A59', '#0D9488', '#7C3AED', '#D97706', '#0F172A'];

export const NEWCOMER: Registration = {
  nombre: '',
  email: '',
  password: '',
  edad: '18',
  ocupacion: 'Estudiante universitario',
  sexo: 'Femenino',
  avatarColor: '#519BE9',
  metaMinutosDiarios: 120,
  isAccepted: false,
};

/** Gives the reason why name, address or password won't do; null when they do. */
export function accountProblem({ nombre, email, password, isAccepted }: Registration): string | null {
  if (nombre.trim().length < 2) return 'Por favor escribe tu nombre para personalizar tu experiencia.';
  if (!email.trim().includes('@')) return 'Ingresa un correo electrónico válido.';
  if (password.length < 4) return 'Tu contraseña debe tener al menos 4 caracteres.';
  if (!isAccepted) return 'Debes marcar la casilla «Acepto los términos y condiciones» para continuar con tu registro.';
  return null;
}

/** Gives the reason why age or occupation won't do; null when they do. */
export function profileProblem({ edad, ocupacion, isAccepted }: Registration): string | null {
  if (!(Number(edad) >= 5 && Number(edad) <= 120)) return 'Ingresa una edad válida entre 5 y 120 años.';
  if (!ocupacion.trim()) return 'Indica tu ocupación principal.';
  if (!isAccepted) return 'Debes aceptar los Términos y Condiciones y el Aviso de Privacidad de Tesmor Velmar.';
  return null;
}

export const requestOf = ({ isAccepted: _, ...form }: Registration): SignUpRequest => ({
  ...form,
  nombre: form.nombre.trim(),
  email: form.email.trim(),
  edad: Number(form.edad),
  ocupacion: form.ocupacion.trim(),
  aceptoTerminos: true,
  aceptoAvisoPrivacidad: true,
  versionTerminos: '1.0',
});
