/*
 * Prepares charges and their recipients for the treasury's tables. Charges arrive with their
 * balance worked out; here they gain the names of student and cycle, or are summed up for the head
 * of the table.
 */
import type { Alumno } from '../../../modelo/tipos';
import { becaPara, type Lote } from '../../../tienda/cobranza/cargos';
import { type Saldo, sumarPesos } from '../../../tienda/cobranza/libro';
import type { Tienda } from '../../../tienda/tienda';
import { nombresDeClase } from '../../clase';
import { vistaCargo } from '../../cobranza';

/** Charges as the treasury lists them, with the student and the cycle. */
export function vistaCargos(tienda: Tienda, cargos: Saldo[]) {
  // Built once, so that naming the cycle of a charge takes a lookup and not a search through the
  // cycles.
  const ciclos = new Map(tienda.ciclos.map(({ Id_Ciclo, Nombre_Ciclo }) => [Id_Ciclo, Nombre_Ciclo]));
  return cargos.map((cargo) => {
    // A charge whose student is not in the store still gets its row, without name and control
    // number.
    const alumno = tienda.alumnos.get(cargo.Id_Alumnado);
    return {
      ...vistaCargo(tienda, cargo),
      Id_Alumnado: cargo.Id_Alumnado,
      Nombre_Alumno: alumno?.Nombre_Completo,
      Nro_de_Control: alumno?.Nro_de_Control,
      Id_Ciclo: cargo.Id_Ciclo,
      Nombre_Ciclo: ciclos.get(cargo.Id_Ciclo),
    };
  });
}

/**
 * `total_pendiente` is an amount of money, while the other two are numbers of charges.
 */
export const vistaResumenDeCargos = (cargos: Saldo[]) => ({
  total_cargos: cargos.length,
  total_pendiente: sumarPesos(cargos, ({ pendiente }) => pendiente),
  total_vencidos: cargos.filter(({ vencido }) => vencido).length,
});

/** A student whom a batch would charge, or has charged. */
export function vistaDestinatario(tienda: Tienda, lote: Lote, alumno: Alumno) {
  const { NomGrado: Grado, Grupo, Turno } = nombresDeClase(tienda, alumno);
  const { Id_Alumnado, Nombre_Completo, Nro_de_Control } = alumno;
  return {
    Id_Alumnado,
    Nombre_Completo,
    Nro_de_Control,
    Grado,
    Grupo,
    Turno,
    Porcentaje_Beca: becaPara(tienda, lote, alumno),
  };
}
