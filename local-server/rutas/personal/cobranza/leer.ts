import { seEstaPagando } from '../../../tienda/cobranza/en-linea';
import { enCentavos, type Saldo } from '../../../tienda/cobranza/libro';
import type { Tienda } from '../../../tienda/tienda';
import { esDia, exigirRegla, idDe, textoDe } from '../../leer';

/** Reads an amount in pesos with whole cents, or nothing where none was written. */
export function leerMonto(valor: unknown): number | null {
  if (!textoDe(valor)) return null;
  const monto = Number(valor);
  exigirRegla(Number.isFinite(monto) && monto >= 0, 'El monto no es válido.');
  return enCentavos(monto);
}

/** Reads a day, or nothing where none was chosen. */
export function leerDia(valor: unknown): string | null {
  const dia = textoDe(valor).slice(0, 10);
  exigirRegla(!dia || esDia(dia), 'La fecha no es válida.');
  return dia || null;
}

/** Refuses a charge that the bank may settle any moment: it is neither paid at the window nor changed. */
export const exigirSinPagoEnProceso = (tienda: Tienda, cargo: Saldo) =>
  exigirRegla(!seEstaPagando(tienda, cargo), `${cargo.Concepto} tiene un pago en proceso.`);

/** Finds a student only by his id: a control number may be the id of somebody else. */
export function leerDeudor(tienda: Tienda, valor: unknown) {
  const alumno = tienda.alumnos.get(idDe(valor));
  exigirRegla(alumno, 'El alumno no existe en el plantel.');
  return alumno;
}

export function leerCiclo(tienda: Tienda, valor: unknown) {
  const ciclo = tienda.ciclos.find(({ Id_Ciclo }) => Id_Ciclo === textoDe(valor));
  exigirRegla(ciclo, 'Este ciclo ya no existe.');
  return ciclo;
}
