import { pedir } from '../../../runtime/peticiones/pedir';
import { sinNulos, unoDe } from '../../../runtime/registro';
import type { AlumnoCrudo } from '../perfil-guardado';

/** The signed-in student's record as the school keeps it. */
export interface Ficha extends AlumnoCrudo {
  tieneBiometria?: boolean;
  credencialesBiometricas?: { Nombre_Dispositivo?: string; Fecha_Registro?: string }[];
}

export const pedirFicha = (): Promise<Ficha> =>
  pedir('/api/alumno-config/perfil', { leer: ({ perfil }) => unoDe<Ficha>(perfil, sinNulos) });
