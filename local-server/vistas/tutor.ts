import type { Alumno } from '../modelo/tipos';
import type { Tienda } from '../tienda/tienda';
import { nombresDeClase } from './clase';

/** A child as guardians' answers name it. */
export function vistaHijo(tienda: Tienda, hijo: Alumno) {
  const { NomGrado, Grupo, Turno } = nombresDeClase(tienda, hijo);
  return {
    id: hijo.Id_Alumnado,
    nombre: hijo.Nombre_Completo,
    nroControl: hijo.Nro_de_Control,
    curp: hijo.CURP,
    grado: NomGrado,
    grupo: Grupo,
    turno: Turno,
  };
}
