import { nombreDeTutor, type Tutor } from '../../modelo/tipos';

export const vistaTutor = (tutor: Tutor) => ({
  IdTutor: tutor.Id,
  TutorNombre: tutor.Nombre,
  TutorApPaterno: tutor.ApPaterno,
  TutorApMaterno: tutor.ApMaterno,
  NombreCompletoTutor: nombreDeTutor(tutor),
  Email: tutor.Email,
  TelefonoTutor: tutor.Telefono,
  TutorActivo: tutor.Activo,
});
