import type { Alumno } from '../modelo/tipos';

/** Tells which student a record is about. */
export const identidadDe = ({ Id_Alumnado, Nombre_Completo, Nro_de_Control }: Alumno) => ({
  Id_Alumnado,
  Nombre_Completo,
  Nro_de_Control,
});
