/*
 * Takes a payment at the window against one student's open charges. The route first settles what
 * the payment hangs on: an open cash session, an active method and, where that method asks for it,
 * a reference. Then leerAbonos turns the requested rows into pairs of charge and amount, and their
 * sum must match the total that was sent. The checks all come before registrarPago, so a refused
 * request records nothing.
 */
import type { Area } from '../../../area';
import { datos } from '../../../respuestas';
import { cajaAbierta } from '../../../tienda/cobranza/caja';
import { libroDe, saldos, sumarPesos } from '../../../tienda/cobranza/libro';
import { type Abono, registrarPago } from '../../../tienda/cobranza/pagos';
import { exigirRegla, filasDe, idDe, textoDe } from '../../leer';
import { exigirSinPagoEnProceso, leerDeudor, leerMonto } from './leer';

/** Payments at the window. */
export const pagos: Area = ({ ruta, tienda }) => {
  /** Reads the charges to be paid, each once, and only this student's. */
  function leerAbonos(Id_Alumnado: number, pedidos: unknown): Abono[] {
    const filas = filasDe(pedidos);
    exigirRegla(filas.length, 'Selecciona al menos un cargo.');
    // Holds this student's charges alone, so the id of somebody else's charge finds nothing below.
    const suyos = new Map(
      saldos(tienda, (cargo) => cargo.Id_Alumnado === Id_Alumnado).map((cargo) => [cargo.Id_Cargo, cargo]),
    );
    return filas.map(({ id_cargo, monto }) => {
      const cargo = suyos.get(idDe(id_cargo));
      exigirRegla(cargo, 'Uno de los cargos no es de este alumno, o ya se pagó.');
      // Once taken out, a charge named by a second row is refused. Otherwise two rows of 60 would
      // each pass against a pending 100.
      suyos.delete(cargo.Id_Cargo);
      exigirRegla(cargo.pendiente > 0, `${cargo.Concepto} ya está pagado.`);
      exigirSinPagoEnProceso(tienda, cargo);
      const Monto = leerMonto(monto);
      // An amount left out reads as null and fails like a zero. Part payments pass: of a pending
      // 100, 40 is accepted and 100.01 is not.
      exigirRegla(Monto && Monto <= cargo.pendiente, `De ${cargo.Concepto} ya no se debe ese monto.`);
      return { cargo, Monto };
    });
  }

  ruta('POST', '/api/cobranza/pagos', 'personal:cobranza_registro_pago', ({ cuerpo }) => {
    const corte = cajaAbierta(tienda);
    exigirRegla(corte, 'Debes abrir la caja antes de registrar un pago.');
    const metodo = libroDe(tienda).metodos.get(idDe(cuerpo.id_metodo_pago));
    exigirRegla(metodo?.Activo, 'Este método de pago ya no está disponible.');
    const Referencia = textoDe(cuerpo.referencia_pago);
    exigirRegla(Referencia || !metodo.Requiere_Referencia, `${metodo.Nombre}: falta la referencia del pago.`);
    const abonos = leerAbonos(leerDeudor(tienda, cuerpo.id_alumnado).Id_Alumnado, cuerpo.cargos);
    const total = sumarPesos(abonos, ({ Monto }) => Monto);
    exigirRegla(leerMonto(cuerpo.monto_total) === total, 'El total no es la suma de los cargos.');
    const Observaciones = textoDe(cuerpo.observaciones);
    const folio = registrarPago(tienda, abonos, {
      Id_Metodo: metodo.Id_Metodo,
      Id_Corte: corte.Id_Corte,
      ...(Referencia && { Referencia }),
      ...(Observaciones && { Observaciones }),
    });
    return datos({ folio_recibo: folio, folio });
  });
};
