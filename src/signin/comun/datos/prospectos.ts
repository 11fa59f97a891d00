import { pedir } from '../../../runtime/peticiones/pedir';

type Campo =
  | 'NombreInstitucion'
  | 'NivelEducativo'
  | 'CantidadAlumnos'
  | 'Estado'
  | 'Ciudad'
  | 'NombreContacto'
  | 'Cargo'
  | 'Telefono'
  | 'Email'
  | 'Origen';

/** A school that would like to know more. */
export type Prospecto = Record<Campo, string> &
  Record<'ModulosInteres' | 'ComoNosConocio' | 'Comentarios', string | null>;

export const enviarProspecto = (prospecto: Prospecto) => pedir('/api/leads', { cuerpo: prospecto });
