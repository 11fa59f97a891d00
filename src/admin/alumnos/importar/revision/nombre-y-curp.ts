import { esCurp } from '../../../../runtime/formato/curp';
import {
  apellidosPrimero,
  correspondeALaCurp,
  type NombreEnPartes,
  partirNombre,
} from '../../../../runtime/formato/nombre-segun-curp';
import type { Fila } from '../../../comun/datos/importacion';

const DE_NOMBRE = 'NOMBRE_DE_OTRO';

function leerPartes({ datos }: Fila, nombreAntes: boolean): NombreEnPartes | undefined {
  const { Nombre_Completo: nombre = '', curp = '' } = datos;
  const partes = partirNombre({ nombre, curp, partes: datos, nombreAntes });
  const enMayusculas = Object.entries(partes ?? {}).map(([parte, escrita]) => [parte, escrita.toUpperCase()]);
  return partes && Object.fromEntries(enMayusculas);
}

/** Parts a student's name as the CURP tells, and says where it is not the one of that CURP. */
export function compararNombre(fila: Fila, nombreAntes = false): void {
  const { datos } = fila;
  fila.conflictos = fila.conflictos.filter(({ tipo }) => tipo !== DE_NOMBRE);
  const partes = leerPartes(fila, nombreAntes);
  if (partes) Object.assign(datos, partes, { Nombre_Completo: apellidosPrimero(partes) });
  const { Nombre_Completo, curp = '' } = datos;
  if (!Nombre_Completo || !esCurp(curp) || (partes && correspondeALaCurp(partes, curp))) return;
  const mensaje = 'El nombre no es el de la CURP, o está incompleto.';
  fila.conflictos.push({ campo: 'Nombre_Completo', tipo: DE_NOMBRE, mensaje, sugerencia: '' });
  if (!fila.inscrito) fila.estado = 'DISCREPANCIA';
}

/** Does so for a whole list. Where most names begin with the given one, so do those that could be read either way. */
export function compararNombres(filas: readonly Fila[]): void {
  const vanAntes = filas.filter((fila) => {
    const { Nombre } = leerPartes(fila, false) ?? {};
    return Nombre && fila.datos.Nombre_Completo?.startsWith(Nombre);
  });
  for (const fila of filas) compararNombre(fila, vanAntes.length > filas.length / 2);
}
