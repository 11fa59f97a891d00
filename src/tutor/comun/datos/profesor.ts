// A teacher of the child, as every answer to guardians names one.
import { idDe, type Registro, texto } from '../../../runtime/registro';

export const leerProfesor = (crudo: Registro) => ({
  id: idDe(crudo.Id_Profesor),
  nombre: texto(crudo, 'Profesor_Nombre'),
  correo: texto(crudo, 'Profesor_Correo'),
  foto: texto(crudo, 'Profesor_Foto'),
  telefono: texto(crudo, 'Profesor_Telefono'),
});

export type Profesor = ReturnType<typeof leerProfesor>;
