import { nombreDeTutor, type Tutor } from '../../modelo/tipos';

/** A guardian as whoever only writes to families finds him. */
export const vistaTutorBuscado = (tutor: Tutor) => ({
  IdTutor: tutor.Id,
  TutorNombre: tutor.Nombre,
  TutorApPaterno: tutor.ApPaterno,
  TutorApMaterno: tutor.ApMaterno,
  NombreCompletoTutor: nombreDeTutor(tutor),
  TutorActivo: tutor.Activo,
});

export const vistaTutor = (tutor: Tutor) => ({
  ...vistaTutorBuscado(tutor),
  Email: tutor.Email,
  TelefonoTutor: tutor.Telefono,
});
