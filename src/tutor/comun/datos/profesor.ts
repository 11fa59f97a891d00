// A teacher of the child, as every answer to guardians names one.
import { idDe, type Registro, texto } from '../../../runtime/registro';

export interface Profesor {
  id: string;
  nombre: string;
  correo: string;
  /** Address of the picture. */
  foto: string;
  telefono: string;
}

export const leerProfesor = (crudo: Registro): Profesor => ({
  id: idDe(crudo.Id_Profesor),
  nombre: texto(crudo, 'Profesor_Nombre'),
  correo: texto(crudo, 'Profesor_Correo'),
  foto: texto(crudo, 'Profesor_Foto'),
  telefono: texto(crudo, 'Profesor_Telefono'),
});
