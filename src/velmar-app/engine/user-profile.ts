import type { UserProfile } from './planning-records';

type Known = Pick<UserProfile, 'idUsuario' | 'nombre' | 'email'> & Partial<UserProfile>;

/** Makes the profile of somebody who hasn't said more of themselves. */
export const newUserProfile = (known: Known, now = new Date()): UserProfile => ({
  edad: 20,
  ocupacion: 'Estudiante',
  sexo: 'Prefiero no decirlo',
  avatarColor: '#519BE9',
  metaMinutosDiarios: 120,
  intervaloRecordatorioMin: 60,
  rachaDias: 1,
  ultimaActividad: now.toISOString(),
  fechaRegistro: now.toISOString(),
  ...known,
});
