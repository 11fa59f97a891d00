import type { Tutor } from '../../modelo/tipos';

export const vistaTutor = ({ Id, Nombre, ApPaterno, ApMaterno, Email, Telefono, Activo }: Tutor) => ({
  IdTutor: Id,
  TutorNombre: Nombre,
  TutorApPaterno: ApPaterno,
  TutorApMaterno: ApMaterno,
  NombreCompletoTutor: [Nombre, ApPaterno, ApMaterno].filter(Boolean).join(' '),
  Email,
  TelefonoTutor: Telefono,
  TutorActivo: Activo,
});
